#pragma once

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// What kind of buff it is, as a set of flags. `Control` and `EnemyDebuff` can be blocked; the battle view filters by the others.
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
