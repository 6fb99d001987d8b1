#pragma once

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// The kinds of goods that prices and rewards consist of. Each price or reward also names an id and an amount.
enum class StuffType { Token, Hero, Enhance, Fodder, HeroSkill, BattlePass, GiftPackage };
ENUM_NAMES(StuffType, Token, Hero, Enhance, Fodder, HeroSkill, BattlePass, GiftPackage);

// Whether an offer outside of runs is paid for with goods or through the device's store.
enum class PurchaseType { InGameStuff, Money };
ENUM_NAMES(PurchaseType, InGameStuff, Money);

// The rarity of an offer outside of runs. The quality of an enhancement in a run is a plain number instead, from 1.
enum class QualityType { ordinary, excellent, rare, unprecedented };
ENUM_NAMES(QualityType, ordinary, excellent, rare, unprecedented);

}  // namespace tallivar
