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

// Whether a step of progress is saved at once, or with the next wave.
enum class SavePolicy { Immediate, BatchByWave };
ENUM_NAMES(SavePolicy, Immediate, BatchByWave);

// One achievement: its goal, and its row of the table "achievement". Without a row the texts and lists are empty.
struct AchievementDefinition : Goal {
    static void Describe(Fields<AchievementDefinition>& f);

    const AchievementVO* Config() const;
    bool HasConfigRow() const { return Config() != nullptr; }
    bool IsHiddenFromCfg() const;

    // Text ids
    std::string Title() const;
    std::string_view CompleteDesc() const;
    std::string_view LockDesc() const;
    std::string_view UnlockDesc() const;

    // `EnumText` gives a tag's name.
    std::span<const AchievementTag> TagFromCfg() const;

    // The preview is the first reward with an amount, or else the first
    std::vector<Stuff> GetRewardsFromCfg() const;
    std::optional<Stuff> TryGetPreviewReward() const;

    // For the social platform. Only a target above 1 has a stat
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

// All achievements. A new one is a line in this file of content/settings and a row in the table.
class AchievementDefinitionDataManager : public AssetSingleton<AchievementDefinitionDataManager> {
public:
    static void Describe(Fields<AchievementDefinitionDataManager>& f);

    std::vector<AchievementDefinition> achievementDefinitionDatas;
    // The game goes by each definition's own policies, not by these.
    std::map<AchievementEventType, SavePolicyData> SavePolicyDic;
};

}  // namespace tallivar
