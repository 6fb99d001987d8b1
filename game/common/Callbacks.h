#pragma once

// A callback on an `EventManager` runs `Once` or `Always`. A pooled enemy gets its death action `Once`, anew at each spawn, or its
// second death would count twice; the hero gets his `Always`, or a death after a revive would have no end.
//
//   EventManager          callbacks in the order of adding
//   PriorityActionEvent   listeners from the lowest priority up, equal ones in the order of adding
//
// Both take what an `Event` takes: (object, &Class::Operation), (owner, lambda) or a function; and also a lambda alone, which can't be
// removed by itself. Unlike on an `Event`, one that is removed during a call is not reached any more. One that is added waits for the
// next call, and an exception ends the call and reaches the caller.

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/core/Event.h"

namespace tallivar {

// What the two have in common. A copy has no callbacks.
template <class... Args>
class CallbackList {
public:
    CallbackList() = default;
    CallbackList(const CallbackList&) {}
    CallbackList& operator=(const CallbackList&) { return *this; }

    // A callback may destroy the list itself.
    void Invoke(Args... args) {
        const Pass pass(*this);
        for (size_t index = 0, count = entries_.size(); index < count && pass.listLives; ++index) {
            if (entries_[index].isRunningOnce) continue;
            const Turn turn(pass, index);
            entries_[index].callback.RaiseThrough(args...);
            if (pass.listLives && entries_[index].once) Drop(entries_[index]);
        }
    }

    // Drops its own callbacks and takes the other list's, which is left empty. Both may be in a call meanwhile.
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
    // An event with a single listener knows how to call it, how to compare it, and when its object is gone.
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
    // While a pass is under way entries keep their places.
    struct Pass {
        explicit Pass(CallbackList& passed) : list(passed), listLives(passed.life_) { ++list.passes_; }
        ~Pass() {
            if (listLives && --list.passes_ == 0 && list.isUntidy_) list.Tidy();
        }
        CallbackList& list;
        Ref<Object> listLives;
    };

    // Keeps a one-time callback from being reached again by a call that it makes itself.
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

// What a character does at a turn of its life: `EventManager<Character&> onDeadAction1`.
template <class... Args>
class EventManager : public CallbackList<Args...> {
public:
    // Runs at the next call and is gone then. If it throws, it stays for the call after.
    template <class... Callback>
    void Once(Callback&&... callback) {
        this->Append(0, true, std::forward<Callback>(callback)...);
    }
    // Runs at every call until it is removed.
    template <class... Callback>
    void Always(Callback&&... callback) {
        this->Append(0, false, std::forward<Callback>(callback)...);
    }

    // Takes the first equal one, of either kind.
    template <class... Callback>
    void Remove(const Callback&... callback) {
        this->DropFirst(0, callback...);
    }
    // Drops the one-time callbacks that never ran: for characters that go back to their pool alive.
    void ForgetOnce() {
        for (auto& entry : this->entries_) {
            if (entry.once) this->Drop(entry);
        }
    }
};

// A stage of the damage pipeline: each listener in turn may change the same record. `PriorityActionEvent<DamageInfo&>`.
template <class... Args>
class PriorityActionEvent : public CallbackList<Args...> {
public:
    template <class... Listener>
    void AddListener(int priority, Listener&&... listener) {
        this->Append(priority, false, std::forward<Listener>(listener)...);
    }
    // Both listener and priority must match.
    template <class... Listener>
    void RemoveListener(int priority, const Listener&... listener) {
        this->DropFirst(priority, listener...);
    }
};

}  // namespace tallivar
