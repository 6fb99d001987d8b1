#pragma once

// Callbacks that are called in turn. On an `EventManager` a callback runs `Once` or `Always`. A pooled enemy adds its death action with
// `Once` at each spawn, otherwise it would run twice at the second death. The hero's is added with `Always`, otherwise a death after a
// revival would never be completed.
//
//   EventManager          callbacks in the order of adding
//   PriorityActionEvent   listeners from the lowest priority up, equal ones in the order of adding
//
// Both accept the same listeners as an `Event`: (object, &Class::Operation), (owner, lambda) or a function. They also accept a lambda
// alone, which can't be removed individually. Unlike with an `Event`, a callback that is removed during a call isn't called any more. One
// that is added during a call is first called by the next one. An exception ends the call and reaches the caller.

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/core/Event.h"

namespace tallivar {

// Common base of `EventManager` and `PriorityActionEvent`. Copying such a list doesn't copy its callbacks.
template <class... Args>
class CallbackList {
public:
    CallbackList() = default;
    CallbackList(const CallbackList&) {}
    CallbackList& operator=(const CallbackList&) { return *this; }

    // Calls all callbacks. A callback may destroy the list itself.
    void Invoke(Args... args) {
        const Pass pass(*this);
        for (size_t index = 0, count = entries_.size(); index < count && pass.listLives; ++index) {
            if (entries_[index].isRunningOnce) continue;
            const Turn turn(pass, index);
            entries_[index].callback.RaiseThrough(args...);
            if (pass.listLives && entries_[index].once) Drop(entries_[index]);
        }
    }

    // Replaces the callbacks with those of the other list, which is left empty. Both lists may be in the middle of a call.
    void TakeOver(CallbackList& other) {
        ClearEvent();
        for (Entry& entry : other.entries_) entries_.push_back({std::move(entry.callback), entry.priority, entry.once});
        isUntidy_ = other.isUntidy_ = true;
        if (passes_ == 0) Tidy();
    }

    void ClearEvent() {
        for (Entry& entry : entries_) Drop(entry);
    }
    int Count() const {
        return static_cast<int>(std::ranges::count_if(entries_, [](const Entry& entry) { return !entry.callback.Empty(); }));
    }

protected:
    // A callback, stored in an event of its own. The event can call it, compare it, and knows when its object has been destroyed.
    struct Entry {
        Event<Args...> callback;
        int priority = 0;
        bool once = false;
        bool isRunningOnce = false;
    };

    template <class... Callback>
    void Append(int priority, bool once, Callback&&... callback) {
        Entry entry{{}, priority, once};
        if constexpr (sizeof...(Callback) == 1 && (std::is_class_v<std::remove_cvref_t<Callback>> && ...))
            entry.callback.Add(&life_, std::forward<Callback>(callback)...);
        else
            entry.callback.Add(std::forward<Callback>(callback)...);
        entries_.push_back(std::move(entry));
        isUntidy_ = true;
        if (passes_ == 0) Tidy();
    }

    template <class... Callback>
    void DropFirst(int priority, const Callback&... callback) {
        for (Entry& entry : entries_) {
            if (entry.priority != priority || entry.callback.Empty()) continue;
            entry.callback.Remove(callback...);
            if (entry.callback.Empty()) return Drop(entry);
        }
    }

    void Drop(Entry& entry) {
        entry.callback.RemoveAll();
        isUntidy_ = true;
    }

    std::vector<Entry> entries_;

private:
    // A call of the whole list that is in progress. Until it ends, no entry is moved or erased, so that indices stay valid.
    struct Pass {
        explicit Pass(CallbackList& passed) : list(passed), listLives(passed.life_) { ++list.passes_; }
        ~Pass() {
            if (listLives && --list.passes_ == 0 && list.isUntidy_) list.Tidy();
        }
        CallbackList& list;
        Ref<Object> listLives;
    };

    // Marks a one-time callback as running, so that it isn't called again if it calls the list itself.
    struct Turn {
        Turn(const Pass& current, size_t place) : pass(current), index(place) { Mark(true); }
        ~Turn() { Mark(false); }
        void Mark(bool running) const {
            if (pass.listLives) pass.list.entries_[index].isRunningOnce = running && pass.list.entries_[index].once;
        }
        const Pass& pass;
        size_t index;
    };

    void Tidy() {
        std::erase_if(entries_, [](const Entry& entry) { return entry.callback.Empty(); });
        for (auto next = entries_.begin(); next != entries_.end(); ++next)
            std::rotate(std::ranges::upper_bound(entries_.begin(), next, next->priority, {}, &Entry::priority), next, next + 1);
        isUntidy_ = false;
    }

    Object life_;
    int passes_ = 0;
    bool isUntidy_ = false;
};

// Callbacks for an event in a character's life: `EventManager<Character&> onDeadAction1`.
template <class... Args>
class EventManager : public CallbackList<Args...> {
public:
    // Adds a callback that runs at the next call and is then removed. If it throws, it stays for the call after.
    template <class... Callback>
    void Once(Callback&&... callback) {
        this->Append(0, true, std::forward<Callback>(callback)...);
    }
    // Adds a callback that runs at every call until it is removed.
    template <class... Callback>
    void Always(Callback&&... callback) {
        this->Append(0, false, std::forward<Callback>(callback)...);
    }

    // Removes the first callback that is equal to this one, whether it was added with `Once` or `Always`.
    template <class... Callback>
    void Remove(const Callback&... callback) {
        this->DropFirst(0, callback...);
    }
    // Removes the one-time callbacks that haven't run. Used for characters that return to their pool without having died.
    void ForgetOnce() {
        for (auto& entry : this->entries_) {
            if (entry.once) this->Drop(entry);
        }
    }
};

// The listeners to a stage of the damage calculation. Each in turn may change the same damage: `PriorityActionEvent<DamageInfo&>`.
template <class... Args>
class PriorityActionEvent : public CallbackList<Args...> {
public:
    template <class... Listener>
    void AddListener(int priority, Listener&&... listener) {
        this->Append(priority, false, std::forward<Listener>(listener)...);
    }
    // Removes a listener. Both listener and priority must match.
    template <class... Listener>
    void RemoveListener(int priority, const Listener&... listener) {
        this->DropFirst(priority, listener...);
    }
};

}  // namespace tallivar
