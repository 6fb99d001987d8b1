// Conditions, sorting and platform reports of achievements, and the offers of quests.
#include "engine/core/fields/Json.h"
#include "engine/core/fields/JsonFields.h"
#include "game/Framework/events/EventName.h"
#include "game/config/enums/BattleMessageTriggerType.h"
#include "game/config/settings/GlobalDefine.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/meta/achievements/AchievementDefinition.h"
#include "game/meta/achievements/AchievementViews.h"
#include "game/meta/achievements/pass/BattlePassQuestDataManager.h"
#include "game/run/messages/BattleMessages.h"
#include "game/run/records/VSBattlePassController.h"
#include "game/services/platform/BaseSocialPlatform.h"
#include "game/services/platform/SocialManager.h"
#include "game/state/progress/FodderManager.h"
#include "game/state/saving/GameManager.h"
#include "tests/game/ui/ledgers/LedgersTest.h"

namespace tallivar {
namespace {

using testing::ElementsAre;

TEST(GoalsMatch, DependsOnTheConditions) {
    const std::string is5 = R"({ "is": "AchievementCondition_IntParam0Comparer", "comparOp": "Equal", "targetValue": 5 })",
                      isnt5 = R"({ "is": "AchievementCondition_IntParam0Comparer", "comparOp": "NotEqual", "targetValue": 5 })",
                      anySecond = R"({ "is": "AchievementCondition_Param1ContainsID" })",
                      third7or8 = R"({ "is": "AchievementCondition_Param2ContainsID", "idList": [7, 8] })",
                      half = R"({ "is": "AchievementCondition_FloatParam0Comparer", "comparOp": "Greater", "targetValue": 0.5 })";
    const struct {
        std::string conditions;
        AchievementContext event;
        bool any, all;
    } cases[] = {
        {"", {}, true, true},
        {"null", {}, false, true},
        {is5, {.intParam = 5}, true, true},
        {isnt5, {.intParam = 5}, false, false},
        {isnt5, {.intParam = 4}, true, true},
        {anySecond, {.intParam1 = 99}, true, true},
        {third7or8, {.intParam2 = 8}, true, true},
        {third7or8, {.intParam = 8}, false, false},
        {half, {.floatParam = 0.5f}, false, false},
        {"null, " + is5, {.intParam = 4}, false, false},
        {"null, " + is5, {.intParam = 5}, true, true},
        {is5 + ", " + half, {.intParam = 5}, true, false},
    };
    for (const auto& [conditions, event, any, all] : cases) {
        const auto matches = [&](const char* mode) {
            return FromJson<Goal>(Json::Parse(Format(R"({{ "combineMode": "{0}", "conditions": [{1}] }})", mode, conditions))).Match(event);
        };
        EXPECT_EQ(matches("Any"), any) << conditions;
        EXPECT_EQ(matches("All"), all) << conditions;
    }
    EXPECT_EQ(Goal::Advanced(3, {.amount = -2}), 4);
    EXPECT_EQ(Goal::Advanced(3, {.amount = 7}), 10);
}

class Goals : public LedgersTest {
protected:
    static void Set(int id, int progress, bool completed = false, bool claimed = false) {
        Achievements().GetOrCreateProgress(id) = {id, progress, completed, claimed};
    }
    static std::vector<int> IdsOf(const std::vector<AchievementShowData>& views) {
        std::vector<int> ids;
        for (const AchievementShowData& view : views) ids.push_back(view.def->id);
        return ids;
    }
};

TEST_F(Goals, AreSortedInEachOrder) {
    Set(11, 0);
    Set(1, 50);
    Set(8, 60);
    Set(2, 7, true);  // more than required
    Set(5, 1, true);
    Set(4, 1, true, true);
    // The first ones, so that a new achievement changes nothing here.
    const auto sorted = [](AchievementSortBy order) {
        std::vector<int> ids = IdsOf(FillAchievementViews({}, order));
        std::erase_if(ids, [](int id) { return id > 11; });
        return ids;
    };
    EXPECT_THAT(sorted(AchievementSortBy::IdAsc), ElementsAre(1, 2, 3, 4, 5, 6, 7, 8, 9, 11));
    EXPECT_THAT(sorted(AchievementSortBy::ClaimableFirst_ThenProgressDesc), ElementsAre(2, 5, 4, 8, 1, 11, 3, 6, 7, 9));
    EXPECT_THAT(sorted(AchievementSortBy::State), ElementsAre(2, 5, 1, 11, 3, 6, 7, 8, 9, 4));
    EXPECT_THAT(sorted(AchievementSortBy::ProgressDesc), ElementsAre(2, 4, 5, 8, 1, 11, 3, 6, 7, 9));
    EXPECT_THAT(sorted(AchievementSortBy::ClaimableFirst_ThenSortRule_ThenProgressDesc), ElementsAre(2, 5, 1, 8, 3, 9, 4, 7, 11, 6));
    EXPECT_EQ(IdsOf(FillAchievementViews({}, AchievementSortBy::IdAsc, false)).back(), 1);

    EXPECT_THAT(IdsOf(BuildShortTargets(4)), ElementsAre(2, 5, 1, 8));
    EXPECT_THAT(IdsOf(BuildShortTargets(9, {.inProgress = false})), ElementsAre(2, 5));
    EXPECT_THAT(BuildShortTargets(0), testing::IsEmpty());
    EXPECT_EQ(FillAchievementViews({}, AchievementSortBy::IdAsc)[1].progress, 1);
}

TEST_F(Goals, UnknownAchievementsAreNamedByTheirIdAndKept) {
    AchievementDefinition stranger;
    stranger.id = 999;
    EXPECT_EQ(stranger.Title(), "Achievement#999");
    EXPECT_EQ(stranger.SteamAchievementIdFromCfg(), "ACH_999");
    EXPECT_FALSE(stranger.TryGetPreviewReward());

    Set(998, 3, true);
    Set(999, 3, true, true);
    Achievements().MarkDirty();
    app.Step();
    GameManager::instance()->LoadAllModules();
    EXPECT_TRUE(Achievements().IsClaimed(999));
    EXPECT_EQ(Achievements().GetCompletedAchievementCount(), 2);
    EXPECT_FALSE(Achievements().HasUnReward()) << "the mark would stay for ever";
    EXPECT_FALSE(Achievements().IsClaimed(998)) << "whoever knows it still pays";
}

// Claiming may complete another achievement during the announcement.
TEST_F(Goals, AnnouncementsNestAndNameTheirOwnAchievement) {
    auto& definitions = AchievementDefinitionDataManager::instance()->achievementDefinitionDatas;
    definitions[8].triggerEventType = AchievementEventType::CompleteAchievement;
    definitions[8].targetValue = 1;
    definitions[7].triggerEventType = AchievementEventType::CostFodder;
    definitions[7].targetValue = 5;
    GameManager::instance()->LoadAllModules();

    std::vector<std::string> heard;
    const Object listener;
    Visitor::EventCenter()->AddListener(TRIGGER_BATTLEMESSAGE, &listener, [&](BattleMessageTriggerType trigger) {
        heard.push_back(Format("{0} {1}", NameOfMember(trigger), Achievements().GetLastAchievementMessageID(trigger)));
    });
    Achievements().Fulfil(*Achievements().GetDefinition(1));
    EXPECT_TRUE(Achievements().TryClaim(1));
    EXPECT_THAT(heard, ElementsAre("AchievementComplete 1", "AchievementComplete 9", "AchievementReward 1"));
    EXPECT_EQ(Achievements().GetLastAchievementMessageID(BattleMessageTriggerType::AchievementComplete), 0);

    FodderManager::Instance()->Add(15, 7);
    EXPECT_EQ(Achievements().GetProgressValue(8), 0);
    FodderManager::Instance()->Add(15, -4);
    EXPECT_EQ(Achievements().GetProgressValue(8), 4);
}

TEST_F(Goals, AnAchievementWithoutARequirementIsCompletedAtTheFirstCheck) {
    auto& definitions = AchievementDefinitionDataManager::instance()->achievementDefinitionDatas;
    for (const int index : {8, 10}) definitions[index].targetValue = 0;
    RowOf(12).autoReward = true;
    Achievements().SpecialCheckProgress();
    RowOf(12).autoReward = false;
    EXPECT_TRUE(Achievements().CanClaim(9));
    EXPECT_EQ(Achievements().GetProgressRatio01(9), 1);
    EXPECT_TRUE(Achievements().IsClaimed(12));
    EXPECT_FALSE(Visitor::Window()->HasOpened());
}

struct RecordingPlatform : DefaultSocialPlatform {
    void OnSetAchievementStatImplement(const std::string& id, int value) override { told.push_back(Format("{0} {1}", id, value)); }
    void OnUnlockAchievementImplement(const std::string& id) override { told.push_back(id); }
    std::vector<std::string> told;
};

TEST_F(Goals, ProgressOfLongAchievementsIsReportedInSteps) {
    RowOf(1).showOnSteam = true;
    AchievementDefinitionDataManager::instance()->achievementDefinitionDatas.front().targetValue = 1000;
    const auto platform = std::make_shared<RecordingPlatform>();
    SocialManager::Instance()->Init(platform);

    for (const int amount : {5, 7, 3, 9, 1, 2000, 1}) Happen({.amount = amount});
    EXPECT_THAT(platform->told, ElementsAre("STAT_ACH_1 5", "STAT_ACH_1 15", "STAT_ACH_1 25", "STAT_ACH_1 1000", "ACH_1"));

    platform->told.clear();
    Achievements().SyncAllAchievementDataToPlatform();
    EXPECT_THAT(platform->told, ElementsAre("STAT_ACH_1 1000", "ACH_1"));
    RowOf(1).showOnSteam = false;
}

// ---- Quests

class Errands : public Goals {
protected:
    static std::vector<BattlePassQuestRuntimeDefinition>& Definitions() {
        return BattlePassQuestDataManager::instance()->BattlePassQuestDatas;
    }
    static VSBattlePassController& Offer() { return *Session().BattlePassController; }
    static std::set<int> Offered() {
        std::set<int> ids;
        for (const BattlePassQuestData& quest : Offer().availableQuests) ids.insert(quest.id);
        return ids;
    }
    void BeginWith(size_t definitions) {
        while (Definitions().size() > definitions) Definitions().pop_back();
        Begin();
    }
};

TEST_F(Errands, AQuestCanBeExchangedForTheRemainingOne) {
    OpenThePass();
    FodderManager::Instance()->Add(GlobalDefine::Instance()->battlePassRefreshFodderID, 2);
    BeginWith(4);
    const std::set<int> before = Offered();
    ASSERT_EQ(before.size(), 3u);
    const int left = 1 + 2 + 3 + 4 - std::accumulate(before.begin(), before.end(), 0);

    const int first = Offer().availableQuests.front().id, last = Offer().availableQuests.back().id;
    Offer().RequestRefreshQuest(first);
    EXPECT_EQ(Offer().availableQuests.front().id, left);
    Offer().RequestRefreshQuest(last);  // a new round begins
    EXPECT_EQ(Offer().availableQuests.back().id, first);
    Offer().RequestRefreshQuest(left);
    EXPECT_EQ(Offer().availableQuests.front().id, left) << "there was no swap left";
    EXPECT_EQ(FodderManager::Instance()->Owned(GlobalDefine::Instance()->battlePassRefreshFodderID), 2);
}

TEST_F(Errands, FewerQuestsGiveFewerCards) {
    OpenThePass();
    FodderManager::Instance()->Add(GlobalDefine::Instance()->battlePassRefreshFodderID, 2);
    BeginWith(2);
    EXPECT_EQ(Offered().size(), 2u);
    Offer().RequestRefreshQuest(Offer().availableQuests.front().id);
    EXPECT_EQ(Offer().canRefreshTimes, 2);

    BeginWith(0);
    EXPECT_FALSE(Visitor::Window()->HasInputBlocker());
}

}  // namespace
}  // namespace tallivar
