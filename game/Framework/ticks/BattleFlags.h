#pragma once

#include "engine/core/The.h"

namespace tallivar {

// Everything that the framework needs to know about the run. The run updates these whenever its state changes.
struct BattleFlags {
    static BattleFlags& Now() { return The<BattleFlags>(); }

    // A run has begun and isn't over.
    bool isStartBattle = false;
    // The run is also neither paused, nor preparing, nor ending.
    bool isRunning = false;
};

}  // namespace tallivar
