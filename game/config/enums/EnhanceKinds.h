#pragma once

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// The series that a module belongs to: fire is Anger, electric is Joy, ice is Fear, and repel is Street. Dishes and props are extras.
enum class EnhanceSeriesType { extra = -1, fire, electric, ice, repel };
ENUM_NAMES(EnhanceSeriesType, extra, fire, electric, ice, repel);

// Whether an enhancement takes one of the hero's limited places for modules. An extra doesn't.
enum class EnhanceSlotType { extra, module };
ENUM_NAMES(EnhanceSlotType, extra, module);

// Properties of an enhancement that rules and cards can check.
enum class EnhanceTag {
    Module_Fire_100,
    Module_Dark_200,
    Module_Lightning_300,
    Module_City_400,
    Module_Follower_600,
    Attack_Melee,
    Attack_Bullet,
    Attack_Physical,
    Attack_Energy,
    Attack_Chaos,
    Extra_Food,
    Extra_Food_1200,
    Extra_Food_1300,
    Extra_Food_1400,
    Extra_Candy,
    Module_Equip_2000,
    ExtraModule,
    Module_Common
};
ENUM_NAMES(EnhanceTag, Module_Fire_100, Module_Dark_200, Module_Lightning_300, Module_City_400, Module_Follower_600, Attack_Melee,
           Attack_Bullet, Attack_Physical, Attack_Energy, Attack_Chaos, Extra_Food, Extra_Food_1200, Extra_Food_1300, Extra_Food_1400,
           Extra_Candy, Module_Equip_2000, ExtraModule, Module_Common);

}  // namespace tallivar
