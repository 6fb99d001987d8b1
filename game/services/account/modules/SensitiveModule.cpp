/*
 * Sends a text to the service to be checked or to have its sensitive words replaced. Both calls
 * send the same form and read the same kind of reply.
 */
#include "game/services/account/modules/SensitiveModule.h"

#include "engine/core/fields/Fields.h"
#include "game/services/account/RequestManager.h"
#include "game/services/account/Responses.h"

namespace tallivar {

void SensitiveModule::CheckSensitiveWords(const SensitiveWordPostForm& form, OnResponse<SensitiveResponse> success, OnFailure failure) {
    // This name is fixed here, while those for mail come from ServiceConfig. An entry in
    // ignoreTokenMethods must equal it exactly.
    RequestManager::PostData("checkSensitiveWords", form, success, failure);
}

void SensitiveModule::ReplaceSensitiveWords(const SensitiveWordPostForm& form, OnResponse<SensitiveResponse> success, OnFailure failure) {
    RequestManager::PostData("replaceSensitiveWords", form, success, failure);
}

void SensitiveWordPostForm::Describe(Fields<SensitiveWordPostForm>& f) { f("content", &SensitiveWordPostForm::content); }

void SensitiveResponse::Data::Describe(Fields<Data>& f) {
    f("isDirty", &SensitiveResponse::Data::isDirty);
    f("content", &SensitiveResponse::Data::content);
}

void SensitiveResponse::Describe(Fields<SensitiveResponse>& f) {
    // The code is read through the base, and without it no reply would count as a success.
    f.Base<BaseResponse>();
    f("data", &SensitiveResponse::data);
}

}  // namespace tallivar
