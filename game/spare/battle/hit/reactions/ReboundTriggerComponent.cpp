/*
 * Mirrors the motor's velocity at a wall for as long as bounces remain, which requires a Reset
 * first because the counter starts at 0.
 */
#include "game/spare/battle/hit/reactions/ReboundTriggerComponent.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/battle/hit/volumes/HitLayers.h"
#include "game/common/geometry/Ground.h"

namespace tallivar {

REGISTER(ReboundTriggerComponent);

void ReboundTriggerComponent::Describe(Fields<ReboundTriggerComponent>& f) {
    f("maxReboundTimes", &ReboundTriggerComponent::maxReboundTimes);
}

void ReboundTriggerComponent::OnValidCallBack(Collider& entering) {
    GravityMotor* motor = GetObject().InParents<GravityMotor>();
    if (!motor || currentLessReboundTimes < 1 || !The<HitLayers>().IsWall(entering)) return;
    const Vec3 velocity = motor->WorldVelocity(), centre = battleObject->Centre();
    // The normal is horizontal and points from the wall to the centre, so a bounce keeps the
    // vertical speed.
    Vec3 normal = Normalised(RemoveY(centre - entering.NearestPointOnBounds(centre)));
    if (normal == Vec3(0)) normal = Normalised(RemoveY(-velocity));  // the centre is already inside the wall
    // An object that moves along the wall or away from it does not use up a bounce.
    if (glm::dot(velocity, normal) >= 0) return;
    --currentLessReboundTimes;
    // With the normal (-1, 0, 0), a velocity of (4, -1, 2) becomes (-4, -1, 2).
    motor->SetWorldVelocity(glm::reflect(velocity, normal));
}

}  // namespace tallivar
