// The slots of the run's shop: fills them from the draw pool, and returns their offers to it.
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
#include "game/common/RandomValues.h"
#include "game/config/enums/MessageType.h"
#include "game/config/rows/battle/DrawTables.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/run/loot/HeroHoldings.h"
#include "game/run/loot/VSShopController.h"
#include "game/state/progress/EnhanceUnlockManager.h"
#include "game/state/progress/draws/RandomPoolManager.h"

namespace tallivar {
namespace {

using ShopOffer = VSShopController::Offer;

// Undoes both halves of a reservation: the reserved mark and the consumed copy. Empty slots and
// offers without a copy are skipped, so callers can pass a slot without checking it.
void ReleaseShopOfferToPool(const ShopOffer& offer) {
    if (!offer || !offer->HoldsCopy()) return;
    RandomPoolManager::Instance()->ReleaseReservedOffer(offer->randomPoolResult->id);
    RandomPoolManager::Instance()->ReturnConsume(offer->randomPoolResult->id);
}

// A purchased offer doesn't survive even if it is locked, so its slot is filled again.
bool SurvivesRefresh(const ShopOffer& offer) { return offer && offer->isLocked && !offer->isPurchased; }

// Exchanges old offers for new ones, all or nothing. Unless it is committed, the pool returns to its previous state.
class OfferExchange {
public:
    OfferExchange(RandomPoolReservationSource source, std::string_view caller) : ticket_(pool_.BeginReservation(source)), caller_(caller) {}
    // The new reservations are dropped before the old copies are taken again, because both can
    // need the same copy. If row 7 has one copy, which an old offer gave back and a new one
    // reserved, it must be free before TakeAgain can consume it. After a commit, `released_` is
    // empty and nothing is taken again.
    ~OfferExchange() {
        ticket_.Dispose();
        for (const auto& [id, count] : released_) TakeAgain(id, count);
    }

    void GiveBack(const ShopOffer& old) {
        // The pool is asked before the copy goes back, since the return can change its answer. A
        // copy that the pool wouldn't accept isn't counted, as a rollback would otherwise take one
        // too many.
        if (old && old->HoldsCopy() && pool_.CanReturnToPool(old->randomPoolResult->id)) ++released_[old->randomPoolResult->id];
        ReleaseShopOfferToPool(old);
    }

    // Returns null if the row is null, has no enhancement, or has no copy left.
    ShopOffer Reserve(const RandomStuffDataVO* row) {
        BaseEnhanceTemplate* prototype = row ? EnhanceTemplateManager::instance()->GetEnhance(row->enhanceID) : nullptr;
        // The offer shares the manager's prototype. A separate instance is created only on
        // purchase, in PayFor.
        if (!prototype || !ticket_.Reserve(row->id)) return nullptr;
        auto offer = std::make_shared<CommodityData>();
        offer->commodity = prototype->shared_from_this();
        offer->randomPoolResult = row;
        return offer;
    }

    void Commit() {
        ticket_.Commit();
        // Without this, the destructor would take the old offers' copies out of the pool again.
        released_.clear();
    }

private:
    void TakeAgain(int id, int count) {
        for (int i = 0; i < count; ++i) {
            // A failure ends the restoring for this row only. The destructor continues with the
            // other rows.
            if (!pool_.TryConsume(id)) return Log::Error("{0}: 回滚 RandomStuffData 配额失败，id={1}", caller_, id);  // rollback failed
            pool_.RegisterReservedOffer(id, 1, RandomPoolReservationSource::ShopRollbackRestore);
        }
    }

