/*
 * Starts routines on a host and keeps track of them until they end. Each routine is wrapped in
 * `Drive`, a second coroutine that waits out the delay, holds the steps back during a pause and
 * turns an exception into a logged end. The handle, the copy in `started_` and the driver share
 * one state, whose flags decide what is stopped, counted and awaited.
 */
#include "game/Framework/routines/CoroutineManager.h"

#include "engine/core/Log.h"
#include "engine/core/time/Time.h"
#include "game/common/Lists.h"

namespace tallivar {
namespace {

// Returns nothing when the routine has ended, normally or by an error.
std::optional<Wait> StepSafely(Routine& routine) {
    try {
        return routine.Step();
    } catch (const std::exception& error) {
        Log::Error("Coroutine执行时发生错误，错误为:{0}", error.what());  // a routine has failed
        return std::nullopt;
    }
}

struct SetAtTheEnd {
    // Runs on a normal end, and also when a suspended driver is destroyed.
    ~SetAtTheEnd() { flag = true; }
    bool& flag;
};

}  // namespace

void ManagedCoroutine::Stop() const {
    if (IsCompleted()) return;
    // Kept, because this handle may belong to an object that the routine's destructors destroy.
    const std::shared_ptr<State> state = state_;
    // The flags come first, so that a nested `Stop` from a destructor returns at once.
    state->isCancelled = state->isCompleted = true;
    state->runner.Stop();
}

ManagedCoroutine RoutineHost::StartManagedCoroutine(Routine routine, ManagedCoroutineGroup group) {
    return StartManagedCoroutine(std::move(routine), 0.f, group);
}

ManagedCoroutine RoutineHost::StartManagedCoroutine(Routine routine, float delay, ManagedCoroutineGroup group) {
    // Sweeps only when the next entry would need a larger buffer. With 8 of 8 places used and 5
    // routines ended, 3 entries remain and nothing is reallocated.
    if (started_.size() == started_.capacity()) std::erase_if(started_, std::mem_fn(&ManagedCoroutine::IsCompleted));

    ManagedCoroutine handle;
    handle.state_ = std::allocate_shared<ManagedCoroutine::State>(detail::CoroutineAllocator<char>());
    handle.state_->group = group;
    // Listed before the start, because the first step runs inside `Start` and may already count or
    // stop its group.
    started_.push_back(handle);
    handle.state_->runner = Start(Drive(handle, std::move(routine), delay));
    handle.state_->isCompleted |= handle.state_->runner.Done();
    return handle;
}

// Stopping runs destructors, which may start and stop other routines. So these two loop over a copy.
void RoutineHost::StopManagedCoroutines(ManagedCoroutineGroup group) {
    for (const ManagedCoroutine& handle : ToRecyclableList(started_)) {
        if (handle.state_->group == group) handle.Stop();
    }
}

void RoutineHost::StopAllManagedCoroutines() {
    for (const ManagedCoroutine& handle : ToRecyclableList(started_)) handle.Stop();
}

int RoutineHost::GetRunningCount(ManagedCoroutineGroup group) const {
    // Routines that are still in their delay or held by a pause count as running.
    const auto runsInGroup = [group](const ManagedCoroutine& handle) { return !handle.IsCompleted() && handle.state_->group == group; };
    return static_cast<int>(std::ranges::count_if(started_, runsInGroup));
}

Routine RoutineHost::Drive(ManagedCoroutine handle, Routine routine, float delay) {
    const SetAtTheEnd completion{handle.state_->isCompleted};
    // With a delay of 0.5 and frames of 0.2 this waits three times: 0.3, 0.1, -0.1.
    while (delay > Time::tolerance) {
        if (!isPaused_) delay -= Time::Delta();
        co_await NextFrame();
    }
    for (;;) {
        while (isPaused_) co_await NextFrame();
        const std::optional<Wait> wait = StepSafely(routine);
        // A routine that stopped itself during the step must not begin another wait.
        if (!wait || handle.IsCancelled()) co_return;
        co_await *wait;
    }
}

}  // namespace tallivar
