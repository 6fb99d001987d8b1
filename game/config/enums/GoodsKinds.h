#pragma once

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// The kinds of goods that a price or a reward names, together with an id and an amount.
enum class StuffType { Token, Hero, Enhance, Fodder, HeroSkill, BattlePass, GiftPackage };
ENUM_NAMES(StuffType, Token, Hero, Enhance, Fodder, HeroSkill, BattlePass, GiftPackage);

// Whether an offer is paid with goods or through the device's store.
enum class PurchaseType { InGameStuff, Money };
ENUM_NAMES(PurchaseType, InGameStuff, Money);

// How rare an offer is. The quality of a module is a plain number and counts from 1.
enum class QualityType { ordinary, excellent, rare, unprecedented };
ENUM_NAMES(QualityType, ordinary, excellent, rare, unprecedented);

}  // namespace tallivar
