#pragma once

#include "game/battle/hit/projectiles/ProjectileBase.h"

namespace tallivar {

// Stands where it is put, and hits those inside it by its damage interval: a pool of fire.
class SustainedEffectProjectile final : public ProjectileBase {
public:
    // The radius of its sphere, or each side of its box.
    void SetEffectRadius(float radius);
};

}  // namespace tallivar
