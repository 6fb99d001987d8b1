#include <tuple>
#include <utility>

#include "game/config/enums/CharacterStatusType.h"
#include "game/config/enums/HubKinds.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/config/rows/battle/WaveTables.h"
#include "game/meta/achievements/AchievementDefinition.h"
#include "game/meta/achievements/AchievementEvents.h"
#include "game/meta/achievements/AchievementViews.h"
#include "game/meta/achievements/pass/BattlePassData.h"
#include "game/meta/collection/agents/AgentManager.h"
#include "game/meta/collection/handbook/HandbookEntry.h"
#include "game/meta/collection/handbook/HandbookManager.h"
#include "game/services/messages/INetTransport.h"
#include "game/services/messages/NetManager.h"
#include "game/services/messages/NetResult.h"
#include "game/state/progress/TalentManager.h"
#include "game/state/progress/TokenManager.h"
#include "game/state/progress/UnlockManager.h"
#include "game/state/saving/GameManager.h"
#include "game/ui/hub/pass/ComLevelBar.h"
#include "tests/game/ui/ledgers/LedgersTest.h"

namespace tallivar {
namespace {

using Books = LedgersTest;
using Happening = AchievementEventType;

TEST_F(Books, ANewSaveHasCompletedNothing) {
    EXPECT_EQ(Achievements().GetCompletedAchievementCount(), 0);
    EXPECT_FALSE(Passes().HasCanLevelUP());
    for (const AchievementDefinition* definition : Achievements().Definitions()) EXPECT_TRUE(definition->icon);
}

TEST_F(Books, OnlyMatchingEventsCompleteAnAchievement) {
    const int strength = static_cast<int>(CharacterStatusType::strength), agility = static_cast<int>(CharacterStatusType::agility);
    const struct {
        int id;
        AchievementContext miss, hit;
    } cases[] = {
        {2, {.intParam = 20101}, {.intParam = 20301}},
        {3, {.intParam = 20301}, {.intParam = 20302}},
        {4, {.eventType = Happening::ClearLevel}, {.eventType = Happening::ClearLevel, .intParam = 1}},
        {17, {.eventType = Happening::ClearLevel, .intParam = 2}, {.eventType = Happening::ClearLevel, .intParam = 4}},
        {7,
         {.eventType = Happening::AddAttribute, .intParam = agility, .floatParam = 70},
         {.eventType = Happening::AddAttribute, .intParam = strength, .floatParam = 70}},
        {8, {.eventType = Happening::CostToken, .amount = 99}, {.eventType = Happening::CostToken, .amount = -5}},
    };
    for (const auto& [id, miss, hit] : cases) {
        Happen(miss);
        EXPECT_FALSE(Achievements().IsCompleted(id)) << id;
        Happen(hit);
        EXPECT_TRUE(Achievements().CanClaim(id)) << id;
    }
    EXPECT_EQ(BuildShortTargets(4).front().def->id, 2);
}

TEST_F(Books, ASpecialAttackThatIsReportedAgainIsNotCountedAgain) {
    Play("achieve 6");
    AgentManager& agents = *AgentManager::Instance();
    for (const int skill : {101, 102, 103, 202, 203, 303}) agents.UnlockAgentSkill(skill);
    app.Run(0.1);
    GameManager::instance()->LoadAllModules();
    Happen({.eventType = Happening::AgentSkillUnlocked, .intParam = 1, .intParam1 = 102});
    EXPECT_EQ(Achievements().GetProgressValue(22), 5);
    agents.UnlockAgentSkill(302);
    EXPECT_TRUE(Achievements().IsCompleted(22));
}

TEST_F(Books, KillsAreSavedAfterTheWaveAndSomeAchievementsClaimThemselves) {
    app.Step();
    Happen({.inBattle = true});
    EXPECT_FALSE(Achievements().NeedSave());
    Achievements().FlushBattleBatch();
    EXPECT_TRUE(Achievements().NeedSave());

    RowOf(12).autoReward = true;
    for (int fall = 0; fall < 11; ++fall) Happen({.eventType = Happening::Died, .inBattle = true});
    RowOf(12).autoReward = false;
    EXPECT_FALSE(Achievements().TryClaim(12));
    EXPECT_EQ(Gem(), 2);
}

TEST_F(Books, ExperienceStopsAtTheLastLevel) {
    OpenThePass();
    const struct {
        float gain;
        int level;
        float exp;
        size_t steps;
    } cases[] = {{-3, 0, 0, 0}, {7.5f, 0, 7.5f, 1}, {20, 1, 0, 1}, {60, 2, 5, 3}, {3250, 20, 0, 20}, {5000, 20, 0, 20}};
    for (const auto& [gain, level, exp, steps] : cases) {
        const BattlePassExpPreview preview = Pass().PreviewAddEXP(gain);
        EXPECT_EQ(std::tuple(preview.EndLevel, preview.EndExp, preview.Steps.size()), std::tuple(level, exp, steps)) << gain;
    }
    EXPECT_EQ(ComLevelBar::FormatExpValue(12.5f), "12.5");
    EXPECT_EQ(ComLevelBar::FormatExpValue(3.004f), "3");
    EXPECT_EQ(ComLevelBar::FormatBarExpValue(2.4f, false), "3");
}

// Such a save was stored when lessons and levels were cheaper, and goals asked for less.
TEST_F(Books, WhatWasBoughtReachedOpenedOrClaimedStays) {
    TalentManager& talents = *TalentManager::Instance();
    Play("learn-talents");
    for (const auto& [id, progress] : {std::pair(5, 1), std::pair(16, 8000)})
        Achievements().GetOrCreateProgress(id) = {id, progress, true, true};
    Pass() = {.battlePassID = 1, .CurrentLevel = 20, .IsPurchased = true};
    for (int level = 0; level <= 20; ++level) {
        for (const bool isPrime : {false, true}) Pass().Claimed(isPrime).insert(level);
    }
    const auto wealth = [] { return std::pair(Coin(), Gem()); };
    const std::pair before = wealth();
    Achievements().MarkDirty();
    Passes().MarkDirty();
    app.Step();
    GameManager::instance()->LoadAllModules();
    app.Run(1);

    EXPECT_TRUE(UnlockManager::Instance()->IsUnlock(BattleHardLevelCfg::Instance().GetData(3)->unlockCondition));
    EXPECT_FALSE(UnlockManager::Instance()->IsUnlock(BattleHardLevelCfg::Instance().GetData(4)->unlockCondition));
    EXPECT_TRUE(Achievements().IsClaimed(5) && Achievements().IsClaimed(16));
    EXPECT_EQ(std::tuple(Pass().CurrentLevel, Pass().HasReward(), Passes().HasCanReward()), std::tuple(20, false, false));
    for (const auto& [line, lessons] : talents.Talents()) {
        for (const TalentData& lesson : lessons) EXPECT_EQ(lesson.Lv, 3);
    }
    EXPECT_EQ(wealth(), before);
}

TEST_F(Books, ARequestSentTwiceBeforeItsAnswerActsOnce) {
    struct SlowTransport : INetTransport {
        void Send(const NetRequest&, NetCompletion onCompleted) override { answer = std::move(onCompleted); }
        NetCompletion answer;
    };
    const auto transport = std::make_shared<SlowTransport>();
    NetManager::instance()->SetTransport(transport);
    OpenThePass();
    Give(TokenType::Gem, 20);

    for (int twice = 0; twice < 2; ++twice) Passes().RequestPurchaseBattlePass(1);
    for (int twice = 0; twice < 2; ++twice) Passes().RequestPurchaseBattlePassLevel(1, 1);
    for (int twice = 0; twice < 2; ++twice) Passes().RequestRewardBattlePassLevelRewards(1, 0, false);
    for (int twice = 0; twice < 2; ++twice) Passes().RequestQuickRewardBattlePass(1);
    for (int frame = 0; frame < 60; ++frame) {
        app.Step();
        if (const NetCompletion answer = std::exchange(transport->answer, nullptr)) answer(NetResult::CreateSuccess());
    }
    EXPECT_EQ(Gem(), 20 - 8 - 1);
    EXPECT_EQ(Coin(), 30 + 50 + 55);

    GameManager::instance()->LoadAllModules();
    EXPECT_EQ(std::tuple(Pass().CurrentLevel, Pass().CurrentExp, Pass().IsPurchased, Pass().HasReward()), std::tuple(1, 0.f, true, false));
}

TEST_F(Books, TheHandbookFiltersAndSellsOnce) {
    HandbookManager& book = *HandbookManager::Instance();
    const auto count = [&](const HandbookQuery& query) { return book.Query(HandbookType::Enhance, query).size(); };
    EXPECT_GT(count({}), count({.includeLocked = false}));
    EXPECT_GT(count({.includeLocked = false}), count({.allTag = {"81_0"}}));
    EXPECT_GE(count({.allTag = {"81_0"}}), 5);
    EXPECT_EQ(count({.allTag = {"81_0", "81_1"}}), 0);
    EXPECT_EQ(count({.search = "sCORCHED"}), 1);

    Give(TokenType::Coin, 5000);
    int prices = 0;
    for (const EnhanceTemplateVO* row : EnhanceTemplateCfg::Instance().ConfigList()) prices += row->handbookUnlockCostNum;
    const std::vector<HandbookEntry> entries = book.Query(HandbookType::Enhance);
    for (int twice = 0; twice < 2; ++twice) {
        for (const HandbookEntry& entry : entries) HandbookManager::RequestPurchase(entry);
    }
    EXPECT_EQ(Coin(), 5000 - prices);
    EXPECT_TRUE(Achievements().IsCompleted(11));

    EXPECT_TRUE(book.HasRedDot(HandbookType::Agent));
    book.MarkSeen(HandbookType::Agent, 1);
    book.ToggleFavorite(HandbookType::Enhance, 105);
    app.Step();
    GameManager::instance()->LoadAllModules();
    EXPECT_FALSE(book.HasRedDot(HandbookType::Agent));
    EXPECT_TRUE(book.IsFavorite(HandbookType::Enhance, 105));
}

}  // namespace
}  // namespace tallivar
