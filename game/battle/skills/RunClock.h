// The clock of the run, for skills.
#pragma once

#include "engine/core/time/Time.h"
#include "game/Framework/ticks/BattleFlags.h"

namespace tallivar {

// Returns whether a run has started and is paused.
inline bool IsRunPaused() { return BattleFlags::Now().isStartBattle && !BattleFlags::Now().isRunning; }

// The duration of the current frame or physics step. 0 while the run is paused.
inline float RunDeltaTime() { return IsRunPaused() ? 0 : Time::Delta(); }

}  // namespace tallivar
