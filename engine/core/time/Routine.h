#pragma once

#include <optional>

#include "engine/core/time/Coroutine.h"

namespace tallivar {

// A coroutine that takes several frames. A component starts it, or another routine or task awaits it. Its first part runs inside that call.
// After that it is resumed once a frame, in the order of starting.
//
//     Routine Door::Swing() {
//         co_await Seconds(0.5f);      // also NextFrame(), RealSeconds(), EndOfFrame(), Until(), a load, a task, anything with Done()
//         co_await Creak();            // another routine; its error is thrown here
//     }
//
// Awaiting something that is already done takes no frame. Stopping a routine destroys it and what it waits for, so its destructors
// clean up.
//
// A coroutine is owned by its "this" and by each Object& among its parameters. When the first of them is destroyed, it is destroyed
// too instead of being resumed, and whoever awaits it gets the exception Gone. Pass a Ref to anything that may be destroyed earlier.
// If the owner is in a scene, the coroutine is destroyed while the owner's memory still exists; with any other owner only
// afterwards, so its destructors must not use the owner then.
// Other reference parameters must outlive the coroutine: take texts and records by value. A lambda's captures are gone after the
// first part. With g++ 12, write co_await in a statement of its own.
class [[nodiscard]] Routine {
public:
    class promise_type;
    class Awaiter;

    Routine() = default;
    Routine(Routine&&) noexcept = default;
    Routine& operator=(Routine&& other) noexcept;
    ~Routine();

    // For code that drives a routine itself: runs it to its next wait and returns that wait, or nothing at the end. Throws the routine's
    // error. The caller awaits the returned wait, then calls Step again. If the wait ends with an error, that next Step raises it
    // inside this routine, not in the caller.
    std::optional<Wait> Step();
    bool Ended() const { return !state_ || state_->Ended(); }

private:
    friend class Scheduler;
    explicit Routine(std::shared_ptr<detail::Coroutine> state) : state_(std::move(state)) {}

    std::shared_ptr<detail::Coroutine> state_;
};

// A handle to a started routine. It can be copied, awaited, and kept after the routine has ended.
class RoutineHandle {
public:
    RoutineHandle() = default;

    bool Done() const { return !state_ || state_->Ended(); }
    // A routine that stops itself runs on to its next wait and is destroyed there.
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
