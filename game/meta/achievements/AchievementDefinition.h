#pragma once

#include <map>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/fields/EnumNames.h"
#include "game/Framework/boot/AssetSingleton.h"
#include "game/config/enums/HubKinds.h"
#include "game/meta/achievements/AchievementEvents.h"
#include "game/meta/achievements/Goal.h"
#include "game/state/progress/goods/Price.h"

namespace tallivar {

struct AchievementVO;

// Whether an achievement's progress is saved at once or after the current wave.
enum class SavePolicy { Immediate, BatchByWave };
ENUM_NAMES(SavePolicy, Immediate, BatchByWave);

// An achievement: its goal, and its row in the table "achievement". Without a row, its title is a placeholder, and its other texts and its
// lists are empty.
struct AchievementDefinition : Goal {
    static void Describe(Fields<AchievementDefinition>& f);

    const AchievementVO* Config() const;
    bool HasConfigRow() const { return Config() != nullptr; }
    bool IsHiddenFromCfg() const;

    // The ids of the achievement's texts
    std::string Title() const;
    std::string_view CompleteDesc() const;
    std::string_view LockDesc() const;
    std::string_view UnlockDesc() const;

    // The achievement's tags, from its row in the table. `EnumText` returns a tag's name.
    std::span<const AchievementTag> TagFromCfg() const;

    // Rewards. The preview is the first reward with an amount, or else the first one
    std::vector<Stuff> GetRewardsFromCfg() const;
    std::optional<Stuff> TryGetPreviewReward() const;

    // The achievement on the social platform. `ShowOnSteamFromCfg` returns whether it exists there. If it does, its progress is reported
    // too, but only if its target is above 1
    bool ShowOnSteamFromCfg() const;
    bool ShouldSyncSteamStat() const { return ShowOnSteamFromCfg() && targetValue > 1; }
    std::string SteamAchievementIdFromCfg() const;
    std::string SteamStatIdFromCfg() const;
    int SteamStatMaxFromCfg() const { return targetValue < 0 ? 0 : targetValue; }

    SavePolicy savePolicyInBattle = SavePolicy::BatchByWave, savePolicyOutOfBattle = SavePolicy::Immediate;
};

struct SavePolicyData {
    static void Describe(Fields<SavePolicyData>& f);

    SavePolicy inBattle{}, outOfBattle{};
};

// The list of all achievements. To add one, add an entry to this class's file in content/settings and a row to the table "achievement".
class AchievementDefinitionDataManager : public AssetSingleton<AchievementDefinitionDataManager> {
public:
    static void Describe(Fields<AchievementDefinitionDataManager>& f);

    std::vector<AchievementDefinition> achievementDefinitionDatas;
    // Not used: the policies of each definition apply instead.
    std::map<AchievementEventType, SavePolicyData> SavePolicyDic;
};

}  // namespace tallivar
