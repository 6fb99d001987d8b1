#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/core/Object.h"
#include "engine/core/time/Task.h"
#include "game/run/warmup/WarmupBucket.h"

namespace tallivar {

struct BattlePlanVO;

// Loads and instantiates in advance what a run will need, so that no first shot, creature or sound holds up a frame of the fight.
// What a template names is warmed up with it. A failure is logged and passed over, and everything stops when its run is left.
class RunWarmups : public Object {
public:
    using Progress = std::function<void(float)>;

    // Instances in the pool of a projectile: of the scene and the modules of the first quality; and of better modules
    static constexpr int BlockingProjectileWarmupCount = 32, BackgroundProjectileWarmupCount = 16;
    static constexpr int maxCachedEnemyNum = 25;

    // Behind the loading view: the scene, the rules' sounds, the first modules, and all that code asks for by name. The projectiles
    // of better modules follow in the background.
    Task<> WarmupBattleRuntimeAssetsAsync();
    // The creatures of the plan and its tides, and the mole. Once for each run and plan.
    Task<> WarmupBattleEnemyCacheAsync(int planId, Progress onProgress = {});
    // In the background, after all that is queued there.
    Task<> WarmupUnlockedEnhanceProjectileAsync(int enhanceId);

    // For each creature, a share of the most that one wave of the plan can ask for.
    static std::map<std::string, int> BuildCacheTargetMap(const BattlePlanVO& plan, float rate);

    // A run begins or ends: what is under way stops at its next item, and the pools are no longer taken to be warm.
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
