#include "engine/core/System.h"
#include "engine/core/files/Disk.h"
#include "engine/core/files/Preferences.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/pointers/Pointers.h"
#include "game/Framework/loading/BaseLevelManager.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/Framework/ticks/BattleFlags.h"
#include "game/state/settings/LocalSettings.h"
#include "game/ui/hub/menu/UI_View_Menu.h"
#include "tests/game/ui/options/OptionsTest.h"
#include "tests/screens/hands/Sounds.h"
#include "tests/screens/hands/Unreachable.h"

namespace tallivar {
namespace {

using OptionWindow = OptionsTest;

TEST_F(OptionWindow, OnePressOfEscapeDoesOneThing) {
    for (const bool open : {true, false, true}) {
        Do({"hold Escape 1s"});
        EXPECT_EQ(IsOpen(), open);
    }
}

TEST_F(OptionWindow, ADoublePressOfEscapeClosesItAndOpensNothing) {
    Open();
    Play("press Escape\nrun 0.38s\npress Escape\nrun 0.4s");
    EXPECT_FALSE(IsOpen());
    Do({"press Escape"});
    EXPECT_TRUE(IsOpen());
}

TEST_F(OptionWindow, TheMouseRestsOnceAKeyConfirms) {
    Open();
    Do({"move Slider_Sounds"});
    EXPECT_FALSE(The<Pointers>().MouseRests());
    Do({"press E"});
    EXPECT_TRUE(The<Pointers>().MouseRests());
}

TEST_F(OptionWindow, EscapeClosesItAlsoUnderATip) {
    Open();
    Do({"click Toggle_UseMouseMove", "press Escape"});
    EXPECT_FALSE(IsOpen());
}

TEST_F(OptionWindow, TheMarkerIsHeardWhenThePlayerMovesIt) {
    Open();
    EXPECT_EQ(Focus(), "Slider_Music");
    EXPECT_FALSE(IsHeard("UIFocus"));
    Play("press S");
    EXPECT_TRUE(IsHeard("UIFocus"));
}

TEST_F(OptionWindow, TheModeDeterminesTheExitButtonsAndTheFirstPageIsShown) {
    const struct {
        UIParam param;
        std::string_view returnLabel;
        bool inBattle;
    } cases[] = {{nullptr, "To the title", true},
                 {OptionWindowOpenParam::CreateMenu(), "Back", false},
                 {OptionWindowOpenParam::CreateBattle(), "To the title", true},
                 {OptionWindowOpenParam::CreateOutside(), "To the title", false}};
    for (const auto& [param, returnLabel, inBattle] : cases) {
        Open(param);
        EXPECT_TRUE(Shows("Slider_Music"));
        Do({"click Tab_Leave"});
        EXPECT_TRUE(Shows(returnLabel));
        EXPECT_EQ(Shows("Button_giveUp"), inBattle);
        EXPECT_EQ(Shows("Button_exit"), !inBattle);
        Do({"click Button_close"});
    }
}

TEST_F(OptionWindow, NothingOnAnyPageIsOutOfReach) {
    for (const UIParam& mode : {OptionWindowOpenParam::CreateMenu(), OptionWindowOpenParam::CreateBattle()}) {
        Open(mode);
        for (const char* turn : {"click Tab_Settings", "click Tab_Keys", "click Tab_Gamepad", "click Tab_Leave"}) {
            Do({turn});
            EXPECT_THAT(Unreachable(*UI_Win_Option::Instance()), testing::IsEmpty()) << turn;
        }
        Do({"press Escape"});
    }
}

TEST_F(OptionWindow, ClosedActionsRunOnceAndInOrderAfterTheMotion) {
    std::string trace;
    Open(OptionWindowOpenParam::CreateOutside([&] { trace += "opener "; }));
    UI_Win_Option::Instance()->Close([&] { trace += "closer "; });
    UI_Win_Option::Instance()->Close([&] { trace += "late "; });
    EXPECT_EQ(trace, "");
    app->Run(0.5);
    Open();
    Do({"click Tab_Leave", "click Button_return"});
    EXPECT_FALSE(IsOpen());
    EXPECT_EQ(trace, "opener closer ");
}

TEST_F(OptionWindow, WhatWasSetIsOnTheDiskOnceItCloses) {
    const auto isSaved = [] { return Disk::Real().Read(The<Preferences>().File()).value_or("").find("0.3125") != std::string::npos; };
    Open();
    LocalSettings::SetFloat(SettingKey::musicVolume, 0.3125f);
    app->Step();
    EXPECT_FALSE(isSaved());
    UI_Win_Option::Instance()->Close();
    app->Step();
    EXPECT_TRUE(isSaved());
}

TEST_F(OptionWindow, QuittingAsksFirst) {
    Do({"click Button-Setting", "click Tab_Leave", "click Button_exit", "expect \"Leave the harbour?\"", "press Escape"});
    EXPECT_TRUE(IsOpen());
    EXPECT_FALSE(The<System>().WantsToQuit());
    Do({"click Button_exit", "click BtnConfirm"});
    EXPECT_TRUE(The<System>().WantsToQuit());
}

TEST_F(OptionWindow, TheWayToTheTitleWorksTwice) {
    for (int round = 0; round < 2; ++round) {
        Do({"skip-tutorial", "click Start", "run 2s", "press Escape", "click Tab_Leave", "click \"To the title\"", "run 2s"});
        EXPECT_TRUE(Visitor::View()->IsCurrentView<UI_View_Menu>());
    }
}

TEST_F(OptionWindow, GivingUpEndsTheRunOnceConfirmed) {
    BattleFlags::Now().isStartBattle = true;
    Open(OptionWindowOpenParam::CreateBattle());
    Do({"click Tab_Leave", "click Button_giveUp", "click BtnCancel"});
    EXPECT_TRUE(BattleFlags::Now().isStartBattle);
    Do({"click Button_giveUp", "click BtnConfirm"});
    EXPECT_FALSE(BattleFlags::Now().isStartBattle);
    EXPECT_FALSE(IsOpen());
}

TEST_F(OptionWindow, LeavingARunDisablesTheButtonsUntilTheSceneLoads) {
    BattleFlags::Now().isStartBattle = true;
    Open(OptionWindowOpenParam::CreateBattle());
    Do({"click Tab_Leave", "click Button_return"});
    Play("click BtnConfirm");
    for (int frame = 0; frame < 60 && BattleFlags::Now().isStartBattle; ++frame) app->Step();
    EXPECT_FALSE(Parts().button_GiveUp->Interactable());

    app->Run(1);
    EXPECT_EQ(Visitor::Level()->SceneName(), "Level0");
    std::erase_if(log.errors, [](const std::string& line) { return line.find("Level0") != std::string::npos; });
    Open();
    EXPECT_TRUE(Parts().button_Return->Interactable());
}

}  // namespace
}  // namespace tallivar
