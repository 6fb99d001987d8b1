#pragma once

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// Kinds of damage. Rules and the run's damage bonuses check these tags.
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
