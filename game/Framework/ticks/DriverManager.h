#pragma once

#include "engine/core/Event.h"
#include "game/Framework/boot/SceneSingleton.h"

namespace tallivar {

// Lends frames and routines to things that are no components: `Visitor::Driver()`.
class DriverManager : public SceneSingleton<DriverManager> {
public:
    static std::string SingletonName() { return "_DriverManager_"; }

    // Raised in each frame, in each late frame, and in each physics step
    Event<> updateHandle;
    Event<> lateUpdateHandle;
    Event<> fixedUpdateHandle;

    // The routine is stopped through its handle.
    RoutineHandle StartOneCoroutine(Routine routine) { return Start(std::move(routine)); }

    void OnFrame() override { updateHandle.Raise(); }
    void OnLate() override { lateUpdateHandle.Raise(); }
    void OnStep() override { fixedUpdateHandle.Raise(); }
};

}  // namespace tallivar
