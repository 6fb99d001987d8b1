#pragma once

#include <memory>
#include <vector>

#include "engine/core/fields/Asset.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/render/Sprite.h"
#include "game/meta/achievements/AchievementEvents.h"

namespace tallivar {

ENUM_NAMES(AchievementEventType, KillEnemy, CompleteAchievement, AddFodder, CostFodder, AgentUnlocked, ClearLevel, EnhanceUnlocked, AddBuff,
           AddExp, AddAttribute, AgentSkillUnlocked, Died, AddDrink, CostToken);

class Sprite;
template <class T>
class Fields;

// A condition on the parameters of an event. Its kinds are registered in Goal.cpp.
class AchievementCondition {
public:
    virtual ~AchievementCondition() = default;
    virtual bool IsSatisfied(const AchievementContext& context) const = 0;
};

enum class CombineMode { All, Any };
ENUM_NAMES(CombineMode, All, Any);

enum class AchievementClaimState { InProgress = 1, CompletedUnclaimed, Claimed };

// The player's progress towards one goal.
struct AchievementProgress {
    static void Describe(Fields<AchievementProgress>& f);

    AchievementClaimState State() const;

    int id = 0;
    int Progress = 0;
    bool completed = false, claimed = false;
};

// A number of events of one type that the player has to reach. The base of achievements and battle pass quests.
struct Goal {
    static void Describe(Fields<Goal>& f);

    // Whether an event meets the goal's conditions. The event's type isn't checked. Null conditions are ignored.
    bool Match(const AchievementContext& context) const;
    // Returns the progress after one more event. Each event counts at least 1.
    static int Advanced(int progress, const AchievementContext& context);

    int id = 0;  // also the id of its row in the table of the achievements or quests
    AssetRef<Sprite> icon;
    int targetValue = 1;
    AchievementEventType triggerEventType{};
    CombineMode combineMode = CombineMode::Any;
    std::vector<std::unique_ptr<AchievementCondition>> conditions;
};

}  // namespace tallivar
