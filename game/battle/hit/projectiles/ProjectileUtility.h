#pragma once

#include <vector>

#include "engine/core/FunctionRef.h"
#include "engine/core/Math.h"
#include "game/assets/Loan.h"
#include "game/common/SimplePool.h"

namespace tallivar {

class CharacterTotalController;
class ProjectileBase;

// Finds targets for projectiles.
class ProjectileUtility {
public:
    using Filter = FunctionRef<bool(const CharacterTotalController&)>;

    // Among the run's enemies: the nearest that it may hit on the side its owner faces, else the nearest on any side. Without an owner,
    // the nearest enemy.
    static CharacterTotalController* GetFacingNearestEnemyOrNearest(const ProjectileBase* projectile, Filter filter = AnyTarget{});
    // Among the run's enemies, dead or alive, but never its owner.
    static CharacterTotalController* GetFarthestEnemy(const ProjectileBase* projectile);

    // Among all whom it may hit, by distance on the ground
    static Scratch<Loan<CharacterTotalController>> TargetsWithin(const ProjectileBase& projectile, Vec3 centre, float radius);
    static CharacterTotalController* NearestTarget(const ProjectileBase& projectile, Vec3 centre, float radius,
                                                   Filter filter = AnyTarget{});

private:
    struct AnyTarget {
        bool operator()(const CharacterTotalController&) const { return true; }
    };
};

}  // namespace tallivar
