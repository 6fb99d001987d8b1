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

    // Called at the start of the run, at the start of each wave, and at the end of the run
    void BindSession(BattleSession& session) { session_ = &session; }
    void Initialize();
    void SoftResetForNewWave();
    void HardReset();

    // The offers in the shop's slots. An empty slot is null
    const std::vector<Offer>& CurrentShopCommodityList() const { return slots_; }
    static int MaxSlots();
    // Refills all slots except those with a locked offer that hasn't been bought. The cost is paid even if nothing changes.
    bool RefreshCommodity(int cost);
    // Put given rows of the draw pool into the slots. In the list, an id below 1 leaves its slot empty
    bool ReplaceCommodityAtSlot(int slotIndex, int randomStuffDataId);
    bool ReplaceCommoditiesAtSlots(std::span<const int> randomStuffDataIds);
    // Removes the offers that would exceed what the hero can hold.
    void NormalizeCurrentShopOffersByOwnershipLimit();
    Event<const std::vector<Offer>&> OnShopChanged;
    // Additional filters for every draw of a refresh.
    std::vector<TagFilter> extraFilters;

    // Draw rows for the shop's offers and for rewards. These functions take nothing from the draw pool, and return null if nothing matches
    const ShopRefreshDataVO* ShopRefreshDefine() const;
    const RandomTagDataVO* ShopRandomTagData() const;
    std::vector<const RandomTagDataVO*> ShopRandomTagData(int count) const;
    static const RandomTagDataVO* GetRandomTagDataVOByID(int id);
    static const RandomStuffDataVO* GetRandomStuffData(std::span<const TagFilter> filters, const DrawCounts& currentOfferCounts);
    static const RandomStuffDataVO* GetRandomStuffDataByRandomTagDataVO(const RandomTagDataVO* tagRow,
                                                                        const DrawCounts& currentOfferCounts);
    // The row of random tags that is used if nothing else fits. Its key is in the setting `randomPoolCallBack`.
    static const RandomTagDataVO* FallbackTagData();
    DrawCounts CreateCurrentShopOfferCountsSnapshot() const;

    // Tokens. Their number isn't limited, and what isn't spent is lost at the reset
    int CurrentTokenValue() const { return currentTokenValue_; }
    int CurrentTotalToken() const { return currentTokenValue_; }
    void SetCurrentTokenValue(int value);
    void CalculateTokenValue();
    // The number of tokens after a reset in this wave, without the one-time bonus.
    int MaxTokenValue() const;
    int extraTokenValue = 0;     // added to the tokens at the next reset only
    int extraMaxTokenValue = 0;  // added to the tokens at every reset
    Event<int> OnTokenChanged;

    // Trading. Each function returns whether the trade happened, and otherwise changes nothing. The arguments are passed by value, because
    // the lists that contain them change
    bool Purchase(Offer offer);
    bool PurchaseAndReplace(Offer offer, Enhancement owned);
    bool RequestSoldEnhance(Enhancement owned, const std::function<void()>& onSolded = {});
    // Rewards: take one, take it in place of another enhancement, or sell it without owning it
    void RequestGetEnhance(Enhancement reward);
    bool OnlyReplace(Enhancement reward, Enhancement owned);
    bool RequestSoldTempEnhance(Enhancement reward, const std::function<void()>& onSolded = {});
    // Returns the result of `CanSell`, and calls `onCantSell` if it is false.
    bool AskToSell() const;
    int saleTimes = 0;

    // Restrictions by the tutorial. If a condition isn't set, it counts as true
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
    // Returns a new instance that stores the row it came from. Null if the row has no enhancement.
    static std::shared_ptr<BaseEnhanceTemplate> CreateFromRow(const RandomStuffDataVO& row);
    // The offers in the run's shop that haven't been bought. Empty outside a run.
    static DrawCounts ShopOfferCounts();
    // The fallback for a choice of rewards: a row drawn by weight from the pool whose number is at the start of `randomPoolCallBack`.
    static const RandomTagDataVO* FallbackTagData();
    // Draws a row that the choice doesn't hold yet. Takes nothing from the draw pool; null if nothing fits.
    static const RandomStuffDataVO* DrawAnother(const RandomTagDataVO* tagRow, DrawCounts offered,
                                                std::span<const std::shared_ptr<BaseEnhanceTemplate>> choice);
    // Draws an enhancement from a random-tag pool, else from the fallback, and takes its copy out of the draw pool. Null if both are
    // exhausted.
    static std::shared_ptr<BaseEnhanceTemplate> GetEnhanceTemplateByPoolID(int poolID);
};

}  // namespace tallivar
