#pragma once

#include <memory>
#include <vector>

#include "engine/core/time/Routine.h"
#include "game/Framework/boot/SceneSingleton.h"

namespace tallivar {

enum class ManagedCoroutineGroup { Global, Battle };

// A handle to a routine that a host has started. It can be copied, awaited, and used after the routine's end. An empty handle counts as
// completed.
class ManagedCoroutine {
public:
    // True after the routine has ended normally, by an error, or because it was stopped.
    bool IsCompleted() const { return !state_ || state_->isCompleted; }
    bool IsCancelled() const { return state_ && state_->isCancelled; }
    bool Done() const { return IsCompleted(); }

    // Destroys the routine and everything that it waits for. A routine that stops itself continues to its next wait and is destroyed there.
    void Stop() const;

private:
    friend class RoutineHost;

    struct State {
        ManagedCoroutineGroup group{};
        RoutineHandle runner;
        bool isCompleted = false;
        bool isCancelled = false;
    };

    std::shared_ptr<State> state_;
};

// Runs routines that are independent of scenes. It can pause them all, and stop them by group. An error in a routine is logged and ends
// only that one.
class RoutineHost : public Component {
public:
    // Start a routine. It runs up to its first wait before this returns, or after `delay` scaled seconds.
    ManagedCoroutine StartManagedCoroutine(Routine routine, ManagedCoroutineGroup group = ManagedCoroutineGroup::Global);
    ManagedCoroutine StartManagedCoroutine(Routine routine, float delay, ManagedCoroutineGroup group = ManagedCoroutineGroup::Global);

    // Stopping takes effect at once, even during a pause
    void StopManagedCoroutine(const ManagedCoroutine& handle) { handle.Stop(); }
    void StopManagedCoroutines(ManagedCoroutineGroup group);
    void StopAllManagedCoroutines();
    int GetRunningCount(ManagedCoroutineGroup group) const;

    // A pause stops delays, and keeps each routine from taking its next step. A wait that has already begun continues, and so do nested
    // routines
    void SetPauseState(bool paused) { isPaused_ = paused; }
    void PauseAllCoroutines() { SetPauseState(true); }
    void ResumeAllCoroutines() { SetPauseState(false); }
    bool IsPaused() const { return isPaused_; }

private:
    Routine Drive(ManagedCoroutine handle, Routine routine, float delay);

    std::vector<ManagedCoroutine> started_;  // ended ones stay until their place is needed
    bool isPaused_ = false;
};

// The host for the game and its fights. Windows that pause the run pause it.
class CoroutineManager : public SceneSingleton<CoroutineManager, RoutineHost> {};

// The host for the interface, which continues during pauses.
class UICoroutineManager : public SceneSingleton<UICoroutineManager, RoutineHost> {};

// Runs routines for code that has no component of its own.
class CoroutineRunner : public SceneSingleton<CoroutineRunner> {
public:
    RoutineHandle RunCoroutine(Routine routine) { return Start(std::move(routine)); }
};

}  // namespace tallivar
