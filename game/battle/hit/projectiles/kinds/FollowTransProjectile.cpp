/*
 * Puts the projectile at its target before the base class's step, so that this step already works
 * from the new position.
 */
#include "game/battle/hit/projectiles/kinds/FollowTransProjectile.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {

REGISTER(FollowTransProjectile);

void FollowTransProjectile::Describe(Fields<FollowTransProjectile>& f) {
    f.Base<ProjectileBase>();
    f("followTarget", &FollowTransProjectile::followTarget);
}

void FollowTransProjectile::Fly(float deltaTime) {
    // The id distinguishes a target that was never set, which leaves only the base step, from one
    // that was destroyed, which ends the projectile.
    const bool hasTarget = followTarget.Id() != 0;
    if (hasTarget && !(followTarget && followTarget->IsActive())) return Clear();
    if (hasTarget) GetObject().SetPosition(followTarget->Position());
    ProjectileBase::Fly(deltaTime);
}

}  // namespace tallivar
