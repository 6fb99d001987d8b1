#pragma once

#include <memory>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/core/time/Routine.h"

namespace tallivar {

// Keeps all running routines and tasks, and resumes them in turn. Game code uses Component::Start instead.
class Scheduler {
public:
    ~Scheduler() { StopAll(); }

    RoutineHandle Start(const Object& host, Routine routine);
    void AddTask(std::shared_ptr<detail::Coroutine> task) { tasks_.push_back({{}, std::move(task)}); }
    void StopRoutinesOf(const Object& host);
    void StopAll();

    void AdvanceRoutines();
    void AdvanceTasks();
    void EndFrame();
    // Destroys the coroutines whose owner was destroyed. Called while the owner's memory still exists.
    void Sweep();

    // Switches on the counting of frame ends and returns the count. They aren't counted before the first call, so that they cost nothing.
    std::int64_t AskForFrameEnd();
    std::int64_t FrameEnds() const { return frameEnds_; }

private:
    struct Entry {
        ObjectKey host;
        std::shared_ptr<detail::Coroutine> coroutine;
        double sleepsUntil = 0;  // Until this scaled time the coroutine isn't checked, and its memory isn't read.
    };

    static void DropEnded(std::vector<Entry>& entries);
    // Gives each coroutine in the list its turn. Returns whether one of them has ended.
    bool Advance(std::vector<Entry>& entries, WaitMoment moment);

    std::vector<Entry> routines_, tasks_;
    std::int64_t frameEnds_ = 0;
    bool frameEndAsked_ = false;
    bool routinesGrew_ = false;
};

}  // namespace tallivar
