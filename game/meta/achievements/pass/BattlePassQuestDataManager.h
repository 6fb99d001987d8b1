#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/Framework/boot/AssetSingleton.h"
#include "game/meta/achievements/Goal.h"

namespace tallivar {

struct BattlePassQuestVO;

// A quest of the battle pass: its goal, and its row in the table "BattlePassQuest". Without a row it has no description and no reward.
struct BattlePassQuestRuntimeDefinition : Goal {
    const BattlePassQuestVO* Config() const;
    bool HasConfigRow() const { return Config() != nullptr; }

    // The ids of the quest's texts
    std::string Title() const;
    std::string_view CompleteDesc() const;

    int RewardNumFromCfg() const;
    bool IsHighDifficultyFromCfg() const;
};

// The list of all quests. To add one, add an entry to this class's file in content/settings and a row to the table "BattlePassQuest".
class BattlePassQuestDataManager : public AssetSingleton<BattlePassQuestDataManager> {
public:
    static void Describe(Fields<BattlePassQuestDataManager>& f);

    std::vector<BattlePassQuestRuntimeDefinition> BattlePassQuestDatas;
};

}  // namespace tallivar
