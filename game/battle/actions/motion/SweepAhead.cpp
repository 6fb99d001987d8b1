/*
 * Looks ahead of a character's body with a sphere cast. StepAlongWalls uses SweepAhead to take the
 * part that would enter a wall out of a step, and keeps the rest.
 */
#include "game/battle/actions/motion/SweepAhead.h"

#include "engine/assets/Layers.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/common/geometry/Ground.h"

namespace tallivar {

// A sweep ignores objects that it starts in. The sphere is smaller than the character, because that may already touch a wall.
std::optional<RayHit> SweepAhead(const CharacterTotalController& total, Vec3 direction, float distance, SceneObject* ignored) {
    const float skin = 0.25f * total.Radius();
    const PlacedShape sphere = PlacedShape::Sphere(total.Position() + Vec3(0, total.Height() / 2, 0), total.Radius() - skin);
    const LayerMask solid = Physics::WhomMeets(total.GetObject().Layer());
    const Ref<SceneObject> passed[] = {total.GetObject(), ignored};
    // Casts `skin` further because the sphere is smaller by that much. A radius of 0.4 gives a
    // skin of 0.1, and a hit at 0.5 is returned as 0.4.
    std::optional<RayHit> hit = Physics::Cast(sphere, direction, distance + skin, ColliderFilter(solid).SolidsOnly().Ignoring(passed));
    if (hit) hit->distance = std::max(hit->distance - skin, 0.f);
    return hit;
}

Vec3 StepAlongWalls(const CharacterTotalController& total, Vec3 step) {
    constexpr int wallsOfACorner = 2;
    // The second pass sweeps the corrected step, which may now lead into the corner's other wall.
    for (int wall = 0; wall < wallsOfACorner && !Equal(step, {}); ++wall) {
        const std::optional<RayHit> hit = SweepAhead(total, step, glm::length(step));
        if (!hit) break;
        const Vec3 normal = Normalised(RemoveY(hit->normal));
        const Vec3 beyond = step - Normalised(step) * hit->distance;
        // A step of 1 m straight at a wall 0.4 m away has 0.6 m beyond it, so 0.4 m remain.
        step -= normal * std::min(glm::dot(beyond, normal), 0.f);
    }
    return step;
}

}  // namespace tallivar
