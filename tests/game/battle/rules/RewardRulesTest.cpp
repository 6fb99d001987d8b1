// The actions that offer enhancements, and the gifts and dishes that use them.
#include <set>

#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/config/rows/battle/DrawTables.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/run/loot/RewardData.h"
#include "game/run/loot/RewardUIParams.h"
#include "game/run/loot/VSEnemyRewardController.h"
#include "game/run/loot/VSShopController.h"
#include "game/run/loot/VSUIShowEffectController.h"
#include "game/state/progress/draws/RandomPoolManager.h"
#include "tests/game/battle/rules/RuleArena.h"

namespace tallivar {
namespace {

// Keeps the reward windows in their queue, so that the copies that they reserve can be counted.
class RulesRewards : public RuleArena {
protected:
    RulesRewards() { Queue().SetCanShow(false); }

    static VSUIShowEffectController& Queue() { return *Session().UIShowEffect; }

    // Returns the rows of the copies that the actions take from the draw pool.
    std::vector<const RandomStuffDataVO*> Taken(std::string_view actions) {
        // Compares the remaining copies before and after the actions, and adds a row once for each
        // missing copy: 5 before and 3 after give the row twice. The rows follow the order of the
        // pool and not that of the offer. The actions must not raise a count, because the
        // difference is used as a number of elements.
        const RandomPoolManager& pool = *RandomPoolManager::Instance();
        const std::vector<RandomPoolRuntimeDebugState> before = pool.GetRuntimeDebugStates(nullptr, true);
        Do(actions);
        std::vector<const RandomStuffDataVO*> rows;
        for (const RandomPoolRuntimeDebugState& state : before) {
            rows.insert(rows.end(), state.remainingPoolCount - pool.GetRemaining(state.id),
                        RandomStuffDataCfg::Instance().GetData(state.id));
        }
        return rows;
    }
};

// The four actions queue one window each, however many copies they take. Without a number,
// GetSelectReward offers three.
TEST_F(RulesRewards, OfferedCopiesAreTakenFromTheDrawPool) {
    EXPECT_EQ(Taken(R"j("GetReward(1003, '')")j").size(), 1);
    EXPECT_EQ(Taken(R"j("GetSelectReward(1003, 2, '')")j").size(), 2);
    EXPECT_EQ(Taken(R"j({ "GetSelectReward": { "rewardPoolID": 424242, "des": "''" } })j").size(), 3);  // all from the fallback pool
    // Takes every remaining copy of a single row, so all results are equal and nothing of that row
    // is left.
    const auto all = Taken(R"j("GetEnhanceByPoolRemain(1002, '')")j");
    ASSERT_FALSE(all.empty());
    EXPECT_THAT(all, testing::Each(all[0]));
    EXPECT_EQ(RandomPoolManager::Instance()->GetRemaining(all[0]->id), 0);
    EXPECT_EQ(Queue().PendingCount(), 4);
}

// A setting that doesn't start with a number, such as "lost", gives 1305, while "1402_found" gives
// 1402.
TEST_F(RulesRewards, TheFallbackPoolIsTheNumberAtTheStartOfItsSetting) {
    for (const auto& [setting, pool] : {std::pair{"", 1305}, {"lost", 1305}, {"1402", 1402}, {"1402_found", 1402}}) {
        TallivarGameConfigSetting::instance()->randomPoolCallBack = setting;
        EXPECT_EQ(EnhanceUtility::FallbackTagData()->id, pool) << setting;
    }
}

// GetReward fails for an unknown pool, where GetSelectReward would use the fallback pool. The
// second action fails at its last input, because the event has no projectile. Neither may keep a
// copy or queue a window.
TEST_F(RulesRewards, AfterAnErrorTheCopiesReturnToTheDrawPool) {
    for (const char* action :
         {R"j("GetReward(424242, '')")j", R"j("GetSelectReward(1003, 2, String_ProjectileCustomData(TriggerProjectile, x))")j"}) {
        EXPECT_THAT(Taken(action), testing::IsEmpty());
        EXPECT_THAT(TakeError(), testing::HasSubstr("there is no"));
    }
    EXPECT_EQ(Queue().PendingCount(), 0);
}

// The three enhancements added first make electric the leading series, so all three offered cards
// must belong to it.
TEST_F(RulesRewards, AChoiceFavoursTheLeadingSeries) {
    for (const char* line : {"/adde 301 1", "/adde 302 1", "/adde 101 1"}) Qa(line);
    const auto offered = Taken(R"j("GetSelectRewardByMaxModuleTag(3, '')")j");
    ASSERT_EQ(offered.size(), 3);
    for (const RandomStuffDataVO* row : offered) {
        EXPECT_EQ(EnhanceTemplateCfg::Instance().GetData(row->enhanceID)->seriesType, EnhanceSeriesType::electric);
    }
}

TEST_F(RulesRewards, AChoiceRepeatsNoCardWhileThereAreOthers) {
    for (const char* choice : {R"j("GetSelectRewardByMaxModuleTag(4, '')")j", R"j("GetSelectReward(1003, 4, '')")j"}) {
        // The draws are random, so one without a repeat would prove little. The queued windows
        // keep their copies, so the pool shrinks by four with each draw.
        for (int draw = 0; draw < 8; ++draw) {
            const auto offered = Taken(choice);
            EXPECT_EQ(std::set(offered.begin(), offered.end()).size(), 4) << choice;
        }
    }
}

TEST_F(RulesRewards, RulesRewriteWhatDrops) {
    Attach(Write(R"json({ "on": ["OnCreateItem"], "if": ["RewardDataTypeCheck(TriggerRewardData, 经验值)"],
                      "do": ["ModifyRewardDataNum(TriggerRewardData, RewardDataNum(TriggerRewardData) * 2)"] })json"));
    // Creating the data raises the event, so the rule has already doubled 4 to 8 when the number
    // is read. Coins don't meet its condition.
    EXPECT_EQ(RewardData(RewardInfoType::Experience, 1, 4).intNum, 8);
    EXPECT_EQ(RewardData(RewardInfoType::Coin, 1, 4).intNum, 4);

    Do(R"j("CreateExpItem(here, 2)", "CreateTokenItem(here, 5)")j");
    // Gives the items time to reach the hero. The 2 experience arrive as 4, and the 5 coins
    // unchanged.
    app.Run(3);
    EXPECT_EQ(Report().coin, 5);
    EXPECT_EQ(Hero().status->exp, 4);
}

TEST_F(RulesRewards, EachLevelAndEachGiftQueuesAWindow) {
    while (Hero().status->Lv < 4) Hero().status->AddExp(Hero().status->LevelUpNeedExp());
    // Each pass adds just the experience that the next level needs, so no level is skipped and
    // three windows wait at level 4.
    EXPECT_EQ(Queue().PendingCount(), 3);
    Qa("/adde 1401 2");
    Qa("/adde 1402 1");
    // Two copies of one gift and one of the other add three windows to the three from the levels.
    EXPECT_EQ(Queue().PendingCount(), 6);
}

}  // namespace
}  // namespace tallivar
