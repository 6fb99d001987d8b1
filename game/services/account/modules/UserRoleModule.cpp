#include "game/services/account/modules/UserRoleModule.h"

#include <optional>

#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/fields/Json.h"
#include "engine/net/WebRequest.h"
#include "game/config/settings/HubSettings.h"
#include "game/services/account/RequestManager.h"
#include "game/services/account/Requests.h"
#include "game/services/account/Responses.h"
#include "game/services/account/Secrets.h"
#include "game/services/account/ServiceJson.h"

namespace tallivar {

void UserRoleData::Describe(Fields<UserRoleData>& f) {
    f("sexual", &UserRoleData::sexual);
    f("head", &UserRoleData::head);
    f("face", &UserRoleData::face);
    f("hair", &UserRoleData::hair);
    f("upwear", &UserRoleData::upwear);
    f("downwear", &UserRoleData::downwear);
    f("shoes", &UserRoleData::shoes);
}

void UserRoleListResponse::Describe(Fields<UserRoleListResponse>& f) {
    f.Base<BaseResponse>();
    f("roleList", &UserRoleListResponse::roleList);
}

UserRoleData UserRoleData::SetData(const std::map<std::string, std::string>& skins) {
    return FromJson<UserRoleData>(ToJson(skins), {.ignoreUnknown = true});
}

Json UserRoleData::GetJson() const { return ToJson(*this); }

void UserRoleModule::UploadUserRole(const UserRoleData& role, OnResponse<SuccessResponse> success, OnFailure failure) {
    const std::string json = ServiceJson::ToJson(role);
    Log::Info(json);
    const auto onUploaded = [self = Ref(this), role, success](const SuccessResponse& response) {
        Log::Info("上传成功：{0}", response.message);  // uploaded
        if (self) self->roleData = role;
        if (success) success(response);
    };
    MultiRequest request({WebOptions::Part{"file", json, "fileName"}});
    RequestManager::PostWithCfgUrl<SuccessResponse>(UserDataUrlConfigSetting::instance()->uploadInterface.interfaceName, std::move(request),
                                                    onUploaded, failure);
}

void UserRoleModule::DownloadUserRole(OnResponse<SuccessResponse> success, OnFailure failure, DownLoadRequest::DownLoadType type) {
    const auto onDownloaded = [self = Ref(this), success, failure](const SuccessResponse& response) {
        const std::string text = response.responseBytes + response.responseText;
        const std::optional<UserRoleData> role = ServiceJson::FromJson<UserRoleData>(text);
        if (!role) return failure ? failure({"", "The downloaded role is unreadable"}) : void();
        Log::Info("下载成功：{0}", ReplyForLog(text));  // downloaded
        if (self) self->roleData = *role;
        if (success) success(response);
    };
    RequestManager::PostWithCfgUrl<SuccessResponse>(UserDataUrlConfigSetting::instance()->downloadInterface.interfaceName,
                                                    DownLoadRequest(type), onDownloaded, failure);
}

}  // namespace tallivar
