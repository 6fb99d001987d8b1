#pragma once

#include <functional>

#include "engine/core/time/Task.h"

namespace tallivar {

// Begins the costly preparations of a run early, and lets the loading view wait for them. An error in one is only logged.
class BattleWarmupService {
public:
    // On the square, once: all tables and settings, and the windows of a run.
    static void StartGlobalWarmup();
    // That, and the creatures of the coming run, whose plan is chosen if need be. One that is under way for the same run goes on.
    static void StartCurrentBattleWarmup();
    static Task<> WaitForCurrentBattleWarmupAsync(std::function<void(float)> onProgress = {});
};

}  // namespace tallivar
