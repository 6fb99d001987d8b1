#pragma once

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// Attributes of a character that aren't in the attribute table.
enum class ExtraAttrType {
    DodgeMaxCharges,
    DodgeChargeSpeed,
    DodgeDistance,
    AdsorbDistance,
    EXPAddRate,
    EffectHitRate,
    GainBuffAttributeModifyRate,
    GainHPRecoverRate,
    GainCreateItemRate,
    GainDodgeRate,
    EnemySpawnRate,
    StrengthLevelUpGrowRate,
    AgilityLevelUpGrow,
    IntelligenceLevelUpGrow,
    PhysicsAttackGrow,
    EnergyAttackGrow,
    GainCoinRate,
    ReviveCount,
    EnhanceSlotCount,
    BounceRefreshTime
};
ENUM_NAMES(ExtraAttrType, DodgeMaxCharges, DodgeChargeSpeed, DodgeDistance, AdsorbDistance, EXPAddRate, EffectHitRate,
           GainBuffAttributeModifyRate, GainHPRecoverRate, GainCreateItemRate, GainDodgeRate, EnemySpawnRate, StrengthLevelUpGrowRate,
           AgilityLevelUpGrow, IntelligenceLevelUpGrow, PhysicsAttackGrow, EnergyAttackGrow, GainCoinRate, ReviveCount, EnhanceSlotCount,
           BounceRefreshTime);
inline constexpr int extraAttrTypeCount = static_cast<int>(ExtraAttrType::BounceRefreshTime) + 1;

// How a change affects an attribute: by a flat amount, or by a rate. A rate of 0.5 means 50 % more.
enum class ModifierType { Add, Rate };
ENUM_NAMES(ModifierType, Add, Rate);

}  // namespace tallivar
