#pragma once

#include <memory>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/core/time/Routine.h"

namespace tallivar {

// Keeps all started routines and all tasks, and gives them their turns. Game code reaches it through Component::Start.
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
    // Destroys the coroutines whose owner has died, while the owner's memory still stands.
    void Sweep();

    // Ends that are never asked for are not counted, and cost nothing.
    std::int64_t AskForFrameEnd();
    std::int64_t FrameEnds() const { return frameEnds_; }

private:
    struct Entry {
        ObjectKey host;
        std::shared_ptr<detail::Coroutine> coroutine;
        double sleepsUntil = 0;  // Until then its turns pass without a look into its memory.
    };

    static void DropEnded(std::vector<Entry>& entries);
    // Answers whether one has ended.
    bool Advance(std::vector<Entry>& entries, WaitMoment moment);

    std::vector<Entry> routines_, tasks_;
    std::int64_t frameEnds_ = 0;
    bool frameEndAsked_ = false;
    bool routinesGrew_ = false;
};

}  // namespace tallivar
