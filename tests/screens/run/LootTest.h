#pragma once

#include <vector>

#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceManager.h"
#include "game/config/rows/battle/DrawTables.h"
#include "game/run/loot/HeroHoldings.h"
#include "game/run/loot/VSShopController.h"
#include "game/run/loot/VSUIShowEffectController.h"
#include "game/state/progress/draws/RandomPoolManager.h"
#include "game/ui/battle/rewards/RewardWindow.h"
#include "tests/screens/run/Rewards.h"
#include "tests/screens/run/RunTest.h"

namespace tallivar {

// A calm run in which every enhancement can be drawn. Ids are those of the draw pool, which equal those of the enhancements.
class LootTest : public RunTest {
protected:
    using Enhancement = std::shared_ptr<BaseEnhanceTemplate>;
    using Ids = std::vector<int>;
    static inline const Ids sixModules{101, 201, 301, 302, 401, 402};

    using RunTest::RunTest;
    void SetUp() override {
        Begin();
        Pool().ApplyEligibility(std::nullopt);
        Stock({});
    }

    static VSShopController& Shop() { return *Session().Shop; }
    static VSUIShowEffectController& Queue() { return *Session().UIShowEffect; }
    static RandomPoolManager& Pool() { return *RandomPoolManager::Instance(); }
    static std::string TopWindow() { return std::string(Visitor::Window()->TopWindowName()); }

    static void Own(const Ids& ids) {
        for (const int id : ids) Shop().RequestGetEnhance(Drawn(id));
    }
    static void Stock(const Ids& ids) { ASSERT_TRUE(Shop().ReplaceCommoditiesAtSlots(ids)); }

    static int Owned(int id) { return Pool().GetRuntimeOwnedCount(id); }
    static Ids Modules() {
        Ids ids;
        for (const Enhancement& module : HeroEnhancements()->ModuleList()) ids.push_back(module->enhanceTemplateID);
        return ids;
    }
    // 0 for an empty slot.
    static Ids OnOffer() {
        Ids ids;
        for (const VSShopController::Offer& offer : Shop().CurrentShopCommodityList())
            ids.push_back(offer ? offer->randomPoolResult->id : 0);
        return ids;
    }

    // Copies in the pool + on offer in the shop + owned = the table's count, and the pool tracks exactly the shop's offers. For moments
    // in which no reward waits for a decision.
    static testing::AssertionResult BooksBalance() {
        DrawCounts offered = Shop().CreateCurrentShopOfferCountsSnapshot();
        for (const RandomStuffDataVO* row : RandomStuffDataCfg::Instance().ConfigList()) {
            const int id = row->id, left = Pool().GetRemaining(id), tracked = Pool().GetTrackedReservedOfferCount(id);
            if (left + offered[id] + Owned(id) == row->maxCount && tracked == offered[id]) continue;
            return testing::AssertionFailure() << Format("row {0}: {1} in the pool, {2} on offer, {3} tracked, {4} owned, of {5}", id, left,
                                                         offered[id], tracked, Owned(id), row->maxCount);
        }
        return testing::AssertionSuccess();
    }
};

}  // namespace tallivar
