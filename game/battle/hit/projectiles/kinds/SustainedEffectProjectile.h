#pragma once

#include "game/battle/hit/projectiles/ProjectileBase.h"

namespace tallivar {

// Stays at its position and hits the targets within it at the damage interval, like a burning area.
class SustainedEffectProjectile final : public ProjectileBase {
public:
    // Sets the radius if the shape is a sphere, or all sides if it is a box.
    void SetEffectRadius(float radius);
};

}  // namespace tallivar
