#include "game/run/registries/VSProjectileController.h"

#include <algorithm>

#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/common/Stopwatch.h"
#include "game/devtools/stats/BattleRuntimeStats.h"

namespace tallivar {

void VSProjectileController::AddProjectile(ProjectileBase& projectile) {
    const Ref<ProjectileBase> added(projectile);
    const auto place = std::lower_bound(projectiles_.begin(), projectiles_.end(), added);
    if (place == projectiles_.end() || *place != added) projectiles_.insert(place, added);
    BattleRuntimeStats::SetActiveProjectileCount(ActiveCount());
}

void VSProjectileController::RemoveProjectile(ProjectileBase& projectile) {
    const Ref<ProjectileBase> removed(projectile);
    const auto place = std::lower_bound(projectiles_.begin(), projectiles_.end(), removed);
    if (place != projectiles_.end() && *place == removed) projectiles_.erase(place);
    BattleRuntimeStats::SetActiveProjectileCount(ActiveCount());
}

// Clears the last projectile. False if it had already been destroyed.
bool VSProjectileController::ClearLast() {
    const Ref<ProjectileBase> last = projectiles_.back();
    projectiles_.pop_back();
    BattleRuntimeStats::SetActiveProjectileCount(ActiveCount());
    if (!last) return false;
    last->ClearForBattleReset();
    return true;
}

void VSProjectileController::ClearProjectileList() {
    const Stopwatch watch;
    int cleared = 0;
    while (!projectiles_.empty()) cleared += ClearLast();
    BattleRuntimeStats::RecordProjectileCleanupBatch(cleared, watch.ElapsedMs());
}

Routine VSProjectileController::ClearProjectileListBudgeted(int maxPerFrame) {
    const Stopwatch watch;
    int cleared = 0;
    for (int processed = 1; !projectiles_.empty(); ++processed) {
        cleared += ClearLast();
        if (processed % std::max(maxPerFrame, 1) == 0 && !projectiles_.empty()) co_await NextFrame();
    }
    BattleRuntimeStats::RecordProjectileCleanupBatch(cleared, watch.ElapsedMs());
}

}  // namespace tallivar
