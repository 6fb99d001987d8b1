#pragma once

#include <functional>

#include "game/Framework/events/EventDispatcher.h"

namespace tallivar {

// One lambda's subscription to one event of a dispatcher. It ends with this object or at `Destroy`; with `autoDispose` also just before
// its first call.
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
