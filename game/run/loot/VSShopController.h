#pragma once

#include <functional>
#include <memory>
#include <span>
#include <vector>

#include "engine/core/Event.h"
#include "game/config/filter/TagFilter.h"
#include "game/run/loot/CommodityData.h"
#include "game/state/progress/draws/RandomPoolTickets.h"

namespace tallivar {

class BattleSession;
struct RandomTagDataVO;
struct ShopRefreshDataVO;

// The shop of one run: a few slots with offers from the draw pool, and the tokens that pay for them.
//
// After every operation, for each row that isn't unique: copies in the pool + on offer + owned = the table's count.
// ShopOffers.cpp fills the slots, ShopDraws.cpp draws rows, ShopTokens.cpp keeps the tokens, ShopTrade.cpp buys and sells.
class VSShopController : public Object {
public:
    using Offer = std::shared_ptr<CommodityData>;
    using Enhancement = std::shared_ptr<BaseEnhanceTemplate>;

    VSShopController();

    // The run's start, each wave's start, the run's end
    void BindSession(BattleSession& session) { session_ = &session; }
    void Initialize();
    void SoftResetForNewWave();
    void HardReset();

    // The slots; an empty one is null
    const std::vector<Offer>& CurrentShopCommodityList() const { return slots_; }
    static int MaxSlots();
    // Refills all slots but those with a locked, unbought offer. The cost stays paid even if nothing changes.
    bool RefreshCommodity(int cost);
    // Force rows of the draw pool into the slots. An id below 1 leaves its slot empty
    bool ReplaceCommodityAtSlot(int slotIndex, int randomStuffDataId);
    bool ReplaceCommoditiesAtSlots(std::span<const int> randomStuffDataIds);
    // Drops the offers of which the hero can't hold any more.
    void NormalizeCurrentShopOffersByOwnershipLimit();
    Event<const std::vector<Offer>&> OnShopChanged;
    // Narrow every draw of a refresh.
    std::vector<TagFilter> extraFilters;

    // Drawing, also for rewards. These take nothing from the pool, and answer null if nothing fits
    const ShopRefreshDataVO* ShopRefreshDefine() const;
    const RandomTagDataVO* ShopRandomTagData() const;
    std::vector<const RandomTagDataVO*> ShopRandomTagData(int count) const;
    static const RandomTagDataVO* GetRandomTagDataVOByID(int id);
    static const RandomStuffDataVO* GetRandomStuffData(std::span<const TagFilter> filters, const DrawCounts& currentOfferCounts);
    static const RandomStuffDataVO* GetRandomStuffDataByRandomTagDataVO(const RandomTagDataVO* tagRow,
                                                                        const DrawCounts& currentOfferCounts);
    // The tag row that the setting `randomPoolCallBack` names.
    static const RandomTagDataVO* FallbackTagData();
    DrawCounts CreateCurrentShopOfferCountsSnapshot() const;

    // Tokens. They are not clamped, and what isn't spent is lost at the reset
    int CurrentTokenValue() const { return currentTokenValue_; }
    int CurrentTotalToken() const { return currentTokenValue_; }
    void SetCurrentTokenValue(int value);
    void CalculateTokenValue();
    // What a reset in this wave gives, without the one-time bonus.
    int MaxTokenValue() const;
    int extraTokenValue = 0;     // for the next reset only
    int extraMaxTokenValue = 0;  // for every reset
    Event<int> OnTokenChanged;

    // Trading. Each answers whether it happened; a refusal changes nothing. Arguments are by value because the lists that hold them change
    bool Purchase(Offer offer);
    bool PurchaseAndReplace(Offer offer, Enhancement owned);
    bool RequestSoldEnhance(Enhancement owned, const std::function<void()>& onSolded = {});
    // Rewards: take it, take it in another's place, or sell it unowned
    void RequestGetEnhance(Enhancement reward);
    bool OnlyReplace(Enhancement reward, Enhancement owned);
    bool RequestSoldTempEnhance(Enhancement reward, const std::function<void()>& onSolded = {});
    // Asks `CanSell`, and runs `onCantSell` on a refusal.
    bool AskToSell() const;
    int saleTimes = 0;

    // The tutorial's say. An unset question allows it
    std::function<bool()> CanContinue, CanSell;
    std::function<void()> onCantContinue, onCantSell;

private:
    void EnsureSlotList();
    void Place(int slotIndex, Offer offer);
    bool RefillSlots();
    void OnShopClosed();
    int BaseTokenValue() const;
    void Spend(int cost);
    bool IsOnOffer(const Offer& offer) const;
    Enhancement PayFor(CommodityData& offer);
    void Sell(BaseEnhanceTemplate& enhancement, const std::function<void()>& remove = {});
    void SwapOwned(const Enhancement& incoming, const Enhancement& owned, std::string_view failureLog);

    BattleSession* session_ = nullptr;
    std::vector<Offer> slots_;
    int currentTokenValue_ = 0;
};

// Draws enhancements for rewards outside the shop.
class EnhanceUtility {
public:
    // A new instance that remembers the row it came from. Null if the row names no enhancement.
    static std::shared_ptr<BaseEnhanceTemplate> CreateFromRow(const RandomStuffDataVO& row);
    // The unbought offers of the run's shop; empty outside a run.
    static DrawCounts ShopOfferCounts();
    // What a choice of rewards falls back on: a row of the pool with whose number `randomPoolCallBack` begins, drawn by weight.
    static const RandomTagDataVO* FallbackTagData();
    // Draws a row that the choice doesn't hold yet. Takes nothing from the draw pool; null if nothing fits.
    static const RandomStuffDataVO* DrawAnother(const RandomTagDataVO* tagRow, DrawCounts offered,
                                                std::span<const std::shared_ptr<BaseEnhanceTemplate>> choice);
    // Draws from a random-tag pool, else from the fallback, and takes the copy out of the draw pool. Null if both are exhausted.
    static std::shared_ptr<BaseEnhanceTemplate> GetEnhanceTemplateByPoolID(int poolID);
};

}  // namespace tallivar
