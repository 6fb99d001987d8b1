#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/Framework/boot/AssetSingleton.h"
#include "game/meta/achievements/Goal.h"

namespace tallivar {

struct BattlePassQuestVO;

// One errand: its goal, and its row of the table "BattlePassQuest". Without a row it has no description and pays nothing.
struct BattlePassQuestRuntimeDefinition : Goal {
    const BattlePassQuestVO* Config() const;
    bool HasConfigRow() const { return Config() != nullptr; }

    // Text ids
    std::string Title() const;
    std::string_view CompleteDesc() const;

    int RewardNumFromCfg() const;
    bool IsHighDifficultyFromCfg() const;
};

// All errands. A new one is a line in this file of content/settings and a row in the table.
class BattlePassQuestDataManager : public AssetSingleton<BattlePassQuestDataManager> {
public:
    static void Describe(Fields<BattlePassQuestDataManager>& f);

    std::vector<BattlePassQuestRuntimeDefinition> BattlePassQuestDatas;
};

}  // namespace tallivar
