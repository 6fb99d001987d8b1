#pragma once

#include <functional>
#include <span>

#include "game/Framework/boot/Singleton.h"
#include "game/state/progress/goods/IStuffData.h"

namespace tallivar {

// Sells the offers outside a run, for tokens and fodder. Throws std::out_of_range for an invalid price (see Price.h).
class ShopManager : public Singleton<ShopManager> {
public:
    // Pays, delivers and shows the goods, all within the call. If the price isn't covered or there is no such offer, nothing changes.
    void RequestPurchaseCommodity(int commodityId, const std::function<void()>& onSuccess, const std::function<void()>& onFail);

    // Paying, all or nothing
    bool CanCost(StuffType type, int id, int num) const;
    bool CanCost(std::span<const StuffType> types, std::span<const int> ids, std::span<const int> nums) const;
    bool Cost(StuffType type, int id, int num);
    bool Cost(std::span<const StuffType> types, std::span<const int> ids, std::span<const int> nums);

    // Granting. Lists can contain goods of any type, and are shown in the reward window
    void Get(StuffType type, int id, int num);
    void Get(std::span<const StuffType> types, std::span<const int> ids, std::span<const int> nums);

    // For display: tokens and fodder with the amount owned now, and heroes, skills and enhancements with 1.
    std::shared_ptr<IStuffData> GetStuffData(StuffType type, int stuffID) const;
};

}  // namespace tallivar
