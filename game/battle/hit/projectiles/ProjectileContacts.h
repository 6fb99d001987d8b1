#pragma once

#include <optional>
#include <vector>

#include "engine/assets/Layers.h"
#include "engine/core/Ref.h"
#include "engine/physics/Shape.h"

namespace tallivar {

class Collider;

// Something that a projectile has met in one step.
struct ProjectileContact {
    Ref<Collider> collider;
    float share = 1;                 // of the step's way, at which they met
    std::optional<Vec3> wallNormal;  // of a wall that it flies into; none for bodies, and for walls that it only grazes
};

// The walls, and the hurt bodies on those layers, that a shape has met on the way by which it came to its place, the nearest first. A
// sphere finds all along that way, at any speed, including what it started in; other shapes only what they overlap now.
void FindProjectileContacts(const PlacedShape& shape, Vec3 way, LayerMask bodies, std::vector<ProjectileContact>& contacts);

// How far a ray goes before it meets a wall, up to `length`.
float DistanceToWall(const Ray& ray, float length);

}  // namespace tallivar
