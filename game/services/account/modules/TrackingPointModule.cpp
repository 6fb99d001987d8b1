#include "game/services/account/modules/TrackingPointModule.h"

#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/files/Preferences.h"
#include "game/services/account/RequestManager.h"
#include "game/services/account/Requests.h"
#include "game/services/account/Responses.h"
#include "game/services/account/ServiceJson.h"

namespace tallivar {
namespace {

constexpr std::string_view clientTagKey = "HaldenGame_ClientTag";

}  // namespace

std::string TrackingPointModule::ClientTag() { return The<Preferences>().Text(clientTagKey); }

void TrackingPointModule::KeepClientTag(const std::string& tag) {
    if (!ClientTag().empty() || tag.empty() || HasControlCharacters(tag)) return;
    The<Preferences>().Set(clientTagKey, tag);
    The<Preferences>().Save();
}

std::optional<std::string> TrackingPointModule::GetProjectName() const {
    if (!projectName_) Log::Error("项目名称没有设置");  // the project's name isn't set
    return projectName_;
}

void TrackingPointModule::PostChannel(std::string_view channelName, OnResponse<TrackingPointResponse> success, OnFailure failure) {
    PostTracking(method, {{std::string(channelName), GetProjectName()}, commonProjectName, CHANNEL_STATISTICS}, success, failure);
}

void TrackingPointModule::PostTracking(const std::string& methodName, const TrackingPointData& form,
                                       OnResponse<TrackingPointResponse> success, OnFailure failure) {
    JsonRequest request(ServiceJson::ToJson(form));
    if (!ClientTag().empty()) request.headers["Client-Tag"] = ClientTag();
    RequestManager::Post(RequestManager::ServerUrl(), methodName, std::move(request), success, failure);
}

void TrackingPointModule::PostEvent(const TrackingPointData& event, std::function<void()> success, std::function<void()> failure) {
    const auto onSuccess = [success](const TrackingPointResponse& response) {
        Log::Info("baseResponse:{0}", response.message);
        KeepClientTag(response.data.clientTag);
        if (success) success();
    };
    PostTracking(method, event, onSuccess, [failure](const FailResponse& response) {
        Log::Info("failHandle:{0}", response.MessageForLog());
        if (failure) failure();
    });
}

void EventParam::Describe(Fields<EventParam>& f) {
    f("channelName", &EventParam::channelName);
    f("projectName", &EventParam::projectName);
}

void TrackingPointData::Describe(Fields<TrackingPointData>& f) {
    f("eventParams", &TrackingPointData::eventParams);
    f("projectName", &TrackingPointData::projectName);
    f("eventId", &TrackingPointData::eventId);
}

void TrackingPointResponse::Data::Describe(Fields<Data>& f) { f("clientTag", &TrackingPointResponse::Data::clientTag); }

void TrackingPointResponse::Describe(Fields<TrackingPointResponse>& f) {
    f.Base<BaseResponse>();
    f("data", &TrackingPointResponse::data);
}

}  // namespace tallivar
