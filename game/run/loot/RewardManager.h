#pragma once

#include <span>
#include <vector>

#include "game/config/rows/battle/DrawTables.h"
#include "game/run/loot/RewardData.h"

namespace tallivar {

// Converts the drop table's entries into reward records, and raises a rule event for each record, so that rules can change the reward.
class RewardManager {
public:
    // Raise the rule event OnCreateItem for one reward record, or for each of several, so that rules can change it
    static void OnCreateItem(RewardData& reward);
    static void OnCreateItem(std::span<RewardData> rewards);

    // Returns the number of rewards for an entry of the drop table: its fixed count, or a random count from its range.
    static int DrawCount(const RewardDataVO::RewardInfo& info);
    static std::vector<RewardData> RewardInfoListToRewardData(std::span<const RewardDataVO::RewardInfo> infos);
};

}  // namespace tallivar
