#pragma once

#include <functional>

#include "game/Framework/events/EventDispatcher.h"

namespace tallivar {

// Subscribes a lambda to an event of a dispatcher. The subscription ends when this object is destroyed or at `Destroy`; with `autoDispose`
// also just before the first call.
class EventProcess : public Object {
public:
    template <class... Args, class Callback>
    EventProcess(EventDispatcher& dispatcher, const EventKey<Args...>& key, Callback callback, bool autoDispose) : dispatcher_(dispatcher) {
        dispatcher.AddListener(key, this, [this, callback, autoDispose](const Args&... args) {
            if (!dispatcher_) return;
            if (autoDispose) Destroy();
            callback(args...);
        });
    }
    EventProcess(const EventProcess&) = delete;

    void Destroy() {
        if (EventDispatcher* dispatcher = std::exchange(dispatcher_, nullptr).Get()) dispatcher->RemoveListenersOf(this);
    }

private:
    Ref<EventDispatcher> dispatcher_;
};

}  // namespace tallivar
