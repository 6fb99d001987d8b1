#pragma once

#include <span>

#include "game/Framework/events/EventKey.h"

namespace tallivar {

class CharacterTotalController;
enum class ProjectileTag;

enum class AchievementEventType {
    KillEnemy,
    CompleteAchievement,
    AddFodder,
    CostFodder,
    AgentUnlocked,
    ClearLevel,
    EnhanceUnlocked,
    AddBuff,
    AddExp,
    AddAttribute,
    AgentSkillUnlocked,
    Died,
    AddDrink,
    CostToken
};

// An event that may count towards an achievement. The meaning of the parameters depends on the type.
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
