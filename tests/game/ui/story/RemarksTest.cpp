// Battle messages in a run.
#include <set>

#include "engine/core/fields/JsonFields.h"
#include "engine/ui/Visible.h"
#include "engine/ui/drawing/Group.h"
#include "engine/ui/places/Rect.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/config/table/TableSet.h"
#include "game/meta/achievements/AchievementManager.h"
#include "game/run/messages/BattleMessageData.h"
#include "game/run/messages/BattleMessages.h"
#include "game/run/messages/GlobalMesseageController.h"
#include "game/run/records/VSBattleDataController.h"
#include "game/run/records/VSBattlePassController.h"
#include "game/run/spawning/VSEnemySpawnController.h"
#include "game/run/waves/VSBattleWaveController.h"
#include "tests/screens/run/RunTest.h"
#include "tests/screens/run/pilot/Glance.h"

namespace tallivar {

namespace {

// Checks which remark a moment of battle brings up, how long remarks wait or last, and where their
// slip is drawn. A moment is reported by the test or arises from the run, a row whose conditions
// hold is picked, and its id becomes the player's current message. Other tests hand ids to
// PlayData and so bypass the choice. The player belongs to the run and may already be speaking
// after Begin, so tests stop it before they look for a certain remark.
class Remarks : public RunTest {
protected:
    static GlobalMessagePlayManager& Player() { return GlobalMesseageController::Instance()->playManager; }

