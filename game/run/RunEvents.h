#pragma once

#include "engine/core/Event.h"

namespace tallivar {

class BattleSession;

// The events of every run, for code that only observes it: The<RunEvents>().
struct RunEvents {
    // Raised when the run's controllers are ready for listeners. The first wave starts later.
    Event<BattleSession&> onEntered;
    Event<BattleSession&> onStarted;
    // Raised when the rewards of the run have been paid. Passes whether the run was won.
    Event<bool> onSettled;
    // Raised when the exit from the run begins, whether the run was won, lost or abandoned. Nothing has been reset yet.
    Event<BattleSession&> onLeaving;
};

}  // namespace tallivar
