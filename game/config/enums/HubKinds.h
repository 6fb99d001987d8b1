#pragma once

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// A hidden achievement keeps its condition to itself.
enum class AchievementType { Normal = 1, Hide };
ENUM_NAMES(AchievementType, Normal, Hide);

// The pages of the list of achievements.
enum class AchievementTag { Exploration, Challenge, Hero, Moudle };
ENUM_NAMES(AchievementTag, Exploration, Challenge, Hero, Moudle);

// What an entry of the handbook is about.
enum class HandbookType { Agent = 1, Enhance };
ENUM_NAMES(HandbookType, Agent, Enhance);

// The places on the square that open one after the other.
enum class GeneralFunctionUnlockType { Gambling, BattlePass, Drink, Handbook };
ENUM_NAMES(GeneralFunctionUnlockType, Gambling, BattlePass, Drink, Handbook);

}  // namespace tallivar
