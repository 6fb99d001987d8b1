#pragma once

#include "engine/core/The.h"

namespace tallivar {

// All that the framework knows of the run. The run writes these wherever it changes its state.
struct BattleFlags {
    static BattleFlags& Now() { return The<BattleFlags>(); }

    // A run has begun and is not over.
    bool isStartBattle = false;
    // And it is neither paused, nor preparing, nor being left.
    bool isRunning = false;
};

}  // namespace tallivar
