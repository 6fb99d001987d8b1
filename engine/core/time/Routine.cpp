/*
 * Connects routines to their shared coroutine state. Step serves code that drives a routine
 * itself, and the Awaiter lets one routine run inside another. Destroying a Routine stops its
 * coroutine.
 */
#include "engine/core/time/Routine.h"

namespace tallivar {

Routine::promise_type::promise_type() : PromiseBase(std::allocate_shared<detail::Coroutine>(detail::CoroutineAllocator<char>())) {}

Routine& Routine::operator=(Routine&& other) noexcept {
    // The previous routine is stopped when "old" goes out of scope, after the new one is in place.
    const Routine old(std::exchange(state_, std::move(other.state_)));
    return *this;
}

Routine::~Routine() {
    if (state_) state_->Stop();
}

std::optional<Wait> Routine::Step() {
    if (!state_) return std::nullopt;
    const auto state = state_;  // The routine may destroy this handle.
    state->Resume();
    if (!state->Ended()) return state->CurrentWait();
    // For whoever drives it, being destroyed with its owner is a normal end.
    if (!state->Doomed()) state->Rethrow();
    return std::nullopt;
}

void RoutineHandle::Stop() const {
    if (state_) state_->Stop();
}

bool Routine::Awaiter::await_ready() {
    // Runs the routine to its first wait at once, so that one without waits ends without
    // suspending the waiter.
    if (!waiter_.Doomed() && routine_.state_) routine_.state_->Resume();
    return !waiter_.Doomed() && routine_.Ended();
}

bool Routine::Awaiter::Poll(WaitMoment moment) { return routine_.Ended() || routine_.state_->Advance(moment); }

void Routine::Awaiter::await_resume() {
    if (routine_.state_) routine_.state_->Rethrow();
}

}  // namespace tallivar
