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

// A test of an event's parameters. The kinds are listed in Goal.cpp.
class AchievementCondition {
public:
    virtual ~AchievementCondition() = default;
    virtual bool IsSatisfied(const AchievementContext& context) const = 0;
};

enum class CombineMode { All, Any };
ENUM_NAMES(CombineMode, All, Any);

enum class AchievementClaimState { InProgress = 1, CompletedUnclaimed, Claimed };

// How far the player has come towards one goal.
struct AchievementProgress {
    static void Describe(Fields<AchievementProgress>& f);

    AchievementClaimState State() const;

    int id = 0;
    int Progress = 0;
    bool completed = false, claimed = false;
};

// Something to be reached by counting events of one type: the base of achievements and errands.
struct Goal {
    static void Describe(Fields<Goal>& f);

    // Tests the conditions only, not the event's type. Null conditions are skipped.
    bool Match(const AchievementContext& context) const;
    // The progress after one more event, which counts at least 1.
    static int Advanced(int progress, const AchievementContext& context);

    int id = 0;  // also the key of its row
    AssetRef<Sprite> icon;
    int targetValue = 1;
    AchievementEventType triggerEventType{};
    CombineMode combineMode = CombineMode::Any;
    std::vector<std::unique_ptr<AchievementCondition>> conditions;
};

}  // namespace tallivar
