#pragma once

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// A character's attributes in a fight.
enum class CharacterStatusType {
    maxHP,
    maxHPGrow,
    attackValue,
    attackValueGrow,
    hitValue,
    baseHit,
    defenseValue,
    baseRecovery,
    recoveryValue,
    critRate,
    critAddition,
    speedValue,
    speedAddValue,
    attackSpeed,
    attackSpeedAddition,
    dodgeRate,
    luckValue,
    HPRecoverValue,
    strength,
    agility,
    intellect,
    haste,
    specialAttackValue,
    scale,
    bounce,
    through,
    split,
    trace,
    bulletDamageUp,
    sputtering,
    bulletSpeedUp
};
ENUM_NAMES(CharacterStatusType, maxHP, maxHPGrow, attackValue, attackValueGrow, hitValue, baseHit, defenseValue, baseRecovery,
           recoveryValue, critRate, critAddition, speedValue, speedAddValue, attackSpeed, attackSpeedAddition, dodgeRate, luckValue,
           HPRecoverValue, strength, agility, intellect, haste, specialAttackValue, scale, bounce, through, split, trace, bulletDamageUp,
           sputtering, bulletSpeedUp);

}  // namespace tallivar
