// The whole game from its first frame, played by the scripts beside this file. "player" plays them too.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fstream>
#include <sstream>

#include "engine/app/PlayScript.h"
#include "engine/audio/Voice.h"
#include "engine/core/LivingListeners.h"
#include "engine/core/Random.h"
#include "engine/core/scene/Scenes.h"
#include "engine/core/script/VisibilityQuery.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/input/bindings/InputBindingManager.h"
#include "game/state/progress/PlayerManager.h"
#include "game/state/saving/GameManager.h"
#include "game/state/saving/SaveDataService.h"
#include "game/state/settings/UserData.h"
#include "game/ui/components/Needs.h"
#include "game/ui/hub/menu/UI_View_Menu.h"
#include "game/ui/hub/square/UI_View_OutSide.h"
#include "tests/support/KeptPictures.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

// The agents' ids as PlayerManager stores them.
constexpr int neva = 1, wick = 3;

std::string ScriptNamed(const std::string& name) {
    // A file that can't be opened gives an empty text, not an error.
    const std::ifstream file(ProgramFolder() / "tests/journeys/scripts" / (name + ".txt"));
    return (std::ostringstream() << file.rdbuf()).str();
}

// Starts the game as a player gets it, but without a display, and fails on any error in the log.
// Unlike a test of one scene it loads nothing itself: the scripts, or the helpers below, have to
// lead it from the first frame.
class Journey : public testing::Test {
protected:
    ~Journey() override { EXPECT_THAT(log.errors, testing::IsEmpty()); }

    void Play(const std::string& script) { EXPECT_EQ(PlayScript(app, script).failure, ""); }
    static bool IsInMenu() { return Visitor::View()->IsCurrentView<UI_View_Menu>(); }
    static bool IsOnSquare() { return Visitor::View()->IsCurrentView<UI_View_OutSide>(); }

    // Plays the script named after the hand from start to end. It has to finish back in the menu
    // with Wick as the chosen agent, so it only proves something if he wasn't chosen before.
    void PlayNewcomer(const std::string& hand) {
        const ScriptResult result = PlayScript(app, ScriptNamed(hand), {.name = hand});
        // Leaves only this function; a caller goes on after it.
        ASSERT_EQ(result.failure, "");
        EXPECT_THAT(result.output, testing::HasSubstr("\"Start\""));
        EXPECT_EQ(PlayerManager::Instance()->PlayerData().DefaultAgentID, wick);
        EXPECT_TRUE(IsInMenu());
    }

    LogTrace log;
    App app{AppOptions::ForGame(Display::None)};
};

class Newcomer : public Journey, public testing::WithParamInterface<std::string> {};

TEST_P(Newcomer, ReadsTheBarsSlipBecomesWickAndReturns) { PlayNewcomer(GetParam()); }

// The same journey once for each device. The value is both the script's file name and the test's
// suffix, so it may hold only letters, digits and underscores.
INSTANTIATE_TEST_SUITE_P(Hands, Newcomer, testing::Values("keys", "gamepad", "mouse", "finger"),
                         [](const auto& hand) { return hand.param; });

TEST_F(Journey, HearsThatSavingFails) {
    Play("expect Start 30s");
    // Raises the event by hand, so no disk has to be full for the message to appear.
    SaveDataService::Instance()->onSavingFails.Raise();
    Play("expect \"Can't save. Is the disk full?\"");
}

TEST_F(Journey, AFrenchPlayerMovesUseAndBuysWithTheKeyThatHeIsShown) {
    // Scripts name keys by their place on an American keyboard. The key called Semicolon there is
    // labelled M on a French one, and W A S D are labelled Z Q S D, so those labels are what the
    // player must be shown.
    Play(R"(skip-tutorial
            keyboard French
            press Escape
            click Tab_Keys
            run 0.5s
            drag 1100 700 1100 400 0.3s
            click Binding_6
            press Semicolon
            expect "Changed to M"
            click Help
            expect "Z Q S D"
            begin neva 101 1 calm
            qa "/shop"
            run 1.5s
            press D
            run 0.5s
            press E
            run 0.6s)");
    // E was the key before the change and must not buy any more. Only the new one does, after the
    // shop has shown its label.
    EXPECT_FALSE(VisibilityQuery::WhereIs("Bought"));
    Play("expect M\npress Semicolon\nexpect Bought");
}

class AfterTheMonkey : public Journey {
protected:
    // Left alone it would soon wander off, so it is carried back every now and then.
    void LetItPlay(bool (*isInPlace)(), void (*carryBack)()) {
        app.RunWhileLoading();
        Play("skip-tutorial");
        // Always the same one, unless --gtest_random_seed asks for another.
        The<Random>().Seed(GTEST_FLAG_GET(random_seed));
        for (int turn = 0; turn < 40; ++turn) {
            // Also true before the first turn if the game isn't at the wanted place yet, so this
            // is how the monkey gets to the square at all.
            if (!isInPlace()) {
                app.Run(1.5);
                // Windows are closed before the move, so that none that the monkey opened is
                // carried along.
                Visitor::Window()->CloseAll();
                carryBack();
                app.Run(3);
                ASSERT_TRUE(isInPlace());
            }
            Play("monkey 25");
        }
    }

