#pragma once

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// Flags for the kind of a buff. Characters can block buffs with `Control` or `EnemyDebuff`. The battle view filters buffs by the other
// tags.
enum class BuffTag {
    None = 0,
    Control = 1,
    DamageOverTime = 2,
    HealOverTime = 4,
    Shield = 8,
    AttributeModifier = 16,
    SpecialState = 32,
    EnemyDebuff = 64,
    ShopEnergy = 128
};
ENUM_NAMES(BuffTag, None, Control, DamageOverTime, HealOverTime, Shield, AttributeModifier, SpecialState, EnemyDebuff, ShopEnergy);

constexpr BuffTag operator|(BuffTag a, BuffTag b) { return static_cast<BuffTag>(static_cast<int>(a) | static_cast<int>(b)); }
constexpr BuffTag operator&(BuffTag a, BuffTag b) { return static_cast<BuffTag>(static_cast<int>(a) & static_cast<int>(b)); }
constexpr BuffTag operator~(BuffTag tags) { return static_cast<BuffTag>(~static_cast<int>(tags)); }

}  // namespace tallivar
