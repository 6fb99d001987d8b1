// Markers on a timeline, and components that react when a director passes them.
#pragma once

#include <string>

#include "engine/core/fields/EnumNames.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class Director;

// A marker at one time of a timeline. All directors that play the timeline share it, and only read it.
class TimelineMarker : public Object {
public:
    double time = 0;
    std::string name;

    static void Describe(Fields<TimelineMarker>& f);
};

// A component that is notified of markers, enabled or not. Markers on a track notify the object that the track is bound to; the timeline's
// own markers notify the director's object. The context is what the track is bound to, or the director's object.
class MarkerReceiver {
public:
    virtual void OnNotify(Director* origin, const TimelineMarker* notification, Object* context) = 0;

protected:
    ~MarkerReceiver() = default;
};

enum class ReceiverBindingType { Marker, ID };
ENUM_NAMES(ReceiverBindingType, Marker, ID);

// A marker for certain receivers: those that name this marker, or those with the id "receiverID".
class CustomMarker : public TimelineMarker {
public:
    ReceiverBindingType bindingType = ReceiverBindingType::Marker;
    int receiverID = 0;

    static void Describe(Fields<CustomMarker>& f);
};

// Base of components that perform one action when a director passes a marker for them.
class CustomReceiverBase : public Component, public MarkerReceiver {
public:
    // The markers that trigger this receiver. CustomMarker::bindingType decides whether the id or the name must match. If
    // "playableDirector" is null, the receiver never reacts.
    int id = -1;  // the receiverID of the markers that trigger this receiver, or -1 for none
    Ref<Director> playableDirector;
    std::string targetCustomMarker;  // the name of the marker that triggers this receiver, or empty for none

    // The director, the marker and the object that triggered the receiver last.
    Ref<Director> currentOrigin;
    Ref<const TimelineMarker> currentNotification;
    Ref<Object> currentContext;

    void OnNotify(Director* origin, const TimelineMarker* notification, Object* context) final;
    void OnCreated() override { Init(); }
    static void Describe(Fields<CustomReceiverBase>& f);

protected:
    virtual void Init() {}
    virtual void OnNotify() = 0;

private:
    bool IsMeantBy(const CustomMarker& marker) const;
};

}  // namespace tallivar
