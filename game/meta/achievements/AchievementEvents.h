#pragma once

#include <span>

#include "game/Framework/events/EventKey.h"

namespace tallivar {

class CharacterTotalController;
enum class ProjectileTag;

// What can count towards achievements and errands. The brackets list what the parameters 0, 1 and 2 of a condition are.
enum class AchievementEventType {
    KillEnemy,            // (the creature, as in auttribute.csv)
    CompleteAchievement,  // (the achievement)
    AddFodder,            // so many were earned (the row of Fodder.csv)
    CostFodder,           // so many were used (the row of Fodder.csv)
    AgentUnlocked,        // (the hero, a special attack)
    ClearLevel,           // a run is won (the difficulty, the hero as in auttribute.csv, the special attack)
    EnhanceUnlocked,      // (the module or prop)
    AddBuff,              // the hero gets a buff (the buff, its layers)
    AddExp,               // so much experience
    AddAttribute,         // one of the hero's main attributes changes (the attribute; as a float, its new value)
    AgentSkillUnlocked,   // (the hero, the special attack)
    Died,                 // the hero falls (the hero, as in auttribute.csv)
    AddDrink,             // (the drink)
    CostToken             // so many tokens were spent at the stall
};

// An event that may count towards an achievement.
struct AchievementContext {
    AchievementEventType eventType{};
    int amount = 0;
    bool inBattle = false;
    int intParam = 0, intParam1 = 0, intParam2 = 0;
    float floatParam = 0;
    std::span<const ProjectileTag> damageTags;  // the tags of a killing blow; only valid while the event is posted
};

// Events on the global event centre, for progress, a completion and a claim. The last two pass the achievement's id
inline constexpr EventKey<AchievementContext> ACHIEVEMENT_UPDATE_PROGRESS{"Achievement.UpdateAchievementProgress"};
inline constexpr EventKey<int> ACHIEVEMENT_COMPLETED{"Achievement.OnCompleted"};
inline constexpr EventKey<int> ACHIEVEMENT_CLAIMED{"Achievement.OnClaimed"};

// Counts an enemy of the run as killed. The tags are those of the killing blow, if there was one.
void ReportKill(const CharacterTotalController& enemy, std::span<const ProjectileTag> damageTags = {});

}  // namespace tallivar
