#pragma once

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// The kinds of numbers that float above characters after hits and heals.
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
    moduleDamage,  // of what modules leave on the stage: many small hits
    moduleDamageCrit,
};
ENUM_NAMES(NumType, none, damage, damageCrit, beDamage, beDamageCrit, otherDamage, otherDamageCrit, extraHPDamage, extraHPBeDamaged,
           poisonDamage, poisonDamageCrit, burnDamage, burnDamageCrit, addHP, dodge, moduleDamage, moduleDamageCrit);

// Returns the critical variant of a kind, or the kind itself if there is none.
constexpr NumType CritOf(NumType type) {
    switch (type) {
        case NumType::damage: return NumType::damageCrit;
        case NumType::beDamage: return NumType::beDamageCrit;
        case NumType::otherDamage: return NumType::otherDamageCrit;
        case NumType::poisonDamage: return NumType::poisonDamageCrit;
        case NumType::burnDamage: return NumType::burnDamageCrit;
        case NumType::moduleDamage: return NumType::moduleDamageCrit;
        default: return type;
    }
}

}  // namespace tallivar