    // Only what a player may choose is put back. Whatever else the monkey has left behind, the newcomer meets.
    void ExpectThatANewcomerGetsAlong() {
        // Lets whatever the monkey set off last come to an end before anything is put back.
        app.Run(2);
        Visitor::Window()->CloseAll();
        ToMenu();
        // The script for "keys" presses the default keys and reads English texts, so it would fail
        // on a changed binding or language.
        InputBindingManager::ResetToDefault(0);
        Visitor::UserData()->SetLanguageId(LanguageId::English);
        Visitor::UserData()->SetUseMouseMove(false);
        // PlayNewcomer ends by asking for Wick. If the monkey had already chosen him, that check
        // would pass without a swap.
        PlayerManager::Instance()->SetDefaultAgentID(neva);
        PlayNewcomer("keys");
    }

    static void ToMenu() { GameManager::instance()->BackToMenu(); }
    static void ToSquare() {
        // In a run the way back is to end the run; from elsewhere the base scene is entered
        // directly.
        const bool hasBoardedTheFerry = Scenes::MainName() == "Level1";
        if (hasBoardedTheFerry) return ReturnRunToHub();
        GameManager::instance()->EnterBaseSceneAsync();
    }
};

TEST_F(AfterTheMonkey, MenuAndOptionsStillWork) {
    LetItPlay(IsInMenu, ToMenu);
    ExpectThatANewcomerGetsAlong();
}

TEST_F(AfterTheMonkey, TheSquareStillWorks) {
    LetItPlay(IsOnSquare, ToSquare);
    ExpectThatANewcomerGetsAlong();
}

TEST_F(Journey, TwentyRoundsLeaveNoMoreBehindThanTwo) {
    // A round goes from the title to the square, walks a little and returns to the title. The last
    // three seconds let the things left behind be destroyed before they are counted.
    const auto playRounds = [this](int rounds) {
        for (; rounds > 0; --rounds) {
            Play("press E\nexpect walk\nrun 0.5s\nhold D 0.4s\nhold W 0.5s\nexpect Wick");
            Play("press Escape\nrun 0.5s\nclick Leave\nclick \"To the title\"\nexpect Start\nrun 3s");
        }
        // Named counts, so that a failure prints which kind has grown. Inactive objects and voices
        // count too, since something hidden is still left behind.
        return std::map<std::string, size_t>{{"objects", Scenes::AllObjects(Inactive::Too).size()},
                                             {"voices", Scenes::FindAll<Voice>(Inactive::Too).size()},
                                             {"listeners", CountLivingListeners()}};
    };
    app.RunWhileLoading();
    Play("skip-tutorial");
    // Two rounds first, so that whatever is created once and kept is already part of the count.
    // Eighteen more make the twenty.
    const auto afterTwo = playRounds(2);
    EXPECT_EQ(playRounds(18), afterTwo);
}

// Pictures of one size, in rows of two.
Snapshot SideBySide(const std::map<std::string, Snapshot>& pictures) {
    constexpr int columns = 2, bytesAPixel = 4;
    // Every picture must have the size of the first, and there must be at least one.
    const Vec2Int cell = pictures.begin()->second.size;
    // The number of pictures must be even: three would get 3 / 2 = 1 row, and the third would be
    // copied past the end. Eight of 960 x 540 make a strip of 1920 x 2160.
    Snapshot strip{cell * Vec2Int(columns, pictures.size() / columns)};
    strip.bytes.resize(strip.size.x * strip.size.y * bytesAPixel);
    // The map is sorted, so the pictures follow the order of their names.
    for (int index = 0; const auto& [name, picture] : pictures) {
        // For index 5 this is column 5 % 2 = 1 and row 5 / 2 = 2, so its corner is at (960, 1080)
        // in cells of 960 x 540.
        const Vec2Int corner = cell * Vec2Int(index % columns, index / columns);
        for (int y = 0; y < cell.y; ++y) {
            // One row at a time, because a row of the strip is wider than a row of the picture.
            std::copy_n(&picture.bytes[y * cell.x * bytesAPixel], cell.x * bytesAPixel,
                        &strip.bytes[((corner.y + y) * strip.size.x + corner.x) * bytesAPixel]);
        }
        ++index;
    }
    return strip;
}

TEST(FirstMinute, LeavesAStripOfEightPictures) {
    const LogTrace quiet;
    // Not a Journey, because pictures need a display to be drawn on, even if nobody sees it.
    AppOptions options = AppOptions::ForGame(Display::Offscreen);
    options.size = Vec2Int(960, 540);
    App app(options);
    const ScriptResult result = PlayScript(app, ScriptNamed("pictures"), {.name = "pictures"});
    ASSERT_EQ(result.failure, "");
    // Stops here on any other number, before SideBySide relies on an even one.
    ASSERT_EQ(result.shots.size(), 8u);
    EXPECT_TRUE(SideBySide(result.shots).Save(KeptPicture("first-minute")));
}

}  // namespace
}  // namespace tallivar
