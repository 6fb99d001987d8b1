// The run's time, as skills see it.
#pragma once

#include "engine/core/time/Time.h"
#include "game/Framework/ticks/BattleFlags.h"

namespace tallivar {

// A run has begun, and stands still.
inline bool IsRunPaused() { return BattleFlags::Now().isStartBattle && !BattleFlags::Now().isRunning; }

// The length of this frame or physics step; 0 while the run is paused.
inline float RunDeltaTime() { return IsRunPaused() ? 0 : Time::Delta(); }

}  // namespace tallivar
