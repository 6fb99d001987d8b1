#pragma once

#include "game/battle/hit/projectiles/ProjectileBase.h"

namespace tallivar {

// Stays at its position and hits the targets within it at the damage interval, like a burning area.
class SustainedEffectProjectile final : public ProjectileBase {
public:
    // Sets the size of the burning area: the radius of a sphere, or all sides of a box.
    void SetEffectRadius(float radius);
};

}  // namespace tallivar
