#include "game/battle/ai/Detour.h"

#include "engine/assets/Layers.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Shape.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/common/geometry/Ground.h"

namespace tallivar {

Vec3 Detour::Around(const CharacterTotalController& total, Vec3 way) {
    if (Time::Now() >= looksAt_) Look(total, Normalised(RemoveY(way)));
    return side_ == 0 ? way : along_;
}

void Detour::Look(const CharacterTotalController& total, Vec3 way) {
    constexpr float interval = 0.25f, leastStep = 0.12f, lookAhead = 0.5f;
    const bool isLate = Time::Now() > looksAt_ + interval;  // it hasn't tried to walk meanwhile
    const bool isStuck = !isLate && SquaredLength(RemoveY(total.Position() - place_)) < leastStep * leastStep;
    looksAt_ = Time::Now() + interval;
    place_ = total.Position();
    if (side_ == 0 && !isStuck) return;

    // A little smaller than the body, so that the sphere doesn't start inside something that the body touches.
    const PlacedShape feeler = PlacedShape::Sphere(place_ + Vec3(0, total.Radius(), 0), 0.8f * total.Radius());
    const std::optional<int> props = LayerNamed("BarrierMain");
    const bool minds = props && Physics::LayersMeet(total.GetObject().Layer(), *props);
    const std::optional<RayHit> prop = minds ? Physics::Cast(feeler, way, lookAhead, LayerMask::Of(*props)) : std::nullopt;
    if (!prop) {
        side_ = 0;
        return;
    }
    // Walks around the nearer end first, and around the other one if that way is blocked.
    const Vec3 left(-way.z, 0, way.x);
    if (side_ == 0) {
        side_ = glm::dot(prop->collider->WorldBounds().Centre() - place_, left) > 0 ? -1 : 1;
    } else if (isStuck) {
        side_ = -side_;
    }
    const Vec3 normal = Normalised(RemoveY(prop->normal)), face(-normal.z, 0, normal.x);
    along_ = face * (glm::dot(face, left) * side_ >= 0 ? 1.f : -1.f);
}

}  // namespace tallivar
