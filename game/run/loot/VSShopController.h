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

// The shop of one run: a few slots with offers from the run's pool of enhancements, and the tokens that pay for them.
//
// After every operation, for each enhancement that isn't unique: copies in the pool + on offer + owned = its `maxCount` in the table.
// ShopOffers.cpp fills the slots, ShopDraws.cpp draws enhancements, ShopTokens.cpp keeps the tokens, ShopTrade.cpp buys and sells.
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
    // Refills all slots except those with a locked offer that hasn't been bought. Returns false if the player can't pay the cost in tokens,
    // or if the offers couldn't be replaced. In the second case the tokens are still spent.
    bool RefreshCommodity(int cost);
    // Offer certain enhancements in the slots, by their ids in the table RandomStuffData. In the list, an id below 1 leaves its slot empty
    bool ReplaceCommodityAtSlot(int slotIndex, int randomStuffDataId);
    bool ReplaceCommoditiesAtSlots(std::span<const int> randomStuffDataIds);
    // Removes the offers that would exceed what the hero can hold.
    void NormalizeCurrentShopOffersByOwnershipLimit();
    Event<const std::vector<Offer>&> OnShopChanged;
    // Filters that every enhancement must pass when the shop's slots are refilled, besides those of the tables.
    std::vector<TagFilter> extraFilters;

    // Find or draw table rows for the shop's offers and for rewards. These functions take no copies from the run's pool of enhancements,
    // and return null if nothing matches
    const ShopRefreshDataVO* ShopRefreshDefine() const;
    const RandomTagDataVO* ShopRandomTagData() const;
    std::vector<const RandomTagDataVO*> ShopRandomTagData(int count) const;
    static const RandomTagDataVO* GetRandomTagDataVOByID(int id);
    static const RandomStuffDataVO* GetRandomStuffData(std::span<const TagFilter> filters, const DrawCounts& currentOfferCounts);
    static const RandomStuffDataVO* GetRandomStuffDataByRandomTagDataVO(const RandomTagDataVO* tagRow,
                                                                        const DrawCounts& currentOfferCounts);
    // The filter for a draw if nothing fits the intended one: the row of the table RandomTagData whose key is in the setting
    // `randomPoolCallBack`.
    static const RandomTagDataVO* FallbackTagData();
    DrawCounts CreateCurrentShopOfferCountsSnapshot() const;

    // Tokens, which pay for the shop's offers. Their number isn't limited. `CalculateTokenValue` sets them anew when the run starts and
    // each time the shop closes, so what isn't spent is lost
    int CurrentTokenValue() const { return currentTokenValue_; }
    int CurrentTotalToken() const { return currentTokenValue_; }
    void SetCurrentTokenValue(int value);
    void CalculateTokenValue();
    // Returns how many tokens the player has after `CalculateTokenValue` in this wave, without `extraTokenValue`. Sales can increase that.
    int MaxTokenValue() const;
    int extraTokenValue = 0;     // a bonus in tokens for the next call of `CalculateTokenValue` only
    int extraMaxTokenValue = 0;  // a bonus in tokens for every call of `CalculateTokenValue`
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

    // Restrictions by the tutorial: whether the player may leave the shop, and whether enhancements may be sold. If a condition isn't set,
    // it counts as true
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
    // Creates the enhancement of a table row, and stores the row's id in it. Null if the row has no enhancement.
    static std::shared_ptr<BaseEnhanceTemplate> CreateFromRow(const RandomStuffDataVO& row);
    // How many copies of each enhancement are on offer in the run's shop. Empty outside a run.
    static DrawCounts ShopOfferCounts();
    // The filter for a choice of rewards if nothing fits the intended one: a row of the table RandomTagData, drawn by weight among those
    // with the id at the start of the setting `randomPoolCallBack`.
    static const RandomTagDataVO* FallbackTagData();
    // Draws another enhancement for the player to choose from, different from those in `choice`. `offered` counts the copies that are on
    // offer already, because the hero can only hold a limited number. Takes no copy from the run's pool of enhancements. Null if nothing
    // fits.
    static const RandomStuffDataVO* DrawAnother(const RandomTagDataVO* tagRow, DrawCounts offered,
                                                std::span<const std::shared_ptr<BaseEnhanceTemplate>> choice);
    // Draws an enhancement with this filter of the table RandomTagData, or with `FallbackTagData` if nothing fits, and takes its copy from
    // the run's pool of enhancements. Null if nothing is left for either.
    static std::shared_ptr<BaseEnhanceTemplate> GetEnhanceTemplateByPoolID(int poolID);
};

}  // namespace tallivar
