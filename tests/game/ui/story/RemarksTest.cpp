// Battle messages in a run.
#include "game/battle/run/BattleMessages.h"
#include "game/battle/run/messages/GlobalMesseageController.h"
#include "game/meta/achievements/AchievementManager.h"
#include "tests/screens/run/RunTest.h"

namespace tallivar {

namespace {

class Remarks : public RunTest {
protected:
    static GlobalMessagePlayManager& Player() { return GlobalMesseageController::Instance()->playManager; }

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
    EXPECT_EQ(SaidAt(EliteAppeared), 16);
    EXPECT_EQ(SaidAt(EliteAppeared), std::nullopt);

    Spawn("unsent_letter", 6, 0);
    EXPECT_EQ(Player().CurrentMessage(), 17);
    EXPECT_EQ(SaidAt(FirstBossAppeared), 2);
}

TEST_F(Remarks, TellOfAHeroWhoHasBeenEarned) {
    Begin();
    Player().Stop();
    AchievementManager& achievements = *AchievementManager::Instance();
    achievements.Fulfil(*achievements.GetDefinition(3));
    EXPECT_EQ(Player().CurrentMessage(), 27);
}

TEST_F(Remarks, WaitTheirTurnCanBeClickedThroughAndEndWithTheRun) {
    Begin();
    Player().Stop();
    Player().PlayData({2, 3});
    Player().PlayData({4, 5});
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
