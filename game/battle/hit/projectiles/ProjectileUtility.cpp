/*
 * Chooses targets for projectiles. Two functions search all enemies of the run, the other two only
 * what the projectile's trigger can hit within a radius. The choice of a single target goes
 * through `Cheapest`, with a squared distance as the cost, which gives the same order as the
 * distance without a square root.
 */
#include "game/battle/hit/projectiles/ProjectileUtility.h"

#include <limits>

#include "engine/core/scene/SceneObject.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/battle/hit/volumes/VolumeTargets.h"
#include "game/common/geometry/Ground.h"
#include "game/run/registries/VSEnemyTotalController.h"

namespace tallivar {

namespace {

// Finds the character with the lowest cost. Of equal ones it keeps the first.
class Cheapest {
public:
    void Offer(CharacterTotalController& total, float cost) {
        if (cost >= cost_) return;
        total_ = &total;
        cost_ = cost;
    }
    CharacterTotalController* Get() const { return total_; }

private:
    CharacterTotalController* total_ = nullptr;
    // Infinity lets the first offer with a finite cost win.
    float cost_ = std::numeric_limits<float>::infinity();
};

const CharacterTotalController* VolumeOwner(const ProjectileBase& projectile) {
    return projectile.battleTrigger ? projectile.battleTrigger->ownerTotal.Get() : nullptr;
}

}  // namespace

CharacterTotalController* ProjectileUtility::GetFacingNearestEnemyOrNearest(const ProjectileBase* projectile, Filter filter) {
    if (!projectile) return nullptr;
    const CharacterTotalController* owner = VolumeOwner(*projectile);
    const bool hasFacing = owner && owner->skeletonAnimator;
    Cheapest nearest, nearestAhead;
    for (CharacterTotalController* enemy : EnemiesOfRun()) {
        // Without an owner that has a skeleton animator, neither `MayHit` nor the filter is asked,
        // and each enemy of the run is a candidate.
        if (hasFacing && !(projectile->MayHit(*enemy) && filter(*enemy))) continue;
        const Vec3 offset = enemy->Position() - projectile->GetObject().Position();
        nearest.Offer(*enemy, SquaredLength(offset));
        // The product is positive if both signs agree: with a facing of -1, an enemy at x offset
        // -2 gives 2 and is ahead. An offset of 0 also counts as ahead.
        if (hasFacing && offset.x * owner->Facing() >= 0) nearestAhead.Offer(*enemy, SquaredLength(offset));
    }
    // An enemy ahead wins even if one behind is closer.
    return nearestAhead.Get() ? nearestAhead.Get() : nearest.Get();
}

CharacterTotalController* ProjectileUtility::GetFarthestEnemy(const ProjectileBase* projectile) {
    if (!projectile) return nullptr;
    Cheapest farthest;
    for (CharacterTotalController* enemy : EnemiesOfRun()) {
        if (enemy == VolumeOwner(*projectile)) continue;
        const float distance = SquaredLength(enemy->Position() - projectile->GetObject().Position());
        // The negated distance turns the lowest cost into the farthest enemy: of 4 and 9, the
        // costs are -4 and -9, so 9 wins. An enemy exactly at the projectile's position is left
        // out.
        if (distance > 0) farthest.Offer(*enemy, -distance);
    }
    return farthest.Get();
}

Scratch<Loan<CharacterTotalController>> ProjectileUtility::TargetsWithin(const ProjectileBase& projectile, Vec3 centre, float radius) {
    if (!projectile.battleTrigger) return {};
    // The qualified name calls the free function. Unqualified, it would find this method instead.
    Scratch<Loan<CharacterTotalController>> targets = tallivar::TargetsWithin(*projectile.battleTrigger, centre, radius);
    std::erase(*targets, projectile.battleTrigger->HandleTotal());
    return targets;
}

CharacterTotalController* ProjectileUtility::NearestTarget(const ProjectileBase& projectile, Vec3 centre, float radius, Filter filter) {
    Cheapest nearest;
    for (const Loan<CharacterTotalController>& target : TargetsWithin(projectile, centre, radius)) {
        // Measured from the given centre, not from the projectile, and without the height.
        if (filter(*target)) nearest.Offer(*target, SquaredLength(RemoveY(target->Position() - centre)));
    }
    return nearest.Get();
}

}  // namespace tallivar
