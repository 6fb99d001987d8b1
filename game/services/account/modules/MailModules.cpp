/*
 * Sends the requests for mail and notices, and describes the records that travel in both
 * directions. Each call passes a form to RequestManager::PostData, which writes it as JSON and
 * reads the reply through the Describe functions below. A reply nests a page in `data`, and the
 * page holds the records. Their `content` is parsed separately, when GetContentData is called.
 */
#include "game/services/account/modules/MailModules.h"

#include "engine/core/Ref.h"
#include "engine/core/fields/Fields.h"
#include "game/services/account/RequestManager.h"
#include "game/services/account/Responses.h"
#include "game/services/account/ServiceConfig.h"
#include "game/services/account/ServiceJson.h"

namespace tallivar {

// PostData deduces the type of the reply from `success`, so the callback's parameter decides what
// the JSON is read into.
void EMailModule::GetEmail(int pageIndex, int pageSize, OnResponse<GetEMailSuccessResponse> success, OnFailure failure) {
    // The form is filled by position, so the order of its fields matters.
    RequestManager::PostData(ServiceConfig::Instance().emilPostName, EmailPostForm{pageIndex, pageSize}, success, failure);
}

// SuccessResponse adds no fields, so only the code and the message are read from this reply.
void EMailModule::SetEmailAlready(const std::string& emailId, OnResponse<SuccessResponse> success, OnFailure failure) {
    RequestManager::PostData(ServiceConfig::Instance().emilAlreadyPostName, SetEmailAlreadyPostForm{emailId}, success, failure);
}

void NoticeModule::GetNotice(const NoticePostForm& form, OnResponse<NoticeSuccessResponse> success, OnFailure failure) {
    RequestManager::PostData(ServiceConfig::Instance().noticePostName, form, success, failure);
}

// The content is JSON within a JSON text and needs a second parse. Each call parses it again. If
// it is invalid, the result is empty and an error is logged, but the mail itself remains usable.
std::optional<EMailContentData> EmailData::GetContentData() const { return ServiceJson::FromJson<EMailContentData>(content); }
std::optional<NoticeContentData> NoticeRecordData::GetContentData() const { return ServiceJson::FromJson<NoticeContentData>(content); }

void EmailPostForm::Describe(Fields<EmailPostForm>& f) {
    f("pageIndex", &EmailPostForm::pageIndex);
    f("pageSize", &EmailPostForm::pageSize);
}

void SetEmailAlreadyPostForm::Describe(Fields<SetEmailAlreadyPostForm>& f) { f("emailId", &SetEmailAlreadyPostForm::emailId); }

void NoticePostForm::Describe(Fields<NoticePostForm>& f) {
    f("id", &NoticePostForm::id);
    f("noticeShow", &NoticePostForm::noticeShow);
    f("pageIndex", &NoticePostForm::pageIndex);
    f("pageSize", &NoticePostForm::pageSize);
}

// Members that are null or missing keep their defaults, so a page without "total" reports 0. A
// number under "countId" or "maxLimit" is turned into a text.
void ServicePage::Describe(Fields<ServicePage>& f) {
    f("total", &ServicePage::total);
    f("size", &ServicePage::size);
    f("current", &ServicePage::current);
    f("optimizeCountSql", &ServicePage::optimizeCountSql);
    f("searchCount", &ServicePage::searchCount);
    f("countId", &ServicePage::countId);
    f("maxLimit", &ServicePage::maxLimit);
    f("pages", &ServicePage::pages);
}

void EMailItemData::Describe(Fields<EMailItemData>& f) {
    // An id that arrives as the number 1001 is read as the text "1001".
    f("itemId", &EMailItemData::itemId);
    f("count", &EMailItemData::count);
}

void EMailContentData::Describe(Fields<EMailContentData>& f) {
    f("author", &EMailContentData::author);
    f("content", &EMailContentData::content);
    // Each item in the list is fitted to EMailItemData on its own.
    f("itemData", &EMailContentData::itemData);
}

void EmailData::Describe(Fields<EmailData>& f) {
    f("id", &EmailData::id);
    f("creatorId", &EmailData::creatorId);
    f("title", &EmailData::title);
    f("content", &EmailData::content);
    // These names have underscores, while the matching ones of a notice are "noticeShow" and
    // "createTime". A name that doesn't match the reply causes no error: the member is dropped and
    // the field keeps its default.
    f("email_show", &EmailData::email_show);
    f("email_cond", &EmailData::email_cond);
    f("create_time", &EmailData::create_time);
    f("ifRead", &EmailData::ifRead);
}

void EMailData::Describe(Fields<EMailData>& f) {
    // The page's numbers and "records" are members of the same JSON record, so the base fields
    // must be described here too.
    f.Base<ServicePage>();
    f("records", &EMailData::records);
}

void GetEMailSuccessResponse::Describe(Fields<GetEMailSuccessResponse>& f) {
    // Without the base, "code" would be dropped as unknown. The code would stay empty, and a good
    // reply would be treated as a failure.
    f.Base<BaseResponse>();
    f("data", &GetEMailSuccessResponse::data);
}

void NoticeContentData::Describe(Fields<NoticeContentData>& f) {
    f("bannerPath", &NoticeContentData::bannerPath);
    f("content", &NoticeContentData::content);
}

void NoticeRecordData::Describe(Fields<NoticeRecordData>& f) {
    f("id", &NoticeRecordData::id);
    f("creatorId", &NoticeRecordData::creatorId);
    // The title is available without parsing the content.
    f("title", &NoticeRecordData::title);
    f("content", &NoticeRecordData::content);
    f("noticeShow", &NoticeRecordData::noticeShow);
    f("createTime", &NoticeRecordData::createTime);
}

void NoticeData::Describe(Fields<NoticeData>& f) {
    // As with mail, the paging fields stand beside the records.
    f.Base<ServicePage>();
    f("records", &NoticeData::records);
}

void NoticeSuccessResponse::Describe(Fields<NoticeSuccessResponse>& f) {
    // This brings in "code", which is compared with the success code before the callback is
    // chosen.
    f.Base<BaseResponse>();
    f("data", &NoticeSuccessResponse::data);
}

}  // namespace tallivar
