#pragma once

#include "engine/core/Event.h"
#include "game/Framework/boot/SceneSingleton.h"

namespace tallivar {

// Provides frame events and routines for objects that aren't components: `Visitor::Driver()`.
class DriverManager : public SceneSingleton<DriverManager> {
public:
    static std::string SingletonName() { return "_DriverManager_"; }

    // Raised in each frame, each late frame and each physics step
    Event<> updateHandle;
    Event<> lateUpdateHandle;
    Event<> fixedUpdateHandle;

    // Starts a routine. To stop it, use the returned handle.
    RoutineHandle StartOneCoroutine(Routine routine) { return Start(std::move(routine)); }

    void OnFrame() override { updateHandle.Raise(); }
    void OnLate() override { lateUpdateHandle.Raise(); }
    void OnStep() override { fixedUpdateHandle.Raise(); }
};

}  // namespace tallivar
