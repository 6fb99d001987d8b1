#pragma once

#include <optional>

#include "engine/core/time/Coroutine.h"

namespace tallivar {

// A sequence that takes frames: a coroutine that a component starts, or that one other routine or task awaits. Its first piece runs
// inside that call; after that it goes on once a frame, in the order of starting.
//
//     Routine Door::Swing() {
//         co_await Seconds(0.5f);      // also NextFrame(), RealSeconds(), EndOfFrame(), Until(), a load, a task, anything with Done()
//         co_await Creak();            // another routine; its error comes out here
//     }
//
// What is done already costs no frame. Stopping destroys it together with what it waits for, so its destructors clean up.
//
// A coroutine belongs to its "this" and to each Object& among its arguments, and dies with the first of them instead of being resumed;
// who awaits it gets Gone. What it shall outlive is passed as a Ref. With an owner in a scene it is destroyed while that owner's memory
// still stands; with any other owner only afterwards, so then its destructors must leave the owner alone.
// Other references among the arguments must outlive it: take texts and records by value. A lambda's captures are gone after its first
// piece. With g++ 12, await in a statement of its own.
class [[nodiscard]] Routine {
public:
    class promise_type;
    class Awaiter;

    Routine() = default;
    Routine(Routine&&) noexcept = default;
    Routine& operator=(Routine&& other) noexcept;
    ~Routine();

    // For hosts that drive a routine themselves: runs it to its next wait and answers that, or none at its end; throws its error.
    // The host awaits the wait, then steps again. An error inside the wait belongs to this routine, not to the host.
    std::optional<Wait> Step();
    bool Ended() const { return !state_ || state_->Ended(); }

private:
    friend class Scheduler;
    explicit Routine(std::shared_ptr<detail::Coroutine> state) : state_(std::move(state)) {}

    std::shared_ptr<detail::Coroutine> state_;
};

// A routine that a component has started. It can be copied, awaited, and kept for ever.
class RoutineHandle {
public:
    RoutineHandle() = default;

    bool Done() const { return !state_ || state_->Ended(); }
    // Who stops itself runs on to its next wait and is destroyed there.
    void Stop() const;

private:
    friend class Scheduler;
    explicit RoutineHandle(std::shared_ptr<detail::Coroutine> state) : state_(std::move(state)) {}

    std::shared_ptr<detail::Coroutine> state_;
};

class Routine::promise_type : public detail::PromiseBase {
public:
    promise_type();
    template <class... Args>
    promise_type(Args&... args) : promise_type() {
        (Own(&args), ...);
    }
    Routine get_return_object() {
        Begin(std::coroutine_handle<promise_type>::from_promise(*this), false);
        return Routine(state_);
    }
    std::suspend_always initial_suspend() { return {}; }
    void return_void() {}
};

class Routine::Awaiter final : Awaited {
public:
    Awaiter(detail::Coroutine& waiter, Routine&& routine) : waiter_(waiter), routine_(std::move(routine)) {}
    bool await_ready();
    void await_suspend(std::coroutine_handle<>) { waiter_.WaitFor({Wait::Kind::Routine, *this}); }
    void await_resume();

private:
    bool Poll(WaitMoment moment) override;

    detail::Coroutine& waiter_;
    Routine routine_;
};

}  // namespace tallivar
