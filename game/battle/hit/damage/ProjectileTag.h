#pragma once

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// What kind of damage a hit is. Rules and the run's amplification go by these.
enum class ProjectileTag {
    Lighting,
    Fire,
    Melee125,
    Ordinary,
    Physical,
    Energy,
    Burn,
    IgnoreDefense,
    Projectile,
    DirectDamage,
    Melee,
    Bullet,
    Whisky21001,
    Fear301035,
    CatchCan2035,
    IgnoreDodge,
    WallBounce,
};
ENUM_NAMES(ProjectileTag, Lighting, Fire, Melee125, Ordinary, Physical, Energy, Burn, IgnoreDefense, Projectile, DirectDamage, Melee,
           Bullet, Whisky21001, Fear301035, CatchCan2035, IgnoreDodge, WallBounce);

}  // namespace tallivar
