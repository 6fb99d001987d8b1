/*
 * Declares the forms that are sent, the replies that are received and the two modules that connect
 * them. A reply derives from SuccessResponse and holds a page, which derives from ServicePage and
 * holds the records. The modules keep no state, so each call stands alone and passes its result
 * only to its callbacks.
 */
#pragma once

// Mail and notices. Both are fetched in pages, and the `content` of each record contains JSON.

#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "game/services/account/Responses.h"

namespace tallivar {

// EMailModule::GetEmail fills this by position: first the index, then the size.
struct EmailPostForm {
    static void Describe(Fields<EmailPostForm>& f);
    int pageIndex = 0, pageSize = 0;
};

struct SetEmailAlreadyPostForm {
    static void Describe(Fields<SetEmailAlreadyPostForm>& f);
    std::string emailId;
};

// The two page fields must stay first, because GetVornNotice sets just these by position.
struct NoticePostForm {
    static void Describe(Fields<NoticePostForm>& f);
    int pageIndex = 0, pageSize = 0;
    // Stays unset in requests from GetVornNotice.
    std::optional<std::string> id;
    int noticeShow = 1;
};

// The paging part that mail and notices share. Its fields are read from the same JSON record as
// the derived page's list.
struct ServicePage {
    static void Describe(Fields<ServicePage>& f);
    int total = 0, size = 0, current = 0, pages = 0;
    bool optimizeCountSql = false, searchCount = false;
    std::string countId, maxLimit;
};

struct EMailItemData {
    static void Describe(Fields<EMailItemData>& f);
    std::string itemId;
    int count = 0;
};

// The parsed form of EmailData::content. It isn't a member of the reply, but is made by
// GetContentData.
struct EMailContentData {
    static void Describe(Fields<EMailContentData>& f);
    std::string author, content;
    std::vector<EMailItemData> itemData;
};

struct EmailData {
    static void Describe(Fields<EmailData>& f);
    std::optional<EMailContentData> GetContentData() const;

    // The ids are texts, but numbers in the reply are accepted for them as well.
    std::string id, creatorId, title, content;
    int email_show = 0, email_cond = 0;
    // A double holds whole numbers exactly up to 2^53, far beyond the range of an int.
    double create_time = 0;
    bool ifRead = false;
};

struct EMailData : ServicePage {
    static void Describe(Fields<EMailData>& f);
    std::vector<EmailData> records;
};

// If the reply has no "data", this is an empty page and the success callback still runs, as only
// the code is checked.
struct GetEMailSuccessResponse : SuccessResponse {
    static void Describe(Fields<GetEMailSuccessResponse>& f);
    EMailData data;
};

struct NoticeContentData {
    static void Describe(Fields<NoticeContentData>& f);
    std::string bannerPath, content;
};

// Differs from EmailData in the names of its members, so the two can't share one description.
struct NoticeRecordData {
    static void Describe(Fields<NoticeRecordData>& f);
    std::optional<NoticeContentData> GetContentData() const;

    std::string id, creatorId, title, content;
    int noticeShow = 0;
    double createTime = 0;
};

struct NoticeData : ServicePage {
    static void Describe(Fields<NoticeData>& f);
    std::vector<NoticeRecordData> records;
};

struct NoticeSuccessResponse : SuccessResponse {
    static void Describe(Fields<NoticeSuccessResponse>& f);
    NoticeData data;
};

// Either callback may be empty. The failure callback also receives replies whose code isn't the
// success code.
class EMailModule {
public:
    void GetEmail(int pageIndex, int pageSize, OnResponse<GetEMailSuccessResponse> success, OnFailure failure);
    // Marks a mail as read.
    void SetEmailAlready(const std::string& emailId, OnResponse<SuccessResponse> success, OnFailure failure);
};

class NoticeModule {
public:
    void GetNotice(const NoticePostForm& form, OnResponse<NoticeSuccessResponse> success, OnFailure failure);
    void GetVornNotice(int pageIndex, int pageSize, OnResponse<NoticeSuccessResponse> success, OnFailure failure) {
        // The other fields keep their defaults: {1, 20} asks for page index 1 and size 20, with no
        // id and a noticeShow of 1.
        GetNotice({pageIndex, pageSize}, std::move(success), std::move(failure));
    }
};

}  // namespace tallivar
