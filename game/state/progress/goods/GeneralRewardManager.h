#pragma once

#include <functional>
#include <span>

#include "game/state/progress/goods/IStuffData.h"

namespace tallivar {

// Takes goods from the player and grants them, each through the module that owns its type. Lists are parallel, as in the tables.
class GeneralRewardManager {
public:
    // Take goods as payment: all of them, or none if the player hasn't enough. An invalid price (see Price.h) is logged and not paid
    static bool Cost(StuffType type, int id, int num);
    static bool Cost(std::span<const StuffType> types, std::span<const int> ids, std::span<const int> nums);

    // Give the player goods. A gift package is opened, and so are all packages inside it. The first overload never shows the reward window,
    // the second one if `showReward` is set, the last one always
    static void AddReward(StuffType type, int id, int num);
    static void AddReward(std::span<const StuffType> types, std::span<const int> ids, std::span<const int> nums, bool showReward,
                          std::function<void()> onShowClose = nullptr);
    static void AddReward(const StuffList& rewards);
    // Gives the player a hero, a skill or an enhancement that was earned but is missing, without showing this. Returns false if nothing was
    // missing.
    static bool RepairUnlockRewardSilently(StuffType type, int id);

    // Create entries for showing goods. In a list, a gift package is replaced by its contents
    static std::shared_ptr<IStuffData> ConvertToStuffData(StuffType type, int id, int num);
    static StuffList ConvertToStuffDataListRecycle(std::span<const StuffType> types, std::span<const int> ids, std::span<const int> nums);
};

}  // namespace tallivar
