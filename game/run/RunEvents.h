#pragma once

#include "engine/core/Event.h"

namespace tallivar {

class BattleSession;

// The events of every run, for code that only observes it: The<RunEvents>().
struct RunEvents {
    // The controllers are ready for listeners. The first wave starts later.
    Event<BattleSession&> onEntered;
    Event<BattleSession&> onStarted;
    // The rewards of the run have been paid. Passes whether it was won.
    Event<bool> onSettled;
    // The exit begins, whether the run was won, lost or abandoned. Nothing has been reset yet.
    Event<BattleSession&> onLeaving;
};

}  // namespace tallivar
