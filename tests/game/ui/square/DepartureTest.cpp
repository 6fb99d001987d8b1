// Leaving the square for a run, and what can interrupt that.
#include "engine/core/time/Time.h"
#include "engine/input/ScriptPad.h"
#include "engine/timeline/Director.h"
#include "engine/ui/Visible.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/loading/BaseLevelManager.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/state/progress/PlayerManager.h"
#include "game/state/progress/UnlockManager.h"
#include "game/ui/hub/departure/UI_Win_AgentSkillChoice.h"
#include "game/ui/hub/menu/UI_View_Menu.h"
#include "game/ui/hub/square/UI_View_OutSide.h"
#include "game/ui/hub/square/UI_Win_GeneralFunctionUnlockShow.h"
#include "game/world/hub/BaseMapInitter.h"
#include "game/world/hub/FerryDeparture.h"
#include "tests/screens/hands/Sounds.h"
#include "tests/screens/run/RunTest.h"

namespace tallivar {
namespace {

class Departure : public RunTest {
protected:
    void EnterSquare() { Play("skip-tutorial\nrun 8s\nclick Start\nexpect walk 20s\nrun 2s"); }
    static void ClickReady() { UI_Win_AgentSkillChoice::Instance()->OnClickReady(); }
};

TEST_F(Departure, AnotherRunTakesFivePressesAndTenSeconds) {
    Play("begin neva 101 1\nrun 2s\nqa /suicide\npilot new end\nrun 3s");
    const double start = Time::UnscaledNow();
    Play("pad A");
    EXPECT_TRUE(RunUntil([] { return Visitor::View()->IsCurrentView<UI_View_OutSide>(); }));
    The<ScriptPad>().Push(PadStick::LeftStick, {0, 1});
    EXPECT_TRUE(RunUntil([] { return FindVisible("Night ferry"); }));
    The<ScriptPad>().Push(PadStick::LeftStick, {});
    Play("pad Y\nrun 0.4s\npad A\nrun 0.4s\npad A\nrun 0.4s\npad A\nrun 0.4s\npad A\nexpect \"Wave 1\" 20s");
    EXPECT_LT(Time::UnscaledNow() - start, 10);
}

TEST_F(Departure, EveryPressOnTheWayToItIsHeard) {
    EnterSquare();
    Play("earn wick\nopen UI_Win_LevelChoice\nrun 0.5s\npad A");
    EXPECT_TRUE(IsHeard("UIFocus")) << "the first press brings the marker";
    Play("run 0.5s\npad A");
    EXPECT_TRUE(IsHeard("UIFocus")) << "the chosen tide leads to the button";
    Play("run 0.5s\npad A\nexpect \"Who goes tonight?\"\nrun 1s\npad RB");
    EXPECT_TRUE(IsHeard("UITab")) << "another hero";
    Play("run 0.5s\npad A");
    EXPECT_TRUE(IsHeard("UIFocus")) << "the chosen special attack leads to the button";
}

TEST_F(Departure, StartsWithoutATimelineToo) {
    EnterSquare();
    FerryDeparture::CurrentInstance()->director = nullptr;
    Play("open UI_Win_AgentSkillChoice");
    ClickReady();
    Play("expect \"Wave 1\" 20s");
    EXPECT_EQ(VSBattleManager::instance()->BattleSessionGeneration(), 1);
}

TEST_F(Departure, NewPlacesAreNotPresentedDuringADeparture) {
    EnterSquare();
    UnlockManager::Instance()->globalUnlock = true;
    Play("open UI_Win_LevelChoice\nopen UI_Win_AgentSkillChoice");
    ClickReady();
    bool wasPresented = false;
    EXPECT_TRUE(RunUntil([&] {
        wasPresented |= UI_Win_GeneralFunctionUnlockShow::Instance()->IsOpen();
        return FindVisible("Wave 1");
    }));
    EXPECT_FALSE(wasPresented);
    EXPECT_TRUE(PlayerManager::Instance()->PlayerData().unlockedFunctions.empty());
}

// Boarding takes 66 frames. Then the scene of the run begins to load.
TEST_F(Departure, LeavingForTheMenuAtAnyMomentStartsNoRun) {
    EnterSquare();
    for (int frames = 0; frames < 80; ++frames) {
        SCOPED_TRACE(frames);
        Play("open UI_Win_AgentSkillChoice");
        ClickReady();
        for (int frame = 0; frame < frames; ++frame) app.Step();
        Visitor::Level()->BackToMenu();
        Play("run 2s");
        ASSERT_TRUE(Visitor::View()->IsCurrentView<UI_View_Menu>());
        EXPECT_EQ(VSBattleManager::CurrentSession(), nullptr);
        EXPECT_FALSE(FerryDeparture::IsInProgress());

        Play("click Start\nexpect walk 20s\nrun 1s\nhold D 0.3s");
        ASSERT_GT(BaseMapInitter::CurrentInstance()->CurrentRole()->Position().x, 1);
    }
}

}  // namespace
}  // namespace tallivar
