#pragma once

#include <map>
#include <string>
#include <utility>
#include <vector>

#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "engine/core/fields/Json.h"
#include "game/services/account/Requests.h"
#include "game/services/account/Responses.h"
#include "game/services/account/modules/UserRecords.h"

namespace tallivar {

// The look of the player's figure: the name of a skin for each part.
struct UserRoleData {
    static void Describe(Fields<UserRoleData>& f);

    // Creates the record from the names of skins by part. Keys that aren't the name of a part are ignored.
    static UserRoleData SetData(const std::map<std::string, std::string>& skins);
    Json GetJson() const;

    std::string sexual, head, face, hair, upwear, downwear, shoes;
};

struct UserRoleListResponse : SuccessResponse {
    static void Describe(Fields<UserRoleListResponse>& f);
    std::vector<std::string> roleList;
};

// Stores the look of the player's figure on the account service.
class UserRoleModule : public Object {
public:
    void UploadData(OnResponse<SuccessResponse> success, OnFailure failure) {
        UploadUserRole(roleData, std::move(success), std::move(failure));
    }
    void UploadUserRole(const UserRoleData& role, OnResponse<SuccessResponse> success, OnFailure failure);
    void DownloadUserRole(OnResponse<SuccessResponse> success, OnFailure failure,
                          DownLoadRequest::DownLoadType type = DownLoadRequest::DownLoadType::ByteArray);

    // Does nothing and calls neither callback, because the service doesn't support lists yet.
    void GetRoleList(const TokenForm& form, OnResponse<UserRoleListResponse> success, OnFailure failure) {}

    UserRoleData roleData;  // the last data that was sent or received
};

}  // namespace tallivar
