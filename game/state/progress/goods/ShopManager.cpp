/*
 * Sells offers from the commodity table and checks, pays and delivers goods for other callers. A
 * purchase looks up the offer, pays through Price, delivers through GeneralRewardManager and then
 * calls one callback. Prices pass through Checked first, so an invalid one throws before anything
 * is taken.
 */
#include "game/state/progress/goods/ShopManager.h"

#include <stdexcept>

#include "engine/core/Log.h"
#include "game/config/rows/hub/GoodsTables.h"
#include "game/state/progress/FodderManager.h"
#include "game/state/progress/TokenManager.h"
#include "game/state/progress/goods/GeneralRewardManager.h"
#include "game/state/progress/goods/Price.h"

namespace tallivar {
namespace {

[[noreturn]] void Refuse(std::string_view what) { throw std::out_of_range(Format("type: the shop doesn't deal in {0}", what)); }

// Stricter than GeneralRewardManager::Cost, which logs an invalid price and returns false.
Price Checked(Price price) {
    if (const std::optional<std::string> fault = price.Fault()) Refuse(*fault);
    return price;
}

}  // namespace

// An unknown offer counts as not paid and leads to onFail. If the offer's price is invalid, Cost
// throws and neither callback is called.
void ShopManager::RequestPurchaseCommodity(int commodityId, const std::function<void()>& onSuccess, const std::function<void()>& onFail) {
    Log::Info("未实现-请求服务器购买商品");  // requesting the purchase from a server isn't implemented: it is decided here
    const CommodityVO* offer = CommodityCfg::Instance().GetData(commodityId);
    const bool paid = offer && Cost(offer->costStuffTypeList, offer->costStuffIDList, offer->costStuffNumList);
    if (paid) Get(offer->stuffTypeList, offer->stuffIDList, offer->stuffNumList);
    // An empty callback is skipped. The call comes last, so onSuccess already finds the goods
    // delivered.
    if (const std::function<void()>& answer = paid ? onSuccess : onFail) answer();
}

bool ShopManager::CanCost(StuffType type, int id, int num) const { return Checked({type, id, num}).IsCovered(); }
bool ShopManager::Cost(StuffType type, int id, int num) { return Checked({type, id, num}).Pay(); }

bool ShopManager::CanCost(std::span<const StuffType> types, std::span<const int> ids, std::span<const int> nums) const {
    return Checked({types, ids, nums}).IsCovered();
}

bool ShopManager::Cost(std::span<const StuffType> types, std::span<const int> ids, std::span<const int> nums) {
    return Checked({types, ids, nums}).Pay();
}

// Accepts currencies and countable items only, and throws for other types. It opens no reward
// window.
void ShopManager::Get(StuffType type, int id, int num) {
    if (type != StuffType::Token && type != StuffType::Fodder) Refuse(NameOfMember(type));
    GeneralRewardManager::AddReward(type, id, num);
}

// Checks no types itself: whatever AddReward can grant is delivered, gift packages included.
void ShopManager::Get(std::span<const StuffType> types, std::span<const int> ids, std::span<const int> nums) {
    GeneralRewardManager::AddReward(types, ids, nums, true);
}

// The number is read once, so the entry doesn't follow later changes. Battle passes and gift
// packages throw, as they have no case here.
std::shared_ptr<IStuffData> ShopManager::GetStuffData(StuffType type, int stuffID) const {
    switch (type) {
        case StuffType::Token: return MakeStuffData(type, stuffID, TokenManager::Instance()->GetToken(TokenType{stuffID}));
        case StuffType::Fodder: return MakeStuffData(type, stuffID, FodderManager::Instance()->Owned(stuffID));
        case StuffType::Hero:
        case StuffType::HeroSkill:
        case StuffType::Enhance: return MakeStuffData(type, stuffID, 1);
        default: Refuse(NameOfMember(type));
    }
}

}  // namespace tallivar
