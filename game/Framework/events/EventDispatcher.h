#pragma once

#include <utility>

#include "engine/core/Object.h"
#include "game/Framework/events/EventCenter.h"

namespace tallivar {

// Something with an event centre of its own, on which it tells what happens to it. As an Object it can also listen to others.
class EventDispatcher : public Object {
public:
    // As on an `EventCenter`, by key or by text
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

    // Many at a time
    void RemoveListenersOf(const Object* object) { eventCenter_.RemoveListenersOf(object); }
    void RemoveEvent(std::string_view name) { eventCenter_.RemoveEvent(name); }
    void RemoveAllEvent() { eventCenter_.RemoveAllEvent(); }

private:
    EventCenter eventCenter_;
};

}  // namespace tallivar
