#pragma once

#include <string>

#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "game/services/account/Responses.h"

namespace tallivar {

struct SensitiveWordPostForm {
    static void Describe(Fields<SensitiveWordPostForm>& f);
    std::string content;
};

struct SensitiveResponse : BaseResponse {
    struct Data {
        static void Describe(Fields<Data>& f);
        bool isDirty = false;
        std::string content;  // the text with the forbidden words replaced, if that was requested
    };

    static void Describe(Fields<SensitiveResponse>& f);
    Data data;
};

// Lets the service find or replace words that other players must not see.
class SensitiveModule {
public:
    void CheckSensitiveWords(const SensitiveWordPostForm& form, OnResponse<SensitiveResponse> success, OnFailure failure);
    void ReplaceSensitiveWords(const SensitiveWordPostForm& form, OnResponse<SensitiveResponse> success, OnFailure failure);
};

}  // namespace tallivar
