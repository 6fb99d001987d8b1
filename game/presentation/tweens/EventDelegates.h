#pragma once

#include <vector>

#include "engine/core/Event.h"

namespace tallivar {

// The listeners that are called when a tween ends. Each can be added only once, and can be marked as `oneShot`. `Execute` removes those
// before calling them, `Raise` keeps them.
class EventDelegates : public Event<> {
public:
    // Adds a listener. If it was already added, nothing changes, not even `oneShot`.
    template <class T, class Method, class Class>
    void Add(T* object, Method Class::*operation, bool oneShot = false) {
        if (Has(object, operation)) return;
        std::erase_if(oneShots_, [this](const Listener& marked) { return !Holds(marked); });
        Event::Add(object, operation);
        if (oneShot) oneShots_.push_back(list_->listeners.back());
    }
    template <class Lambda>
    requires std::is_class_v<Lambda>
    void Add(const Object* owner, Lambda lambda) { Event::Add(owner, std::move(lambda)); }

    // Remove all listeners, including those from the template. `Set` then adds a new one
    template <class... Entry>
    void Set(Entry&&... entry) {
        Clear();
        Add(std::forward<Entry>(entry)...);
    }
    void Clear() {
        RemoveWritten();
        RemoveAll();
    }

    // Listeners that are marked as `oneShot` are removed before any listener is called, because one may add itself again, call `Execute`
    // again, or destroy its owner.
    void Execute() {
        if (!list_) return;
        EventDelegates asItStood;
        asItStood.list_ = list_;
        ++list_->users;
        for (const Listener& spent : oneShots_) RemoveLast(spent);
        oneShots_.clear();
        asItStood.Raise();
    }

private:
    std::vector<Listener> oneShots_;
};

}  // namespace tallivar
