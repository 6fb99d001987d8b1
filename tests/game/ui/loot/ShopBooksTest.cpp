#include "engine/core/Random.h"
#include "game/Framework/events/EventName.h"
#include "game/battle/skills/props/ActivePropManager.h"
#include "game/common/Lists.h"
#include "game/meta/achievements/AchievementEvents.h"
#include "game/run/waves/VSBattleWaveController.h"
#include "tests/screens/run/LootTest.h"

namespace tallivar {
namespace {

using testing::ElementsAre;

class ShopBooks : public LootTest {
protected:
    static VSShopController::Offer Slot(int index) { return Shop().CurrentShopCommodityList().at(index); }
    static Enhancement Module(int index) { return HeroEnhancements()->ModuleList().at(index); }
    static void CloseShop() { Visitor::EventCenter()->PostEvent(ON_BATTLE_SHOP_CLOSED); }
};

// Only seven modules and one dish are available, so the pool is often empty.
TEST_F(ShopBooks, ThePoolIsConsistentAfterEveryOperation) {
    Pool().ApplyEligibility(std::set{101, 103, 201, 301, 302, 401, 402, 1305});
    Random dice(7);
    std::map<int, int> happened;
    for (int step = 0; step < 2000; ++step) {
        const VSShopController::Offer offer = Slot(dice.Range(0, 4));
        const EnhanceManager::List& modules = HeroEnhancements()->ModuleList();
        const Enhancement owned = modules.empty() ? nullptr : modules[dice.Range(0, static_cast<int>(modules.size()))];
        int tokens = Shop().CurrentTokenValue();

        const int operation = dice.Range(0, 10);
        bool done = true;
        if (operation <= 1 && (done = Shop().Purchase(offer))) tokens -= offer->Price();
        if (operation == 2 && dice.Chance(0.4f) && (done = Shop().RequestSoldEnhance(owned))) tokens += owned->CurrentSellCost();
        if (operation == 3 && offer) offer->isLocked = !offer->isLocked;
        if (operation == 4 && tokens > 0) {
            Shop().RefreshCommodity(1);
            --tokens;
        }
        if (operation == 5 && owned && (done = Shop().PurchaseAndReplace(offer, owned)))
            tokens += owned->CurrentSellCost() - offer->Price();
        if (operation == 6) {
            CloseShop();
            tokens = Shop().MaxTokenValue();
            Shop().RefreshCommodity(0);
        }
        if (operation >= 7) {
            const Enhancement reward = EnhanceUtility::GetEnhanceTemplateByPoolID(1003);
            if (operation == 7 && dice.Chance(0.5f)) {
                Shop().RequestGetEnhance(reward);
            } else if (operation == 8 && owned && Shop().OnlyReplace(reward, owned)) {
                tokens += owned->CurrentSellCost();
            } else if ((done = Shop().RequestSoldTempEnhance(reward))) {
                tokens += reward->CurrentSellCost();
            }
        }

        happened[operation] += done;
        ASSERT_TRUE(BooksBalance()) << "step " << step << ", operation " << operation;
        ASSERT_EQ(Shop().CurrentTokenValue(), tokens) << "step " << step << ", operation " << operation;
        ASSERT_FALSE(HeroEnhancements()->TempEnhance());
    }
    for (const auto& [operation, times] : happened) EXPECT_GT(times, 20) << operation;
}

TEST_F(ShopBooks, TokensAreResetByWaveAndBonuses) {
    const struct { int wave, once, always, tokens; } resets[] = {{2, -8, 2, 2}, {2, 3, 2, 10}, {2, 0, 2, 7}, {99, 0, 0, 9}, {-1, 0, 0, 4}};
    for (const auto& [wave, once, always, tokens] : resets) {
        Session().Wave->CurrentWave = wave;
        Shop().extraTokenValue += once;
        Shop().extraMaxTokenValue = always;
        CloseShop();
        EXPECT_EQ(Shop().CurrentTokenValue(), tokens) << wave << " " << once;
    }
    Session().Wave->CurrentWave = 0;
}

TEST_F(ShopBooks, ARefreshGivesThreeModulesAndADishAndKeepsLockedOffers) {
    Shop().RefreshCommodity(0);
    for (int slot = 0; slot < 4; ++slot) EXPECT_EQ(Slot(slot)->commodity->IsModule(), slot < 3);

    for (int slot = 0; slot < 4; ++slot) Slot(slot)->isLocked = true;
    const Ids before = OnOffer();
    int changes = 0, spent = 0;
    const Subscription counting = Shop().OnShopChanged.Add([&] { ++changes; });
    Visitor::EventCenter()->AddListener(ACHIEVEMENT_UPDATE_PROGRESS, &log, [&](const AchievementContext& report) {
        if (report.eventType == AchievementEventType::CostToken) spent += report.amount;
    });
    EXPECT_TRUE(Shop().RefreshCommodity(1));
    EXPECT_EQ(std::tuple(OnOffer(), changes, spent, Shop().CurrentTokenValue()), std::tuple(before, 0, 1, 3));
    Visitor::EventCenter()->RemoveListenersOf(&log);
}

TEST_F(ShopBooks, FailedOperationsDoNotChangeTheOffers) {
    Stock({101, 102, 1305, 0});
    Pool().ApplyEligibility(std::set{101, 102, 1305});
    // Only the three offered modules are left, but four slots must be filled.
    DrawCounts spare;
    for (const int id : {101, 102, 1305}) Pool().ManualConsume(id, spare[id] = Pool().GetRemaining(id));
    EXPECT_FALSE(Shop().RefreshCommodity(1));
    EXPECT_EQ(Shop().CurrentTokenValue(), 3);
    Pool().ReturnConsume(spare);

    EXPECT_FALSE(Shop().ReplaceCommodityAtSlot(0, 201));
    EXPECT_FALSE(Shop().ReplaceCommoditiesAtSlots(Ids{102, 201}));
    EXPECT_FALSE(Shop().ReplaceCommoditiesAtSlots(Ids{102, 77}));
    EXPECT_FALSE(Shop().ReplaceCommodityAtSlot(4, 101));
    EXPECT_THAT(OnOffer(), ElementsAre(101, 102, 1305, 0));
    EXPECT_TRUE(BooksBalance());
    EXPECT_EQ(std::exchange(log.errors, {}).size(), 2);
}

TEST_F(ShopBooks, ClosingKeepsLockedAndBoughtOffers) {
    Stock({101, 102, 201, 1305});
    Slot(0)->isLocked = true;
    EXPECT_TRUE(Shop().Purchase(Slot(1)));
    EXPECT_FALSE(Shop().Purchase(Slot(1)));
    const VSShopController::Offer gone = Slot(2);
    CloseShop();
    EXPECT_THAT(OnOffer(), ElementsAre(101, 102, 0, 0));
    EXPECT_FALSE(Shop().Purchase(gone));
}

TEST_F(ShopBooks, WithoutAFreeSlotModulesCanOnlyBeUpgradedOrReplaced) {
    Own(sixModules);
    Stock({102, 101, 105, 0});
    Shop().SetCurrentTokenValue(2);
    EXPECT_FALSE(Shop().Purchase(Slot(0)));
    EXPECT_FALSE(Shop().PurchaseAndReplace(Slot(2), Module(1)));
    EXPECT_EQ(std::pair(Shop().CurrentTokenValue(), Shop().saleTimes), std::pair(2, 0));

    EXPECT_TRUE(Shop().Purchase(Slot(1)));
    EXPECT_EQ(std::pair(Shop().CurrentTokenValue(), Owned(101)), std::pair(0, 2));

    Shop().SetCurrentTokenValue(1);
    EXPECT_TRUE(Shop().PurchaseAndReplace(Slot(0), Module(0)));
    EXPECT_THAT(Modules(), ElementsAre(102, 201, 301, 302, 401, 402));
    EXPECT_EQ(Pool().GetRemaining(101), 5);
}

TEST_F(ShopBooks, ASalePaysOnceAndRemovesTheProp) {
    Own({2001});
    const Enhancement prop = HeroEnhancements()->EnhanceList().back();
    ASSERT_EQ(Hero().activePropManager->ActivePropList().size(), 1);

    int refusals = 0;
    Shop().CanSell = [] { return false; };
    Shop().onCantSell = [&] { ++refusals; };
    EXPECT_FALSE(Shop().RequestSoldEnhance(prop));
    Shop().CanSell = nullptr;
    EXPECT_TRUE(Shop().RequestSoldEnhance(prop));
    EXPECT_FALSE(Shop().RequestSoldEnhance(prop));
    EXPECT_EQ(std::pair(refusals, Shop().CurrentTokenValue()), std::pair(1, 4 + 3));
    EXPECT_TRUE(Hero().activePropManager->ActivePropList().empty());
}

TEST_F(ShopBooks, OffersBeyondTheHerosLimitAreRemoved) {
    Stock({103, 103, 103, 0});
    HeroEnhancements()->JoinEnhance(EnhanceUtility::CreateFromRow(*Slot(0)->randomPoolResult));
    Shop().NormalizeCurrentShopOffersByOwnershipLimit();
    EXPECT_THAT(OnOffer(), ElementsAre(103, 103, 0, 0));
}

}  // namespace
}  // namespace tallivar
