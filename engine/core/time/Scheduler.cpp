#include "engine/core/time/Scheduler.h"

#include "engine/core/The.h"
#include "engine/core/time/Frame.h"
#include "engine/core/time/Time.h"

namespace tallivar {

FILL_PLACE(Routines, [] { The<Scheduler>().AdvanceRoutines(); });

RoutineHandle Scheduler::Start(const Object& host, Routine routine) {
    const std::shared_ptr<detail::Coroutine> coroutine = std::move(routine.state_);
    if (!coroutine) return {};
    // Added before its first part runs, because that may already switch its component off.
    routines_.push_back({host.Identity(), coroutine});
    routinesGrew_ = true;
    coroutine->Resume();
    coroutine->Report();
    return RoutineHandle(coroutine);
}

// By index, here and below, because destructors and routines may start further routines.
void Scheduler::StopRoutinesOf(const Object& host) {
    for (size_t i = 0, count = routines_.size(); i < count; ++i) {
        if (routines_[i].host == host.Identity()) routines_[i].coroutine->Stop();
    }
}

void Scheduler::StopAll() {
    for (size_t i = 0; i < routines_.size(); ++i) routines_[i].coroutine->Stop();
    for (size_t i = 0; i < tasks_.size(); ++i) tasks_[i].coroutine->Stop();
}

bool Scheduler::Advance(std::vector<Entry>& entries, WaitMoment moment) {
    const double now = The<Clocks>().scaled.now;
    bool anyEnded = false;
    for (size_t i = 0, count = entries.size(); i < count; ++i) {
        if (now < entries[i].sleepsUntil) continue;
        detail::Coroutine& coroutine = *entries[i].coroutine;
        if (!coroutine.Advance(moment)) {
            entries[i].sleepsUntil = coroutine.SleepsUntil(entries[i].host);
            continue;
        }
        anyEnded = true;
        if (coroutine.awaitedBy == 0) coroutine.Report();
    }
    if (anyEnded) DropEnded(entries);
    return anyEnded;
}

void Scheduler::DropEnded(std::vector<Entry>& entries) {
    std::erase_if(entries, [](const Entry& entry) { return entry.coroutine->Ended(); });
}

// Routines that were stopped while sleeping are removed when new ones are added, so they never pile up.
void Scheduler::AdvanceRoutines() {
    if (std::exchange(routinesGrew_, false)) DropEnded(routines_);
    Advance(routines_, WaitMoment::Turn);
}

// Repeated while tasks end, so that a chain of tasks that await each other ends in one frame.
void Scheduler::AdvanceTasks() {
    while (Advance(tasks_, WaitMoment::Turn)) {
    }
}

void Scheduler::EndFrame() {
    if (!std::exchange(frameEndAsked_, false)) return;
    ++frameEnds_;
    Advance(routines_, WaitMoment::FrameEnd);
    Advance(tasks_, WaitMoment::FrameEnd);
}

void Scheduler::Sweep() {
    Advance(routines_, WaitMoment::Sweep);
    Advance(tasks_, WaitMoment::Sweep);
}

std::int64_t Scheduler::AskForFrameEnd() {
    frameEndAsked_ = true;
    return frameEnds_;
}

}  // namespace tallivar
