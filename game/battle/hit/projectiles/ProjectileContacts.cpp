/*
 * Finds what a projectile touches in one step. A single overlap query over the whole way collects
 * the candidates, then each one gets the share of the way at which it is met, and the contacts are
 * sorted by it. Walls are tested with the centre, bodies with the full sphere.
 */
#include "game/battle/hit/projectiles/ProjectileContacts.h"

#include <algorithm>

#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "game/battle/hit/volumes/HitLayers.h"
#include "game/common/SimplePool.h"

namespace tallivar {

namespace {

// Checks a wall with the centre of the shape only. Otherwise a character next to a wall couldn't fire a wide projectile.
ProjectileContact MeetWall(Collider& wall, Vec3 from, Vec3 way, float radius) {
    const float length = glm::length(way);
    const PlacedShape middle = PlacedShape::Sphere(from, 0), standing = wall.Placed();
    if (Overlap(middle, standing)) return {wall, 0, -Normalised(way)};
    // Sweeps one radius further than the way, so that a wall is found as soon as the front of the
    // shape reaches it. Without movement there is no direction to sweep in.
    const std::optional<ShapeHit> hit = length > 0 ? Sweep(middle, way / length, length + radius, standing) : std::nullopt;
    if (!hit) return {wall};
    // With a way of 2, a radius of 0.5 and a hit at 1.5, the share is (1.5 - 0.5) / 2 = 0.5. A hit
    // nearer than the radius gives 0.
    return {wall, Clamp01((hit->distance - radius) / length), hit->normal};
}

// Needs a way that isn't zero, because it divides by its length. A body that the sweep doesn't
// report counts as met at the start.
ProjectileContact MeetBody(Collider& body, const PlacedShape& start, Vec3 way) {
    const float length = glm::length(way);
    const std::optional<ShapeHit> hit = Sweep(start, way / length, length, body.Placed());
    return {body, hit ? hit->distance / length : 0};
}

}  // namespace

void FindProjectileContacts(const PlacedShape& shape, Vec3 way, LayerMask bodies, std::vector<ProjectileContact>& contacts) {
    const HitLayers& layers = The<HitLayers>();
    const Vec3 from = shape.centre - way;
    const bool sweeps = !shape.isBox && shape.half == Vec3(0) && !Equal(way, Vec3(0));

    Scratch<Collider*> found;
    Physics::OverlapAll(sweeps ? PlacedShape::Capsule(from, shape.centre, shape.radius) : shape, *found, bodies | layers.walls);
    for (Collider* collider : found) {
        if (layers.IsWall(*collider)) {
            contacts.push_back(MeetWall(*collider, from, way, shape.radius));
        } else {
            contacts.push_back(sweeps ? MeetBody(*collider, PlacedShape::Sphere(from, shape.radius), way) : ProjectileContact{collider});
        }
    }
    // The id decides between equal shares, so that their order doesn't depend on the query.
    std::ranges::sort(contacts, {}, [](const ProjectileContact& contact) { return std::pair(contact.share, contact.collider.Id()); });
}

float DistanceToWall(const Ray& ray, float length) {
    const std::optional<RayHit> hit = Physics::Cast(ray, length, The<HitLayers>().walls);
    return hit ? hit->distance : length;
}

}  // namespace tallivar
