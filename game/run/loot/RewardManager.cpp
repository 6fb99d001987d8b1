/*
 * Rolls a count for each drop table entry and builds the reward records in the order of the
 * entries, while rules change a record in place through the pointer that the event carries.
 */
#include "game/run/loot/RewardManager.h"

#include "game/battle/rules/events/AffixEvents.h"
#include "game/common/RandomValues.h"

namespace tallivar {

void RewardManager::OnCreateItem(RewardData& reward) {
    RaiseAffixEvent(AffixesEffectTriggerType::OnCreateItem, [&](AffixesEffectEventContext& event) { event.rewardData = &reward; });
}

void RewardManager::OnCreateItem(std::span<RewardData> rewards) {
    for (RewardData& reward : rewards) OnCreateItem(reward);
}

int RewardManager::DrawCount(const RewardDataVO::RewardInfo& info) {
    if (!info.num) return info.intNum;
    // A range in `num` takes precedence over the fixed count. If its upper end isn't above its
    // lower end, as with x = 3 and y = 3, the result is x without a random draw.
    return info.num->y <= info.num->x ? info.num->x : Range(info.num->x, info.num->y);
}

std::vector<RewardData> RewardManager::RewardInfoListToRewardData(std::span<const RewardDataVO::RewardInfo> infos) {
    std::vector<RewardData> rewards;
    for (const RewardDataVO::RewardInfo& info : infos) rewards.emplace_back(info.infoType, info.id, DrawCount(info));
    return rewards;
}

}  // namespace tallivar