    // Stops the player first, so that the answer belongs to this trigger and not to an earlier
    // remark. The id is read with no frame in between, and nullopt means that no row applied.
    static std::optional<int> SaidAt(BattleMessageTriggerType trigger) {
        Player().Stop();
        TriggerBattleMessage(trigger);
        return Player().CurrentMessage();
    }
};

TEST_F(Remarks, DependOnTheHeroAndOnWhetherItIsTheFirstTime) {
    using enum BattleMessageTriggerType;
    Begin("odo 201 1 calm");
    EXPECT_THAT(Player().CurrentMessage(), testing::Optional(testing::AnyOf(12, 13)));
    EXPECT_EQ(SaidAt(PlayerDeadNotRevive), 24);
    // The same moment is reported twice in a row. The remark belongs to the first time, so the
    // second report brings up nothing.
    EXPECT_EQ(SaidAt(EliteAppeared), 16);
    EXPECT_EQ(SaidAt(EliteAppeared), std::nullopt);

    // No trigger is sent by hand here: the appearance of the creature itself has to cause the
    // remark.
    Spawn("unsent_letter", 6, 0);
    EXPECT_EQ(Player().CurrentMessage(), 17);
    EXPECT_THAT(SaidAt(FirstBossAppeared), testing::Optional(testing::AnyOf(2, 35, 36)));
}

TEST_F(Remarks, AnnounceABossThatAnotherOneLeftBehind) {
    Begin("neva 101 1 calm");
    Player().Stop();
    // Pretends that one boss has already been beaten before the next one appears through the run's
    // own spawner. Several rows fit, and the point is that one of them is said.
    Session().Data->killBossCount = 1;
    Session().Spawn->Spawn("empty_chair", {4, 0, 0});
    EXPECT_THAT(Player().CurrentMessage(), testing::Optional(testing::AnyOf(2, 17, 18, 35, 36)));
}

TEST_F(Remarks, NameABossOnlyWhileItIsThere) {
    using enum BattleMessageTriggerType;
    Begin("neva 101 1 calm");
    // These are the remarks that name a particular boss. Each pair below lists those that its boss
    // may bring up, and the last boss has none.
    const std::set named{19, 21, 44, 45};
    for (const auto& [boss, own] :
         {std::pair{"last_ferry", std::set{19, 21}}, {"returned_letter", {44}}, {"empty_chair", {45}}, {"letter_first_act", {}}}) {
        CharacterTotalController& present = Spawn(boss, 6, 0);
        std::set<int> said;
        // The choice among fitting rows varies, so it is repeated until each has very likely come
        // up. With five equally likely rows, 40 draws would miss a given one with a chance of
        // 0.8^40, about 0.00013.
        for (int times = 0; times < 40; ++times) {
            for (const auto moment : {FinalBossAppeared, FinalBossDefeated}) said.insert(*SaidAt(moment));
        }
        // Remarks that suit any boss are dropped, which leaves exactly the named ones for the
        // comparison.
        std::erase_if(said, [&](int remark) { return !named.contains(remark); });
        EXPECT_EQ(said, own) << boss;
        // The boss has to be gone before the next one arrives, or its remarks would still be
        // allowed.
        present.Eliminate();
        app.Run(2);
    }
}

// Each wave is shortened, and every creature dies at once.
TEST_F(Remarks, OfAWholeRunNameEachBossAndEachTide) {
    using enum BattleMessageTriggerType;
    Begin("neva 101 1");
    Qa("/tgm 1");
    std::vector<BattleMessageTriggerType> moments;
    Visitor::EventCenter()->AddListener(TRIGGER_BATTLEMESSAGE, &log, [&](BattleMessageTriggerType moment) {
        // Relies on the order of the enum: the appearances, defeats and tides must lie between
        // these two values.
        if (moment >= FirstBossAppeared && moment <= EnterSurviveTideFinal) moments.push_back(moment);
    });
    app.Run(0.1f);
    // The number of turns is a limit for a run that gets stuck. Normally the loop ends together
    // with the run.
    for (int turns = 0; turns < 300 && RunReport::IsRunUnderWay(); ++turns) {
        const bool isFighting = !Visitor::Window()->HasInputBlocker() && !TakeGlance().tideClock;
        if (isFighting && Session().Wave->isBossWave) {
            // Gives the boss time to appear and be announced before everything is killed.
            // Otherwise its appearance could be absent from the recorded moments.
            Play("run 4s");
            if (!RunReport::IsRunUnderWay()) break;  // The run has already ended.
            Qa("/killall");
        } else if (isFighting) {
            Qa("/swt 300");
        }
        Play(isFighting ? "pilot good 2s" : "pilot good 12s");
    }
    // The listener writes into a local vector, so it must be removed before the test returns.
    Visitor::EventCenter()->RemoveListenersOf(&log);
    EXPECT_EQ(Report().outcome, "won") << Report().ToJson();
    EXPECT_THAT(moments,
                testing::ElementsAre(FirstBossAppeared, FirstBossDefeated, EnterSurviveTideNormal, SecondBossAppeared, SecondBossDefeated,
                                     EnterSurviveTideNormal, FinalBossAppeared, FinalBossDefeated, EnterSurviveTideFinal));
}

TEST_F(Remarks, MayDependOnAnAchievementAndOnTheErrand) {
    using enum BattleMessageTriggerType;
    Begin();
    // Asks a single row directly whether it fits, without the player or the table.
    const auto holds = [](BattleMessageTriggerType trigger, std::string_view condition) {
        BattleMessageData entry;
        FromJson(entry, Json::Parse("{ \"conditions\": [" + std::string(condition) + "] }"));
        return entry.IsSatisfy(trigger);
    };
    const AchievementDefinition& letter = *AchievementManager::Instance()->GetDefinition(2);
    constexpr std::string_view isDone = R"({ "is": "AchievementProgressCondition", "achievementID": 2, "targetProgress": 1 })";
    EXPECT_FALSE(holds(AchievementComplete, isDone));
    AchievementManager::Instance()->Fulfil(letter);
    EXPECT_TRUE(holds(AchievementComplete, isDone));
    EXPECT_TRUE(holds(AchievementReward, isDone));
    EXPECT_FALSE(holds(EnterBattle, isDone)) << "it speaks of achievements only";

    constexpr std::string_view ofPass1 = R"({ "is": "CurrentBattlePassQuestPassID", "battlePassQuestID": 1 })",
                               ofOthers = R"({ "is": "CurrentBattlePassQuestPassID", "battlePassQuestID": 1, "revert": true })";
    // With no errand chosen, the reverted condition is false as well. Reverting means another
    // errand, not the lack of one.
    EXPECT_FALSE(holds(SelectedBattlePassQuest, ofPass1) || holds(SelectedBattlePassQuest, ofOthers)) << "none is chosen";
    Session().BattlePassController->currentBattlePassQuest.emplace().BattlePassID = 1;
    EXPECT_TRUE(holds(SelectedBattlePassQuest, ofPass1));
    EXPECT_FALSE(holds(SelectedBattlePassQuest, ofOthers));
    Session().BattlePassController->currentBattlePassQuest.reset();
}

TEST_F(Remarks, DoNotCoverTheStick) {
    Begin();
    // The touch brings up the stick, whose knob must be visible for the comparison of the two
    // boxes.
    Play("touch 0 300 800 400 800 0.5s");
    Player().PlayData({2});
    app.Run(0.2f);
    const Rect *slip = FindVisible("Message"), *knob = FindVisible("Knob");
    ASSERT_TRUE(slip && knob);
    EXPECT_TRUE(slip->ScreenBox().Within(knob->ScreenBox()).Empty());
}

TEST_F(Remarks, FadeWhereTheyCoverTheHero) {
    Play("size 2400 1080");
    Begin("neva 101 1 calm");
    // Starts the remark anew for each measurement and waits half a second, so that a fade has had
    // time to act.
    const auto alphaOfARemark = [this] {
        Player().Stop();
        Player().PlayData({2});
        app.Run(0.5f);
        return FindVisible("Message")->Need<Group>().Alpha();
    };
    EXPECT_EQ(alphaOfARemark(), 1);
    Play("touch 0 300 800 100 800 2.3s");
    EXPECT_LT(alphaOfARemark(), 0.5f);
}

TEST_F(Remarks, WaitWhileTheOptionsAreOpen) {
    Begin("neva 101 1 calm");
    Player().Stop();
    Player().PlayData({2, 3});
    // If the 8 s in the options counted, 10 s would have passed and the second remark would have
    // had its turn. Only 2 s count, so the first is still shown.
    Play("run 1s\npress Escape\nrun 8s\npress Escape\nrun 1s");
    EXPECT_EQ(Player().CurrentMessage(), 2);
    EXPECT_TRUE(FindVisible("Message"));
}

TEST_F(Remarks, AreShownAtThePositionFromTheirRow) {
    // The two rows differ in posIndex alone, so a difference in height can come from nothing else.
    // The tables must be in use before the run begins.
    TableSet tables{TableFiles::OfTheGame().Put("Config/BattleMessage",
                                                "id,icon,describe,time,posIndex\n#\n!\n"
                                                "1,tom,89_2,3,0\n2,tom,89_2,3,1\n")};
    const TableSet::Use inUse(tables);
    Begin();
    float heights[2];
    for (const int place : {0, 1}) {
        Player().Stop();
        Player().PlayData({place + 1});
        app.Run(0.5f);
        heights[place] = FindVisible("Message")->ScreenBox().Centre().y;
    }
    EXPECT_GT(heights[1], heights[0] + 50);
}

TEST_F(Remarks, ReportAnUnlockedHero) {
    Begin();
    Player().Stop();
    AchievementManager& achievements = *AchievementManager::Instance();
    achievements.Fulfil(*achievements.GetDefinition(3));
    EXPECT_EQ(Player().CurrentMessage(), 27);
}

TEST_F(Remarks, EndWithTheRoom) {
    Begin("neva 101 1 calm");
    Player().Stop();
    Player().PlayData({2, 3});
    // Changing the wave has to drop the waiting remark 3 as well as the current one, or it would
    // move up.
    Qa("/setwave 5");
    EXPECT_EQ(Player().CurrentMessage(), std::nullopt);
}

TEST_F(Remarks, WaitTheirTurnCanBeClickedThroughAndEndWithTheRun) {
    Begin();
    Player().Stop();
    Player().PlayData({2, 3});
    Player().PlayData({4, 5});
    // After 3.6 s the first remark is over and the second is still being written, which is why it
    // takes one click to complete it and another to reach the next request.
    app.Run(3.6f);
    EXPECT_EQ(Player().CurrentMessage(), 3);

    Player().OnUserClickAdvance();
    EXPECT_EQ(Player().CurrentMessage(), 3) << "the first click completes the line";
    Player().OnUserClickAdvance();
    EXPECT_EQ(Player().CurrentMessage(), 4);

    VSBattleManager::instance()->ReturnToBase();
    app.Run(1);
    EXPECT_EQ(Player().CurrentMessage(), std::nullopt);
}

}  // namespace

}  // namespace tallivar
