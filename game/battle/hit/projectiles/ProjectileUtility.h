#pragma once

#include <vector>

#include "engine/core/FunctionRef.h"
#include "engine/core/Math.h"
#include "game/assets/Loan.h"
#include "game/common/SimplePool.h"

namespace tallivar {

class CharacterTotalController;
class ProjectileBase;

// Functions to find targets for projectiles.
class ProjectileUtility {
public:
    using Filter = FunctionRef<bool(const CharacterTotalController&)>;

    // Returns the nearest enemy of the run that the projectile can hit on the side that its owner faces, or else on any side. Without an
    // owner it returns the nearest enemy.
    static CharacterTotalController* GetFacingNearestEnemyOrNearest(const ProjectileBase* projectile, Filter filter = AnyTarget{});
    // Returns the enemy of the run that is farthest from the projectile, dead or alive, except the projectile's owner.
    static CharacterTotalController* GetFarthestEnemy(const ProjectileBase* projectile);

    // Search among all characters that the projectile can hit. Heights are ignored
    static Scratch<Loan<CharacterTotalController>> TargetsWithin(const ProjectileBase& projectile, Vec3 centre, float radius);
    static CharacterTotalController* NearestTarget(const ProjectileBase& projectile, Vec3 centre, float radius,
                                                   Filter filter = AnyTarget{});

private:
    struct AnyTarget {
        bool operator()(const CharacterTotalController&) const { return true; }
    };
};

}  // namespace tallivar
