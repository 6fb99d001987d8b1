#pragma once

#include <optional>
#include <vector>

#include "engine/assets/Layers.h"
#include "engine/core/Ref.h"
#include "engine/physics/Shape.h"

namespace tallivar {

class Collider;

// Something that a projectile has touched during a step.
struct ProjectileContact {
    Ref<Collider> collider;
    float share = 1;                 // where on the step's way the contact is: 0 is the start, 1 the end
    std::optional<Vec3> wallNormal;  // only for walls that the projectile hits, not for bodies or walls that it just grazes
};

// Finds all walls, and all hurt bodies on the given layers, that a shape touches on its way to its current position. The nearest is first.
// A sphere finds all objects along the way at any speed, including those where it starts. Other shapes only find what they overlap now.
void FindProjectileContacts(const PlacedShape& shape, Vec3 way, LayerMask bodies, std::vector<ProjectileContact>& contacts);

// Returns the distance to the first wall along a ray, or `length` if there is none.
float DistanceToWall(const Ray& ray, float length);

}  // namespace tallivar
