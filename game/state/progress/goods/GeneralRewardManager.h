#pragma once

#include <functional>
#include <span>

#include "game/state/progress/goods/IStuffData.h"

namespace tallivar {

// Takes goods from the player and gives them, each to the module that owns its kind. Lists are parallel, as tables have them.
class GeneralRewardManager {
public:
    // Paying, all or nothing. What is no price (see Price.h) is logged and not paid
    static bool Cost(StuffType type, int id, int num);
    static bool Cost(std::span<const StuffType> types, std::span<const int> ids, std::span<const int> nums);

    // Granting. A package is opened, with all packages in it. The last form always shows the reward window
    static void AddReward(StuffType type, int id, int num);
    static void AddReward(std::span<const StuffType> types, std::span<const int> ids, std::span<const int> nums, bool showReward,
                          std::function<void()> onShowClose = nullptr);
    static void AddReward(const StuffList& rewards);
    // Gives back a hero, a skill or an enhancement that was earned and is missing, without a word. False if it wasn't missing.
    static bool RepairUnlockRewardSilently(StuffType type, int id);

    // For show. In a list, a package stands as what it holds
    static std::shared_ptr<IStuffData> ConvertToStuffData(StuffType type, int id, int num);
    static StuffList ConvertToStuffDataListRecycle(std::span<const StuffType> types, std::span<const int> ids, std::span<const int> nums);
};

}  // namespace tallivar
