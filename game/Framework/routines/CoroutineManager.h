#pragma once

#include <memory>
#include <vector>

#include "engine/core/time/Routine.h"
#include "game/Framework/boot/SceneSingleton.h"

namespace tallivar {

enum class ManagedCoroutineGroup { Global, Battle };

// A routine that a host has started. It can be copied, awaited, and asked for ever. An empty one counts as completed.
class ManagedCoroutine {
public:
    // It has ended: by itself, by an error, or because it was stopped.
    bool IsCompleted() const { return !state_ || state_->isCompleted; }
    bool IsCancelled() const { return state_ && state_->isCancelled; }
    bool Done() const { return IsCompleted(); }

    // Destroys the routine with all that it waits for. One that stops itself runs on to its next wait and is destroyed there.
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

// Runs routines that don't end with a scene, and can hold them all or stop them by group. An error in one is logged and ends that one.
class RoutineHost : public Component {
public:
    // The first piece runs inside the call, or after a delay in scaled seconds.
    ManagedCoroutine StartManagedCoroutine(Routine routine, ManagedCoroutineGroup group = ManagedCoroutineGroup::Global);
    ManagedCoroutine StartManagedCoroutine(Routine routine, float delay, ManagedCoroutineGroup group = ManagedCoroutineGroup::Global);

    // Stopping acts at once, also during a pause
    void StopManagedCoroutine(const ManagedCoroutine& handle) { handle.Stop(); }
    void StopManagedCoroutines(ManagedCoroutineGroup group);
    void StopAllManagedCoroutines();
    int GetRunningCount(ManagedCoroutineGroup group) const;

    // A pause freezes delays and holds each routine before its next step. A wait that has begun runs on, and so does a nested routine
    void SetPauseState(bool paused) { isPaused_ = paused; }
    void PauseAllCoroutines() { SetPauseState(true); }
    void ResumeAllCoroutines() { SetPauseState(false); }
    bool IsPaused() const { return isPaused_; }

private:
    Routine Drive(ManagedCoroutine handle, Routine routine, float delay);

    std::vector<ManagedCoroutine> started_;  // those that have ended linger until their room is needed
    bool isPaused_ = false;
};

// The host for the game and its fights. A window that pauses the run holds it.
class CoroutineManager : public SceneSingleton<CoroutineManager, RoutineHost> {};

// The host for the interface, which goes on living meanwhile.
class UICoroutineManager : public SceneSingleton<UICoroutineManager, RoutineHost> {};

// A home for plain routines that have no component of their own.
class CoroutineRunner : public SceneSingleton<CoroutineRunner> {
public:
    RoutineHandle RunCoroutine(Routine routine) { return Start(std::move(routine)); }
};

}  // namespace tallivar
