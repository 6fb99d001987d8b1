/*
 * Resizes the projectile's collider according to its shape, and does nothing if there is no
 * collider.
 */
#include "game/battle/hit/projectiles/kinds/SustainedEffectProjectile.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"

namespace tallivar {

REGISTER(SustainedEffectProjectile);

void SustainedEffectProjectile::SetEffectRadius(float radius) {
    Collider* collider = GetCollider();
    if (!collider) return;
    // A radius of 2 makes a box 2 wide, but a sphere 4 wide.
    collider->GetShape().kind == ShapeKind::Box ? collider->SetSize(Vec3(radius)) : collider->SetRadius(radius);
}

}  // namespace tallivar
