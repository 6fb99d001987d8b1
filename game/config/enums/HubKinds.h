#pragma once

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// The kind of an achievement. The condition of a hidden one isn't shown to the player.
enum class AchievementType { Normal = 1, Hide };
ENUM_NAMES(AchievementType, Normal, Hide);

// The pages in the list of achievements.
enum class AchievementTag { Exploration, Challenge, Hero, Moudle };
ENUM_NAMES(AchievementTag, Exploration, Challenge, Hero, Moudle);

// The subject of a handbook entry: an agent, which is a playable hero, or an enhancement.
enum class HandbookType { Agent = 1, Enhance };
ENUM_NAMES(HandbookType, Agent, Enhance);

// Places on the square that are unlocked one after the other.
enum class GeneralFunctionUnlockType { Gambling, BattlePass, Drink, Handbook };
ENUM_NAMES(GeneralFunctionUnlockType, Gambling, BattlePass, Drink, Handbook);

}  // namespace tallivar
