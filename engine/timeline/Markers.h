// Moments on a timeline, and the components that act when a director passes them.
#pragma once

#include <string>

#include "engine/core/fields/EnumNames.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class Director;

// A moment on a timeline. Markers are shared by all who play it, and are only read.
class TimelineMarker : public Object {
public:
    double time = 0;
    std::string name;

    static void Describe(Fields<TimelineMarker>& f);
};

// A component that hears of markers, switched on or not: of a track's on the object that the track is bound to, of the timeline's own on
// the director's object. The context is what the track is bound to.
class MarkerReceiver {
public:
    virtual void OnNotify(Director* origin, const TimelineMarker* notification, Object* context) = 0;

protected:
    ~MarkerReceiver() = default;
};

enum class ReceiverBindingType { Marker, ID };
ENUM_NAMES(ReceiverBindingType, Marker, ID);

// A marker meant for certain receivers: those that name it, or those of a number.
class CustomMarker : public TimelineMarker {
public:
    ReceiverBindingType bindingType = ReceiverBindingType::Marker;
    int receiverID = 0;

    static void Describe(Fields<CustomMarker>& f);
};

// Does one thing when a marker that is meant for it is passed.
class CustomReceiverBase : public Component, public MarkerReceiver {
public:
    // Which markers are meant for it. Without a director, none.
    int id = -1;
    Ref<Director> playableDirector;
    std::string targetCustomMarker;  // a marker's name

    // The last one that was.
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
