/*
 * Places the head of a chain along the object's local x axis and draws a straight line to it.
 * `ReachTo` turns the object towards a place first and then uses `SetLength`.
 */
#include "game/spare/battle/skills/entities/tethers/ChainVariableBinding.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/effects/Line.h"
#include "game/battle/skills/entities/Aiming.h"
#include "game/common/geometry/Ground.h"

namespace tallivar {

void ChainVariableBinding::Describe(Fields<ChainVariableBinding>& f) {
    f("extraLength", &ChainVariableBinding::extraLength);
    f("umbrellaTrans", &ChainVariableBinding::umbrellaTrans);
    f("chain", &ChainVariableBinding::chain);
}
REGISTER(ChainVariableBinding);

void ChainVariableBinding::SetLength(float length) {
    const Vec3 head(std::max(length, 0.f) + extraLength, 0, 0);
    if (umbrellaTrans) umbrellaTrans->SetLocalPosition(head);
    if (!chain) return;
    // The points are relative to this object, so the line turns with it.
    chain->inWorld = false;
    chain->points = {Vec3(), head};
}

void ChainVariableBinding::ReachTo(Vec3 place) {
    const Vec3 way = RemoveY(place - GetObject().Position());
    // A place directly above or below gives no direction, so the old rotation stays.
    if (!Equal(way, {})) GetObject().SetRotation(RotationWithRight(way));
    // `SetLength` adds `extraLength` again, so with an extra of 1 a place 5 away puts the head at
    // 5. At 0.5 away the length is raised to 0 and the head stays at 1, beyond the place.
    SetLength(glm::length(way) - extraLength);
}

}  // namespace tallivar
