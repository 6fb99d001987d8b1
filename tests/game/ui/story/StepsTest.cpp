// The queue of tutorial steps, without the rest of the tutorial.
#include "engine/input/Devices.h"
#include "engine/ui/Visible.h"
#include "engine/ui/drawing/Picture.h"
#include "engine/ui/places/Rect.h"
#include "game/story/tutorial/TutorialDataPlayManager.h"
#include "game/story/tutorial/UI_Win_BattleMessageMask.h"
#include "game/story/windows/UI_Win_BattleMessage.h"
#include "game/ui/battle/cards/windows/HoldButton.h"
#include "game/ui/battle/rewards/RewardWindows.h"
#include "tests/screens/run/RunTest.h"

namespace tallivar {

namespace {

using enum TutorialType;

// Queues tutorial steps on a player of its own and checks their order, their presses and how they
// end. Ask gives each request plain steps and notes its type when it ends, while tests about a
// button pass their own steps to PlayData. Where the player must follow single frames or a button,
// the tests call Tick themselves. The destructor stops the player, so no step stays open after a
// test.
class Steps : public RunTest {
protected:
    Steps() { Begin(); }
    ~Steps() override { player.Stop(); }

    // Requests steps and records when they end.
    void Ask(TutorialType type, int stepCount, std::function<void()> then = {}) {
        std::vector<TutorialStep> steps(stepCount);
        for (TutorialStep& step : steps) step.battleMessageID = 101;
        // The type is noted before the extra callback runs, so a callback that throws or asks for
        // more still leaves its entry.
        player.PlayData(type, steps, [this, type, then] {
            ended.push_back(type);
            if (then) then();
        });
    }

    TutorialDataPlayManager player;
    std::vector<TutorialType> ended;
};

TEST_F(Steps, AreShownInTheOrderOfTheirRequests) {
    // The request made inside the callback joins the end of the queue, behind SecondShop. LevelUp
    // has no steps: it is never current but still ends in its turn. The exception is logged and
    // does not hold up the queue.
    Ask(FirstShop, 2, [this] { Ask(ThirdShop, 1); });
    Ask(LevelUp, 0);
    Ask(SecondShop, 1, [] { throw std::runtime_error("no matter"); });
    EXPECT_TRUE(player.IsPlayingOrQueued(LevelUp));
    for (const TutorialType expected : {FirstShop, FirstShop, SecondShop, ThirdShop}) {
        EXPECT_EQ(player.CurrentType(), expected);
        EXPECT_TRUE(UI_Win_BattleMessageMask::IsOpened());
        player.ManualAdvanceCurrentStep();
    }
    EXPECT_EQ(player.CurrentType(), std::nullopt);
    EXPECT_FALSE(UI_Win_BattleMessageMask::IsOpened());
    EXPECT_THAT(ended, testing::ElementsAre(FirstShop, LevelUp, SecondShop, ThirdShop));
    EXPECT_THAT(std::exchange(log.errors, {}), testing::ElementsAre(testing::HasSubstr("no matter")));
}

TEST_F(Steps, NeedOnePressForTheTextAndOneForTheStep) {
    Ask(FirstShop, 2);
    Play("run 0.1s\npress E\nrun 0.1s");
    EXPECT_FALSE(UI_Win_BattleMessage::IsTyping());
    // Two clicks with no time between them must not finish both steps. The second step is still
    // there and takes another click later.
    player.OnMaskClicked();
    player.OnMaskClicked();
    EXPECT_EQ(player.CurrentType(), FirstShop);
    app.Run(0.6f);
    player.OnMaskClicked();
    EXPECT_EQ(player.CurrentType(), std::nullopt);
}

TEST_F(Steps, LetTheirTargetBePressedWhileTheLineIsStillTyped) {
    Play("reward level 1301\nrun 1.5s");
    player.PlayData(LevelUp, {{.battleMessageID = 108, .getRectType = TutorialMaskGetRectType::LevelUpGetButton, .clickMask = true}});
    Play("run 0.1s\nhold BtnGet 0.7s");
    EXPECT_TRUE(UI_Win_BattleMessage::IsTyping());
    EXPECT_FALSE(Visitor::Window()->IsOpened<UI_Win_LevelUPReward>());
}

TEST_F(Steps, ThatEndWhileTheirButtonIsHeldLeaveItEmpty) {
    Play("reward level 1301\nrun 1.5s");
    player.PlayData(LevelUp, {{.battleMessageID = 108, .getRectType = TutorialMaskGetRectType::LevelUpGetButton, .clickMask = true}});
    Play("run 3s");
    const Picture& fill = *Ref(FindVisible("BtnGet"))->Need<HoldButton>().fill;
    The<Devices>().ReportKey(Key::E, true);
    // The step ends while E is still down, after the button has begun to fill. Stopping must not
    // leave it partly filled.
    for (int frame = 0; frame < 12; ++frame) {
        app.Step();
        player.Tick();
    }
    EXPECT_TRUE(fill.Enabled());
    player.Stop();
    The<Devices>().ReportKey(Key::E, false);
    app.Run(0.1);
    EXPECT_FALSE(fill.Enabled());
}

TEST_F(Steps, CanBeJumpedToAndAdvanceByThemselves) {
    Ask(FirstShop, 3);
    // Of three steps, 7 and -1 are out of range and change nothing. From step 1 the routine moves
    // on after 0.5 s, so one manual advance ends the last step.
    player.PlayStep(7);
    player.PlayStep(-1);
    player.PlayStep(1);
    const RoutineHandle next = Hero().Start(player.AutoNextCoroutine(0.5f));
    app.Run(0.3f);
    EXPECT_TRUE(ended.empty());
    app.Run(0.6f);
    player.ManualAdvanceCurrentStep();
    EXPECT_THAT(ended, testing::ElementsAre(FirstShop));
}

TEST_F(Steps, ContinueWithoutAMissingTarget) {
    // No reward window is open, so the button cannot be found. The step waits a while, then gives
    // up and can be pressed away.
    player.PlayData(LevelUp, {{.battleMessageID = 108, .getRectType = TutorialMaskGetRectType::LevelUpGetButton, .clickMask = true}});
    Play("run 1s\npress E\npress E\nrun 0.5s");
    player.Tick();
    EXPECT_TRUE(player.WaitsForTarget());
    app.Run(1);
    player.Tick();
    EXPECT_FALSE(player.WaitsForTarget());
    Play("press E\nrun 0.1s");
    EXPECT_EQ(player.CurrentType(), std::nullopt);
}

}  // namespace

}  // namespace tallivar
