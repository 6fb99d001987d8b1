/*
 * Passes a marker on to a receiver's own action if it is meant for that receiver. The public
 * OnNotify filters by marker type, director and binding, stores its arguments in the current
 * fields and then calls the OnNotify without parameters, which derived classes implement.
 */
#include "engine/timeline/Markers.h"

#include "engine/core/fields/Fields.h"
#include "engine/timeline/Director.h"

namespace tallivar {

void TimelineMarker::Describe(Fields<TimelineMarker>& f) {
    f("time", &TimelineMarker::time);
    f("name", &TimelineMarker::name);
}
REGISTER(TimelineMarker);

void CustomMarker::Describe(Fields<CustomMarker>& f) {
    f.Base<TimelineMarker>();
    f("bindingType", &CustomMarker::bindingType);
    f("receiverID", &CustomMarker::receiverID);
}
REGISTER(CustomMarker);

void CustomReceiverBase::Describe(Fields<CustomReceiverBase>& f) {
    f("id", &CustomReceiverBase::id);
    f("playableDirector", &CustomReceiverBase::playableDirector);
    f("targetCustomMarker", &CustomReceiverBase::targetCustomMarker);
}

bool CustomReceiverBase::IsMeantBy(const CustomMarker& marker) const {
    if (marker.bindingType == ReceiverBindingType::ID) return marker.receiverID == id;
    // The empty check keeps a receiver without a target name from reacting to markers that have no
    // name either.
    return !targetCustomMarker.empty() && marker.name == targetCustomMarker;
}

void CustomReceiverBase::OnNotify(Director* origin, const TimelineMarker* notification, Object* context) {
    // The cast gives null for plain markers, so these never trigger a receiver.
    const auto* marker = dynamic_cast<const CustomMarker*>(notification);
    if (!playableDirector || !marker || !IsMeantBy(*marker)) return;
    currentOrigin = origin;
    currentNotification = notification;
    currentContext = context;
    OnNotify();
}

}  // namespace tallivar
