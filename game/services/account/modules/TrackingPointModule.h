#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "engine/core/fields/EnumNames.h"
#include "game/services/account/Responses.h"

namespace tallivar {

// The store or channel through which the game was distributed.
enum class ChannelName {
    Website,
    Desktop,
    PhoneStore1,
    PhoneStore2,
    PhoneStore3,
    PhoneStore4,
    PhoneStore5,
    PhoneStore6,
    Console1,
    Console2,
    Other,
    TEST
};
ENUM_NAMES(ChannelName, Website, Desktop, PhoneStore1, PhoneStore2, PhoneStore3, PhoneStore4, PhoneStore5, PhoneStore6, Console1, Console2,
           Other, TEST);

struct EventParam {
    static void Describe(Fields<EventParam>& f);
    std::string channelName;
    std::optional<std::string> projectName;
};

struct TrackingPointData {
    static void Describe(Fields<TrackingPointData>& f);
    EventParam eventParams;
    std::string projectName, eventId;
};

struct TrackingPointResponse : SuccessResponse {
    struct Data {
        static void Describe(Fields<Data>& f);
        std::string clientTag;
    };

    static void Describe(Fields<TrackingPointResponse>& f);
    Data data;
};

// Reports events to the account service, for its statistics.
class TrackingPointModule {
public:
    static constexpr const char* CHANNEL_STATISTICS = "channel_statistics";

    // Returns the id that the account service has given to this installation. It is saved, and sent with every event.
    static std::string ClientTag();
    static void KeepClientTag(const std::string& tag);

    void SetProjectName(std::string name) { projectName_ = std::move(name); }
    std::optional<std::string> GetProjectName() const;

    void PostChannel(std::string_view channelName, OnResponse<TrackingPointResponse> success, OnFailure failure);
    void PostTracking(const std::string& methodName, const TrackingPointData& form, OnResponse<TrackingPointResponse> success,
                      OnFailure failure);
    // Reports an event. If this installation has no client tag yet, the one in the service's reply is saved for later events.
    void PostEvent(const TrackingPointData& event, std::function<void()> success, std::function<void()> failure);

    std::string method = "plat/track/data/submitTrackData", commonProjectName = "VIZERIVAZE_VADAZAD";

private:
    std::optional<std::string> projectName_;
};

}  // namespace tallivar
