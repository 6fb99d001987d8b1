#pragma once

#include <functional>
#include <span>

#include "game/Framework/boot/Singleton.h"
#include "game/state/progress/goods/IStuffData.h"

namespace tallivar {

// Sells the offers outside a run, for currencies and countable items such as tickets. Throws std::out_of_range for an invalid price (see
// Price.h).
class ShopManager : public Singleton<ShopManager> {
public:
    // Buys an offer: pays, delivers the goods and shows them, all before this returns. If the player can't pay or there is no such offer,
    // nothing changes.
    void RequestPurchaseCommodity(int commodityId, const std::function<void()>& onSuccess, const std::function<void()>& onFail);

    // Check and pay a price. It is paid as a whole or not at all
    bool CanCost(StuffType type, int id, int num) const;
    bool CanCost(std::span<const StuffType> types, std::span<const int> ids, std::span<const int> nums) const;
    bool Cost(StuffType type, int id, int num);
    bool Cost(std::span<const StuffType> types, std::span<const int> ids, std::span<const int> nums);

    // Give the player goods of any type. Lists are shown in the reward window
    void Get(StuffType type, int id, int num);
    void Get(std::span<const StuffType> types, std::span<const int> ids, std::span<const int> nums);

    // Creates an entry for showing goods. For currencies and countable items, it contains the number that the player owns now; for heroes,
    // skills and enhancements, 1.
    std::shared_ptr<IStuffData> GetStuffData(StuffType type, int stuffID) const;
};

}  // namespace tallivar
