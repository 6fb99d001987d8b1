#include "game/battle/ai/Detour.h"

#include "engine/assets/Layers.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Shape.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/common/geometry/Ground.h"

namespace tallivar {
namespace {

// Finds the prop or the standing creature that is next on the way. A creature that walks will soon be gone.
std::optional<RayHit> ObstacleAhead(const CharacterTotalController& total, Vec3 way) {
    constexpr float lookAhead = 0.5f, standing = 0.1f;
    const LayerMask layers = LayerMask::Named({"BarrierMain", "Enemy", "Giant", "Flying"}) & Physics::WhomMeets(total.GetObject().Layer());
    // A little smaller than the body, so that the sphere doesn't start inside something that the body touches.
    const PlacedShape feeler = PlacedShape::Sphere(total.Position() + Vec3(0, total.Radius(), 0), 0.8f * total.Radius());
    const std::optional<RayHit> hit = Physics::Cast(feeler, way, lookAhead, ColliderFilter(layers).SolidsOnly());
    const Body* body = hit ? hit->collider->GetBody() : nullptr;
    return body && glm::length(body->Velocity()) > standing ? std::nullopt : hit;
}

}  // namespace

Vec3 Detour::Around(const CharacterTotalController& total, Vec3 way) {
    if (Time::Now() >= looksAt_) Look(total, Normalised(RemoveY(way)));
    return side_ == 0 ? way : along_;
}

void Detour::Look(const CharacterTotalController& total, Vec3 way) {
    constexpr float interval = 0.25f, leastStep = 0.12f;
    const bool isLate = Time::Now() > looksAt_ + interval;  // it hasn't tried to walk meanwhile
    const bool isStuck = !isLate && SquaredLength(RemoveY(total.Position() - place_)) < leastStep * leastStep;
    looksAt_ = Time::Now() + interval;
    place_ = total.Position();
    if (side_ == 0 && !isStuck) return;

    const std::optional<RayHit> obstacle = ObstacleAhead(total, way);
    if (!obstacle) {
        side_ = 0;
        return;
    }
    // Walks around the nearer end first, and around the other one if that way is blocked.
    const Vec3 left(-way.z, 0, way.x);
    if (side_ == 0) {
        side_ = glm::dot(obstacle->collider->WorldBounds().Centre() - place_, left) > 0 ? -1 : 1;
    } else if (isStuck) {
        side_ = -side_;
    }
    const Vec3 normal = Normalised(RemoveY(obstacle->normal)), face(-normal.z, 0, normal.x);
    along_ = face * (glm::dot(face, left) * side_ >= 0 ? 1.f : -1.f);
}

}  // namespace tallivar
