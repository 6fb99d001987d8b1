#pragma once

#include <utility>

#include "engine/core/Object.h"
#include "game/Framework/events/EventCenter.h"

namespace tallivar {

// An object with its own event centre, on which it posts its events. As an Object it can also listen to others.
class EventDispatcher : public Object {
public:
    // Add, remove and notify listeners of this object's events. A name can be an `EventKey` or a text, as in `EventCenter`
    template <class Name, class... Listener>
    void AddListener(const Name& name, Listener&&... listener) {
        eventCenter_.AddListener(name, std::forward<Listener>(listener)...);
    }
    template <class Name, class... Listener>
    void RemoveListener(const Name& name, const Listener&... listener) {
        eventCenter_.RemoveListener(name, listener...);
    }
    template <class Name, class... Args>
    void DispatchEvent(const Name& name, const Args&... args) {
        eventCenter_.PostEvent(name, args...);
    }

    // Remove all listeners of an object, of an event, or of all events
    void RemoveListenersOf(const Object* object) { eventCenter_.RemoveListenersOf(object); }
    void RemoveEvent(std::string_view name) { eventCenter_.RemoveEvent(name); }
    void RemoveAllEvent() { eventCenter_.RemoveAllEvent(); }

private:
    EventCenter eventCenter_;
};

}  // namespace tallivar
