#pragma once

#include "engine/core/The.h"

namespace tallivar {

// Everything that the framework needs to know about the run. The run updates these whenever its state changes.
struct BattleFlags {
    static BattleFlags& Now() { return The<BattleFlags>(); }

    // True from the start of a run's first wave until the run is won, lost or left.
    bool isStartBattle = false;
    // True from the end of a run's loading until it is left, between waves too, but not while the run is paused.
    bool isRunning = false;
};

}  // namespace tallivar
