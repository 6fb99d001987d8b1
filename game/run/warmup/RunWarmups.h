#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/core/Object.h"
#include "engine/core/time/Task.h"
#include "game/run/warmup/WarmupBucket.h"

namespace tallivar {

struct BattlePlanVO;

// Loads and instantiates in advance what a run will need, so that the first shot, creature or sound doesn't delay a frame of the fight.
// Assets that a template names are prepared together with it. An error is logged and skipped, and everything stops when the run is left.
class RunWarmups : public Object {
public:
    using Progress = std::function<void(float)>;

    // How many instances of each projectile are created in advance: behind the loading view, and later in the background
    static constexpr int BlockingProjectileWarmupCount = 32, BackgroundProjectileWarmupCount = 16;
    static constexpr int maxCachedEnemyNum = 25;

    // Runs behind the loading view: the scene, the rules' sounds, modules of the first quality, and everything that code requests by name.
    // The projectiles of better modules follow in the background.
    Task<> WarmupBattleRuntimeAssetsAsync();
    // Prepares the creatures of the plan and its tides, and the mole. Only once for each run and plan.
    Task<> WarmupBattleEnemyCacheAsync(int planId, Progress onProgress = {});
    // Prepares the projectiles of an enhancement in the background, after everything that is already queued there.
    Task<> WarmupUnlockedEnhanceProjectileAsync(int enhanceId);

    // Returns how many instances of each creature to prepare: a share of the highest number that a single wave of the plan can request.
    static std::map<std::string, int> BuildCacheTargetMap(const BattlePlanVO& plan, float rate);

    // Called when a run begins or ends. Running preparations stop at their next item, and the pools no longer count as prepared.
    void Forget();

private:
    Task<> WarmupBucketAsync(WarmupBucket bucket, int projectileCount, int version);
    Task<> CacheRoleAsync(std::string name, std::string group, int count, int version);
    Task<> QueueSupplementWarmup(WarmupBucket bucket, int projectileCount);
    Task<> RunAfter(Task<> previous, WarmupBucket bucket, int projectileCount);

    WarmupBucket prepared_;
    Task<> lastSupplement_;
    int version_ = 0;
    int preparedPlanId_ = 0;
};

}  // namespace tallivar
