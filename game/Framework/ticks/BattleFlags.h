#pragma once

#include "engine/core/The.h"

namespace tallivar {

// Everything that the framework needs to know about the run. The run updates these whenever its state changes.
struct BattleFlags {
    static BattleFlags& Now() { return The<BattleFlags>(); }

    // True from the beginning of a run to its end.
    bool isStartBattle = false;
    // True while a run goes on without interruption: it is neither paused, nor preparing, nor ending.
    bool isRunning = false;
};

}  // namespace tallivar
