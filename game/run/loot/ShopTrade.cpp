// Buying, selling and replacing. Each operation checks all conditions first, and is then carried out completely.
#include <algorithm>

#include "engine/core/Log.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventName.h"
#include "game/battle/Needs.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceManager.h"
#include "game/battle/buffs/enhancements/EnhanceTemplateManager.h"
#include "game/battle/rules/events/AffixEvents.h"
#include "game/config/enums/MessageType.h"
#include "game/config/rows/battle/DrawTables.h"
#include "game/run/loot/HeroHoldings.h"
#include "game/run/loot/VSShopController.h"
#include "game/state/progress/draws/RandomPoolManager.h"

namespace tallivar {
namespace {

bool HeroOwns(const VSShopController::Enhancement& enhancement) {
    const EnhanceManager* owned = HeroEnhancements();
    // Compares instances, not templates: another instance of the same enhancement doesn't count as
    // owned.
    return enhancement && owned && std::ranges::count(owned->EnhanceList(), enhancement) > 0;
}

bool CanBeReplaced(const VSShopController::Enhancement& enhancement) {
    if (HeroOwns(enhancement)) return true;
    Log::Error("想要替换不存在的强化");  // the enhancement to replace isn't owned
    return false;
}

// The events carry plain pointers to the offer and the enhancement, so the caller keeps both alive
// during the call.
void RaisePurchaseEnd(const CommodityData& offer, BaseEnhanceTemplate* bought) {
    RaiseAffixEvent(AffixesEffectTriggerType::OnPurchaseCommodityEnd, [&](AffixesEffectEventContext& event) {
        event.purchaseCommodityData = &offer;
        event.newEnhance = event.currentTriggerEnhance = bought;
    });
    RaiseAffixEvent(AffixesEffectTriggerType::OnConsumeShopToken, [&](AffixesEffectEventContext& event) {
        event.purchaseCommodityData = &offer;
        event.consumeShopToken = offer.Price();
    });
}

}  // namespace

// ---- Buying

bool VSShopController::IsOnOffer(const Offer& offer) const { return offer && !offer->isPurchased && std::ranges::count(slots_, offer) > 0; }

// Can't refuse a purchase: callers must have checked the price and the offer before. The
// enhancement that it returns isn't among the hero's yet.
VSShopController::Enhancement VSShopController::PayFor(CommodityData& offer) {
    const int rowId = offer.randomPoolResult ? offer.randomPoolResult->id : RandomPoolManager::noDraw;
    // Set before the tokens change and rules run, so that IsOnOffer already rejects a second
    // purchase of this offer from within their handlers.
    offer.isPurchased = true;
    RandomPoolManager::Instance()->CommitReservedOfferToOwned(rowId);
    Spend(offer.Price());
    RaiseAffixEvent(AffixesEffectTriggerType::OnPurchaseCommodity,
                    [&](AffixesEffectEventContext& event) { event.purchaseCommodityData = &offer; });

    // The offer's commodity is the shared prototype, so the hero needs an instance of its own. The
    // row id goes with it, so that a later sale can return the copy.
    Enhancement bought = EnhanceTemplateManager::instance()->CreateEnhanceInstance(offer.commodity->enhanceTemplateID);
    bought->fromRandomStuffDataID = rowId;
    return bought;
}

bool VSShopController::Purchase(Offer offer) {
    if (!IsOnOffer(offer) || !HeroEnhancements()) return false;
    if (currentTokenValue_ < offer->Price()) {
        Log::Warning("代币不足，无法购买");  // too few tokens to buy
        ShowNotice(MessageType::CostEnergyNotEnough);
        return false;
    }
    // Nothing has been paid or reserved anew at this point, so leaving for the replace mode needs
    // no undoing. The result is false because the purchase hasn't taken place.
    if (LacksModuleSlotFor(*offer->commodity)) {
        EnterShopReplaceMode(offer);
        return false;
    }

    const Enhancement bought = PayFor(*offer);
    // The enhancement joins the hero before the closing events, so rules that react to them find
    // it already handled.
    RequestGetEnhance(bought);
    Visitor::EventCenter()->PostEvent(ON_SHOP_PURCHASED);
    RaisePurchaseEnd(*offer, bought.get());
    return true;
}

void VSShopController::RequestGetEnhance(Enhancement reward) {
    EnhanceManager* owned = HeroEnhancements();
    if (!reward) return;

    // If the copy adds nothing, because the enhancement that it would level up is at its limit, it returns to the pool.
    RandomPoolManager& pool = *RandomPoolManager::Instance();
    // Whether joining worked is judged by the pool's count of owned copies. With 2 before, 3
    // afterwards means that the copy was used, and 2 that it wasn't. The count must therefore be
    // read before joining. Without a hero it doesn't rise through joining either.
    const int rowId = reward->fromRandomStuffDataID, ownedBefore = pool.GetRuntimeOwnedCount(rowId);
    if (owned) owned->TryJoinEnhance(reward);
    if (pool.GetRuntimeOwnedCount(rowId) <= ownedBefore) pool.ReturnConsume(rowId);

    // The hero's new copy can use up a row's limit, so offers of that row may have to leave the
    // shop.
    NormalizeCurrentShopOffersByOwnershipLimit();
}

// ---- Selling

bool VSShopController::AskToSell() const {
    // Both callbacks are optional. Without `CanSell`, selling is allowed.
    if (!CanSell || CanSell()) return true;
    if (onCantSell) onCantSell();
    return false;
}

void VSShopController::Sell(BaseEnhanceTemplate& enhancement, const std::function<void()>& remove) {
    // Raised before `remove` runs, while the enhancement is still with the hero, so that its own
    // rules can respond to the sale.
    RaiseAffixEvent(AffixesEffectTriggerType::OnSaleModule,
                    [&](AffixesEffectEventContext& event) { event.beSaleEnhance = event.currentTriggerEnhance = &enhancement; });
    RandomPoolManager::Instance()->ReturnConsume(enhancement.fromRandomStuffDataID);
    // An enhancement can carry a second row id besides the one it was created from, and the sale
    // returns both.
    RandomPoolManager::Instance()->ReturnConsume(enhancement.levelUpExtraFromeRandomStuffData);
    // Left empty by callers that take the enhancement out themselves after the sale. The
    // enhancement is still read below, so the caller must hold a reference to it beyond the
    // removal.
    if (remove) remove();
    SetCurrentTokenValue(currentTokenValue_ + enhancement.CurrentSellCost());
    ++saleTimes;
}

bool VSShopController::RequestSoldEnhance(Enhancement owned, const std::function<void()>& onSolded) {
    Log::Info("请求出售强化");  // asked to sell an enhancement
    if (!HeroOwns(owned) || !AskToSell()) return false;
    // `owned` is a shared pointer held by this function, which keeps the enhancement alive after
    // the manager has dropped it.
    Sell(*owned, [&] { HeroEnhancements()->RemoveEnhance(owned.get()); });
    if (onSolded) onSolded();
    return true;
}

// Adds the reward to the hero's enhancements during the sale, so that its own rules for being sold can run.
bool VSShopController::RequestSoldTempEnhance(Enhancement reward, const std::function<void()>& onSolded) {
    const Ref<EnhanceManager> owned = HeroEnhancements();
    if (!reward || !owned || !AskToSell()) return false;
    owned->TryJoinEnhanceTemp(reward);
    Guarded("selling a reward", [&] {
        Sell(*reward);
        if (onSolded) onSolded();
    });
    // Stands outside the guarded block, because the reward must not remain with the hero after the
    // sale. The manager is checked again, as rules and the callback have run in the meantime.
    if (owned) owned->ClearTempEnhance();
    return true;
}

// ---- Replacing

void VSShopController::SwapOwned(const Enhancement& incoming, const Enhancement& owned, std::string_view failureLog) {
    // Expects `owned` to be sold already but still in its slot, because ReplaceEnhanceAt uses it
    // to find the place for the new one.
    EnhanceManager& manager = *HeroEnhancements();
    // An enhancement that the hero already owns is levelled up in its own slot, instead of taking a second one.
    if (const BaseEnhanceTemplate* same = manager.GetEnhance(incoming->enhanceTemplateID); same && same != owned.get()) {
        manager.RemoveEnhance(owned.get());
        // RequestGetEnhance also adjusts the shop's offers, so this path can return early.
        return RequestGetEnhance(incoming);
    }
    if (!manager.ReplaceEnhanceAt(incoming, owned.get())) Log::Error(failureLog);
    NormalizeCurrentShopOffersByOwnershipLimit();
}

bool VSShopController::PurchaseAndReplace(Offer offer, Enhancement owned) {
    if (!CanBeReplaced(owned) || !IsOnOffer(offer)) return false;
    // The proceeds of the sale count towards the price: 3 tokens and a sale worth 4 are enough for
    // a price of 7.
    if (currentTokenValue_ + owned->CurrentSellCost() < offer->Price()) {
        Log::Warning("替换购买时代币不足");  // too few tokens, even with the sale
        ShowNotice(MessageType::CostEnergyNotEnough);
        return false;
    }

    Log::Info("请求出售强化");  // the player sells a module
    // Selling comes first, so that its tokens are in the balance when PayFor spends them. No
    // `remove` is passed, because SwapOwned still needs the old enhancement in its slot.
    Sell(*owned);
    const Enhancement bought = PayFor(*offer);
    SwapOwned(bought, owned, "替换失败，回退：未能在管理器中找到要替换的强化");  // the one to replace wasn't found
    RaisePurchaseEnd(*offer, bought.get());
    Visitor::EventCenter()->PostEvent(ON_SHOP_PURCHASED);
    return true;
}

bool VSShopController::OnlyReplace(Enhancement reward, Enhancement owned) {
    if (!reward || !CanBeReplaced(owned)) return false;
    Log::Info("请求出售强化");  // the player sells a module
    // The reward costs nothing, so the player keeps the tokens from this sale.
    Sell(*owned);
    SwapOwned(reward, owned, "OnlyReplace: 替换失败");  // replacing failed
    return true;
}

}  // namespace tallivar
