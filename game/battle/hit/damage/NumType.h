#pragma once

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// What a floating number stands for.
enum class NumType {
    none,
    damage,
    damageCrit,
    beDamage,
    beDamageCrit,
    otherDamage,
    otherDamageCrit,
    extraHPDamage,
    extraHPBeDamaged,
    poisonDamage,
    poisonDamageCrit,
    burnDamage,
    burnDamageCrit,
    addHP,
    dodge,
};
ENUM_NAMES(NumType, none, damage, damageCrit, beDamage, beDamageCrit, otherDamage, otherDamageCrit, extraHPDamage, extraHPBeDamaged,
           poisonDamage, poisonDamageCrit, burnDamage, burnDamageCrit, addHP, dodge);

// The critical kind that goes with a plain one; the same where there is none.
constexpr NumType CritOf(NumType type) {
    switch (type) {
        case NumType::damage: return NumType::damageCrit;
        case NumType::beDamage: return NumType::beDamageCrit;
        case NumType::otherDamage: return NumType::otherDamageCrit;
        case NumType::poisonDamage: return NumType::poisonDamageCrit;
        case NumType::burnDamage: return NumType::burnDamageCrit;
        default: return type;
    }
}

}  // namespace tallivar
