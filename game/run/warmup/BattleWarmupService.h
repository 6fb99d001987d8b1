#pragma once

#include <functional>

#include "engine/core/time/Task.h"

namespace tallivar {

// Starts the expensive preparations of a run early, and lets the loading view wait for them. An error in one of them is only logged.
class BattleWarmupService {
public:
    // Called on the square. Loads all tables, all settings and the windows of a run, but only once.
    static void StartGlobalWarmup();
    // Does the same as `StartGlobalWarmup`, and also prepares the creatures of the coming run. Chooses the run's plan if necessary.
    // Continues a preparation that is already running.
    static void StartCurrentBattleWarmup();
    static Task<> WaitForCurrentBattleWarmupAsync(std::function<void(float)> onProgress = {});
};

}  // namespace tallivar