    // Must be declared before `ticket_`, because members are initialized in the order of their
    // declaration and `ticket_` is made from the pool.
    RandomPoolManager& pool_ = *RandomPoolManager::Instance();
    RandomPoolReservation ticket_;
    // Only a view, so the text has to outlive the exchange. The callers pass literals.
    std::string_view caller_;
    DrawCounts released_;
};

// Returns the filters of the slot rules for this number of new offers. Offers beyond the rules get an empty filter.
std::vector<TagFilter> DrawSlotFilters(const ShopRefreshDataVO* define, int count) {
    std::vector<TagFilter> filters;
    if (define) {
        for (const ShopRefreshDataVO::ShopSlotRule& rule : define->slotRules) {
            const int open = count - static_cast<int>(filters.size());
            if (open == 0) break;
            // A rule with a range supplies a random number of slots, limited to those still open,
            // and a rule without one takes all the rest. With 6 open slots, a first rule that
            // yields 2 and a second without a range get 2 and 4.
            const int taken = rule.range ? Clamp(Range(rule.range->start, rule.range->length + 1), 0, open) : open;
            filters.insert(filters.end(), taken, rule.tagFilter);
        }
    }
    filters.resize(count);
    return filters;
}

ShopOffer DrawOffer(OfferExchange& exchange, std::span<const TagFilter> filters, DrawCounts& offered) {
    const RandomStuffDataVO* row = VSShopController::GetRandomStuffData(filters, offered);
    // Nothing matches the filters, so the fallback pool is used. That is normal once the hero owns all copies of a quality.
    if (!row) Log::Info("商店刷新：筛选未命中，使用回退池。");

    // Reserve accepts null, so a draw without a match and a row that can't be reserved both lead
    // to the same single attempt with the fallback. That attempt ignores the filters passed in.
    ShopOffer offer = exchange.Reserve(row);
    if (!offer)
        offer = exchange.Reserve(VSShopController::GetRandomStuffDataByRandomTagDataVO(VSShopController::FallbackTagData(), offered));
    // The counts are shared by the whole refill, so the next slot's draw already takes this offer
    // into account.
    if (offer) ++offered[offer->randomPoolResult->id];
    return offer;
}

}  // namespace

// ---- The run's course

VSShopController::VSShopController() {
    Visitor::EventCenter()->AddListener(ON_BATTLE_SHOP_CLOSED, this, &VSShopController::OnShopClosed);
    // Lets the pool ask for the hero's copies of a row. The hero is looked up at each call rather
    // than captured, and without one the answer is 0.
    RandomPoolManager::Instance()->ownedByHero = [](int id) {
        const EnhanceManager* owned = HeroEnhancements();
        return owned ? owned->GetOwnedRandomStuffCount(id, true, false) : 0;
    };
}

void VSShopController::Initialize() {
    // The slots have already been filled when the session was entered.
    for (const Offer& offer : std::exchange(slots_, {})) ReleaseShopOfferToPool(offer);
    // Has to come after the old offers are returned and before the first draw, so that the draw
    // works on the updated pool.
    EnhanceUnlockManager::Instance()->ApplyEligibilityToRandomPool(false);
    RefreshCommodity(0);
    CalculateTokenValue();
}

void VSShopController::SoftResetForNewWave() {
    RefreshCommodity(0);
    // RefreshCommodity reports a change only if it has refilled slots. This reports the slots also
    // when all of them are locked or the refill fails.
    OnShopChanged.Raise(slots_);
}

void VSShopController::OnShopClosed() {
    for (Offer& offer : slots_) {
        // Locked offers keep their reserved copies while the shop is closed. The exchange empties
        // the slot, so the same copy can't be returned a second time from here.
        if (offer && !offer->isPurchased && !offer->isLocked) ReleaseShopOfferToPool(std::exchange(offer, nullptr));
    }
    CalculateTokenValue();
}

void VSShopController::HardReset() {
    for (const Offer& offer : std::exchange(slots_, {})) ReleaseShopOfferToPool(offer);
    extraFilters.clear();
    saleTimes = 0;
    SetCurrentTokenValue(0);
    extraTokenValue = extraMaxTokenValue = 0;
    OnShopChanged.Raise(slots_);
    // Ends the subscription made in the constructor, so this controller no longer reacts when a
    // shop closes.
    Visitor::EventCenter()->RemoveListenersOf(this);
}

// ---- Slots

int VSShopController::MaxSlots() { return std::max(TallivarGameConfigSetting::instance()->maxCommodityCount, 0); }

void VSShopController::EnsureSlotList() {
    // Surplus offers must return their copies before the resize destroys them. With a limit of 5
    // and 7 slots, slots 5 and 6 are released. Added slots start empty.
    for (int surplus = MaxSlots(); surplus < std::ssize(slots_); ++surplus) ReleaseShopOfferToPool(slots_[surplus]);
    slots_.resize(MaxSlots());
}

void VSShopController::Place(int slotIndex, Offer offer) {
    if (offer) offer->slotIndex = slotIndex;
    slots_[slotIndex] = std::move(offer);
}

void VSShopController::NormalizeCurrentShopOffersByOwnershipLimit() {
    EnsureSlotList();
    DrawCounts kept;
    bool droppedAny = false;
    for (Offer& offer : slots_) {
        if (!offer || !offer->HoldsCopy()) continue;
        const int id = offer->randomPoolResult->id;
        // `kept[id]` is the number of copies kept in earlier slots, so the first slots win when
        // the limit has shrunk. If one copy of a row may stay, the first slot asks with 0 and
        // keeps it, and the second asks with 1 and is emptied.
        if (RandomPoolManager::Instance()->CanKeepReservedOffer(id, kept[id])) {
            ++kept[id];
        } else {
            ReleaseShopOfferToPool(std::exchange(offer, nullptr));
            droppedAny = true;
        }
    }
    if (droppedAny) OnShopChanged.Raise(slots_);
}

bool VSShopController::RefreshCommodity(int cost) {
    NormalizeCurrentShopOffersByOwnershipLimit();
    // A free refresh skips the comparison, so it goes ahead even if the balance is below zero.
    if (cost > 0 && currentTokenValue_ < cost) {
        Log::Warning("当前的代币不足以刷新");  // too few tokens to refresh
        ShowNotice(MessageType::CostEnergyNotEnough);
        return false;
    }
    Spend(cost);

    if (std::ranges::all_of(slots_, SurvivesRefresh)) return true;
    if (!RefillSlots()) return false;

    OnShopChanged.Raise(slots_);
    RaiseAffixEvent(AffixesEffectTriggerType::OnConsumeShopToken, [&](AffixesEffectEventContext& event) { event.consumeShopToken = cost; });
    return true;
}

bool VSShopController::RefillSlots() {
    // Until the commit, `slots_` isn't changed, and each early return lets the destructor restore
    // the pool. The old offers therefore stay in place if a draw fails.
    OfferExchange exchange(RandomPoolReservationSource::ShopRefresh, "RefreshCommodity");
    std::vector<int> open;
    DrawCounts offered;
    for (int slot = 0; slot < std::ssize(slots_); ++slot) {
        if (!SurvivesRefresh(slots_[slot])) {
            open.push_back(slot);
            // All open slots give their copies back before the first draw, so the rows that were
            // just on offer can be drawn again.
            exchange.GiveBack(slots_[slot]);
        } else if (slots_[slot]->HoldsCopy()) {
            // Surviving offers still hold copies, so they count against the limits of the new
            // draws.
            ++offered[slots_[slot]->randomPoolResult->id];
        }
    }

    std::vector<Offer> fresh;
    for (const TagFilter& slotFilter : DrawSlotFilters(ShopRefreshDefine(), static_cast<int>(open.size()))) {
        // A row has to satisfy the extra filters, the slot's rule and the filter for the hero's
        // level all at once.
        std::vector<TagFilter> filters = extraFilters;
        filters.push_back(slotFilter);
        if (const RandomTagDataVO* level = ShopRandomTagData()) filters.push_back(level->tagFilters);
        if (!fresh.emplace_back(DrawOffer(exchange, filters, offered))) return false;
    }

    // `fresh` and `open` have the same length, because DrawSlotFilters returns one filter for each
    // open slot.
    for (size_t i = 0; i < open.size(); ++i) Place(open[i], std::move(fresh[i]));
    exchange.Commit();
    return true;
}

// ---- Placing given rows

bool VSShopController::ReplaceCommodityAtSlot(int slotIndex, int randomStuffDataId) {
    EnsureSlotList();
    if (slotIndex < 0 || slotIndex >= MaxSlots()) {
        Log::Error("ReplaceCommodityAtSlot: slotIndex {0} 超出范围", slotIndex);  // there is no such slot
        return false;
    }
    const RandomStuffDataVO* row = RandomStuffDataCfg::Instance().GetData(randomStuffDataId);
    if (!row) {
        Log::Error("ReplaceCommodityAtSlot: 未找到 RandomStuffDataVO id={0}", randomStuffDataId);  // there is no such row
        return false;
    }

    OfferExchange exchange(RandomPoolReservationSource::ShopReplaceSlot, "ReplaceCommodityAtSlot");
    // The old offer goes back first, so that the same row can be placed again even if this slot
    // held its last copy.
    exchange.GiveBack(slots_[slotIndex]);
    Offer offer = exchange.Reserve(row);
    if (!offer) {
        Log::Warning("ReplaceCommodityAtSlot: 预留 id={0} 失败", randomStuffDataId);  // the pool has no copy left
        return false;
    }
    Place(slotIndex, std::move(offer));
    exchange.Commit();
    return true;
}

bool VSShopController::ReplaceCommoditiesAtSlots(std::span<const int> randomStuffDataIds) {
    EnsureSlotList();
    OfferExchange exchange(RandomPoolReservationSource::ShopReplaceAllSlots, "ReplaceCommoditiesAtSlots");
    // Locked and purchased offers are replaced as well.
    for (const Offer& old : slots_) exchange.GiveBack(old);

    // Slots without an id, or with one below 1, end up empty, and ids beyond the last slot are
    // ignored. With 4 slots and the ids 12, 0 and 15, slots 1 and 3 are empty.
    std::vector<Offer> fresh(slots_.size());
    for (size_t slot = 0; slot < std::min(fresh.size(), randomStuffDataIds.size()); ++slot) {
        const int id = randomStuffDataIds[slot];
        if (id < 1) continue;
        const RandomStuffDataVO* row = RandomStuffDataCfg::Instance().GetData(id);
        if (!row) {
            Log::Error("ReplaceCommoditiesAtSlots: 未找到 RandomStuffDataVO id={0}（slot {1}）", id, slot);  // there is no such row
            return false;
        }
        fresh[slot] = exchange.Reserve(row);
        if (!fresh[slot]) {
            // The pool has no copy left, so nothing is replaced.
            Log::Warning("ReplaceCommoditiesAtSlots: 预留 id={0} 失败（slot {1}），操作中止", id, slot);
            return false;
        }
    }

    for (int slot = 0; slot < std::ssize(fresh); ++slot) Place(slot, std::move(fresh[slot]));
    exchange.Commit();
    OnShopChanged.Raise(slots_);
    return true;
}

}  // namespace tallivar
