/*
 * Checks the menu, the loading view and the splash screens before them. Menu tests start with the
 * menu already loaded, raise button events or play script lines, and read the result from the
 * current view, the scene names or the trace. Menu and loading view are shared instances that
 * replace each other, and progress sent to the one that is not current must have no effect. The
 * splash tests build an app of their own, because they need the start that the fixture skips. Time
 * is simulated, so waits of many seconds can be checked exactly.
 */
#include <algorithm>

#include "engine/core/System.h"
#include "engine/core/scene/Scenes.h"
#include "engine/core/time/Time.h"
#include "engine/input/TouchScreen.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/presentation/sound/BackgroundMusicManager.h"
#include "game/state/progress/PlayerManager.h"
#include "game/state/saving/GameManager.h"
#include "game/ui/hub/menu/LoadingBars.h"
#include "game/ui/hub/menu/UI_View_Loading.h"
#include "game/ui/hub/menu/UI_View_Menu.h"
#include "game/ui/hub/menu/picture/HarbourWind.h"
#include "tests/game/ui/hub/InMenu.h"

namespace tallivar {
namespace {

class MenuTest : public InMenu {
protected:
    static const KeshMenuParam& Menu() { return *UI_View_Menu::Instance()->ViewParam(); }
    static const KeshLoadingViewParam& Loading() { return *UI_View_Loading::Instance()->ViewParam(); }

    void ShowLoading() {
        Visitor::View()->ChangeView(UI_View_Loading::Instance());
        app.RunWhileLoading();
    }
    // Joins the names without a separator, so a result equal to one name also proves that no
    // second button has a frame. An empty result means none has.
    static std::string Framed() {
        std::string names;
        for (const Button* button : Menu().GetObject().AllInChildren<Button>()) {
            if (button->GetObject().Child("Frame")->IsActive()) names += button->ObjectName();
        }
        return names;
    }
    // A lamp is lit when its picture has the bar's fill colour.
    static long LitLamps() {
        const LoadingProcess& bar = *Loading().startGameProcess;
        return std::ranges::count(bar.processImages, bar.fill, [](const Ref<Picture>& lamp) { return lamp->GetColour(); });
    }
};

// The second raise in each round must be ignored, or a scene would be traced twice. The first
// start leads to Level0 and a later one to Base, so the log line about the tutorial level appears
// once.
TEST_F(MenuTest, StartShowsTheLoadingViewAtOnceAndWorksOnce) {
    EXPECT_EQ(BackgroundMusicManager::Instance()->Sounding(), "MusicMenu");
    Scenes::OnLoaded().Add(&log, [this](const std::string& scene) { trace(scene); });
    for (int round = 0; round < 2; ++round) {
        Menu().button_Battle->clicked.Raise();
        Menu().button_Battle->clicked.Raise();
        EXPECT_TRUE(Shows("Lamps"));
        app.Run(2);
        EXPECT_EQ(trace.Take(), round == 0 ? "Level0" : "Base");

        GameManager::instance()->BackToMenu();
        app.Run(2);
        EXPECT_EQ(trace.Take(), "Empty");
        EXPECT_TRUE(Menu().button_Battle->IsUsable());
        EXPECT_EQ(BackgroundMusicManager::Instance()->Sounding(), "MusicMenu");
    }
    EXPECT_EQ(std::ranges::count(log.lines, "进入教程关卡"), 1);
}

// The pointer is left on Quit before the menu returns. The frame must still go to the start
// button, or the first confirm would quit.
TEST_F(MenuTest, TheFirstConfirmStartsTheGameWhereverThePointerRests) {
    for (const char* confirm : {"press E", "pad A"}) {
        Play("move Quit");
        ShowLoading();
        Visitor::View()->ChangeView(UI_View_Menu::Instance());
        app.Run(1);
        EXPECT_EQ(Framed(), "Button-Start");
        Play(confirm);
        EXPECT_TRUE(Visitor::View()->IsCurrentView<UI_View_Loading>()) << confirm;
        app.Run(2);
        GameManager::instance()->BackToMenu();
        app.Run(1);
    }
}

// The steps build on each other. E on the age button opens a window, which takes the frame away
// from the menu; Escape gives it back to the same button, and the mouse and W then move it on.
TEST_F(MenuTest, OnlyTheFocusedButtonHasAFrameAlsoAfterAWindow) {
    const std::pair<const char*, const char*> steps[] = {
        {"press S", "Button-Setting"},  {"pad down", "Button-Quit"},        {"press S", "Button-Age"},  {"press E", ""},
        {"press Escape", "Button-Age"}, {"move Options", "Button-Setting"}, {"press W", "Button-Start"}};
    for (const auto& [line, framed] : steps) {
        Play(std::string(line) + "\nrun 0.6s");
        EXPECT_EQ(Framed(), framed) << line;
        EXPECT_FALSE(Shows("Hand")) << line;
    }
}

// A key, a pad and a finger each change the hints; after a touch the whole group disappears.
TEST_F(MenuTest, TheKeyHintsFollowTheDevice) {
    Play("expect \"W S\"\nexpect Esc\npad down\nexpect D-pad");
    EXPECT_FALSE(Shows("W S"));
    Play("touch 0 20 540\nrun 1s");
    EXPECT_FALSE(Shows("Keys"));
}

TEST_F(MenuTest, AScreenForFingersAloneNamesNoKeysUntilAMouseMoves) {
    The<TouchScreen>().isPresent = true;
    app.Run(1);
    EXPECT_FALSE(Shows("Keys"));
    Play("move 600 200\nexpect \"W S\"");
}

TEST_F(MenuTest, StartingRequiresALogin) {
    PlayerManager::Instance()->SetIsLogin(false);
    Play("click Start");
    EXPECT_TRUE(Visitor::View()->IsCurrentView<UI_View_Menu>());
}

TEST_F(MenuTest, QuitNeedsNoConfirmation) {
    Play("click Quit");
    EXPECT_TRUE(The<System>().WantsToQuit());
}

// Half of the progress is 210 wide. Adding 0.8 to 0.5 would give 1.3, so the returned target stops
// at 1. With the loading view current, the same call returns 0.
TEST_F(MenuTest, ItsOwnBarGrowsTowardsItsTargetAndFinishesOnce) {
    StartGameProcess& bar = *Menu().startGameProcess;
    bar.OnLoadFinish.Add(&log, [this] { trace("finished"); });
    bar.GetObject().SetActive(true);
    UI_View_Menu::SetTargetProcess(0.5f, 1);
    app.Run(1);
    EXPECT_EQ(bar.GetRect().Width(), 210);
    EXPECT_EQ(UI_View_Menu::AddTargetProcess(0.8f, 2), 1);
    app.Run(1);
    EXPECT_EQ(trace.Take(), "finished");

    ShowLoading();
    EXPECT_EQ(UI_View_Menu::AddTargetProcess(0.1f, 1), 0);
}

// Ten lamps share the range: 0.05 lights none, 0.94 nine and 0.95 all ten. Reaching 1 twice
// reports the end once, and a smaller share puts lamps out again.
TEST_F(MenuTest, LampsLightOneByOneAndOnlyWhileTheirViewIsCurrent) {
    ShowLoading();
    UI_View_Loading::Instance()->onLoadOver = [this] { trace("over"); };
    for (const auto& [share, lit] : {std::pair{0.05f, 0}, {0.1f, 1}, {0.94f, 9}, {0.95f, 10}, {1.f, 10}, {1.f, 10}, {0.5f, 5}}) {
        UI_View_Loading::SetTargetProcess(share);
        EXPECT_EQ(LitLamps(), lit) << share;
    }
    EXPECT_EQ(trace.Take(), "over");

    Visitor::View()->ChangeView(UI_View_Menu::Instance());
    // Ignored because the menu is current: the five lamps stay lit until the view is shown anew
    // and starts from none.
    UI_View_Loading::SetTargetProcess(1);
    EXPECT_EQ(LitLamps(), 5);
    ShowLoading();
    EXPECT_EQ(LitLamps(), 0);
}

// A tip must differ from the one just before it, so sixty rounds give an immediate repeat many
// chances to show. The right click must leave the text alone.
TEST_F(MenuTest, EachLeftClickOnTheLoadingViewBringsAnotherTip) {
    ShowLoading();
    for (int click = 0; click < 60; ++click) {
        const std::string before = Loading().txtTip->Text();
        Play("click right 40 40");
        ASSERT_EQ(Loading().txtTip->Text(), before);
        Play("click 40 40");
        ASSERT_NE(Loading().txtTip->Text(), before);
    }
}

TEST_F(MenuTest, GustsComeEverySixToTenSecondsEvenInAPause) {
    Time::SetScale(0);
    const HarbourWind& wind = *Scenes::Find<HarbourWind>();
    std::vector<double> gusts;
    // Six gusts at most ten seconds apart fit into 70 seconds, and the limit ends the loop if the
    // wind stays calm. Unscaled time is used because scaled time stands still here.
    for (bool wasCalm = true; gusts.size() < 6 && Time::UnscaledNow() < 70; app.Step()) {
        // exchange() stores the new state and returns the old one, so a gust is noted at the step
        // in which calm ends and not again while it blows.
        if (std::exchange(wasCalm, wind.Strength() < 0.99f) && !wasCalm) gusts.push_back(Time::UnscaledNow());
    }
    ASSERT_EQ(gusts.size(), 6u);
    // 8 plus or minus 2 is the range of six to ten seconds, and 0.05 allows for the length of a
    // step.
    for (size_t i = 1; i < gusts.size(); ++i) EXPECT_NEAR(gusts[i] - gusts[i - 1], 8, 2.05);
}

// The second mouse move restarts the wait, so after 50 seconds the beast has been left alone for
// just 25 and is still up. At 35 it is down, at 45 up again.
TEST_F(MenuTest, TheBeastSinksWhenItIsLeftAloneAndComesUpAgain) {
    const Rect& beast = *Rect::Of(Scenes::FindNamed("Beast"));
    const float surfaced = beast.AnchoredPosition().y;
    Play("move 800 100\nrun 25s\nmove 900 100\nrun 25s");
    EXPECT_EQ(beast.AnchoredPosition().y, surfaced);
    app.Run(10);
    EXPECT_LT(beast.AnchoredPosition().y, surfaced - 100);
    app.Run(10);
    EXPECT_EQ(beast.AnchoredPosition().y, surfaced);
}

// Lists the screens from the program's start to the menu, with the second in which each appears.
std::string SplashOn(const std::string& language) {
    const LogTrace log;
    App app(AppOptions::ForGame(Display::None));
    The<System>().Begin({.language = language});
    std::string seen, last;
    // The time limit ends the loop if the menu does not appear.
    while (last != "MenuView" && Time::Now() < 20) {
        app.Step();
        for (const char* item : {"HealthNotice", "MakersMark", "MenuView"}) {
            // Rounds down to half seconds, so 4.7 becomes 4.5. The name is stored as it is
            // written; if two screens were visible together, they would be listed again in each
            // step, so the expected texts also show that they do not overlap.
            if (item != last && FindVisible(item)) seen += Format("{0} {1:0.#}; ", last = item, std::floor(Time::Now() * 2) / 2);
        }
    }
    return seen;
}

// The health notice moves what follows by 6.5 seconds: the next screen from 1 to 7.5, the menu
// from 4.5 to 11.
TEST(SplashTest, OnlySimplifiedChineseShowsTheHealthNotice) {
    EXPECT_EQ(SplashOn("en"), "MakersMark 1; MenuView 4.5; ");
    EXPECT_EQ(SplashOn("zh-TW"), "MakersMark 1; MenuView 4.5; ");
    EXPECT_EQ(SplashOn("zh-CN"), "HealthNotice 1; MakersMark 7.5; MenuView 11; ");
}

TEST(SplashTest, LoadingEndsWithTheCompleteMenu) {
    const LogTrace log;
    App app(AppOptions::ForGame(Display::None));
    EXPECT_TRUE(app.RunWhileLoading());
    // Loading may not count as finished while this picture still covers part of the menu.
    EXPECT_EQ(Scenes::FindNamed("MenuView")->Child("Ink")->Get<Picture>()->Alpha(), 0);
}

TEST(SplashTest, OnAScreenForFingersTheFirstConfirmOfAnotherHandStillStartsTheGame) {
    // Each round starts a new app, so that both the key and the pad button are tried as the very
    // first input.
    for (const char* confirm : {"press E", "pad A"}) {
        const LogTrace log;
        App app(AppOptions::ForGame(Display::None));
        The<TouchScreen>().isPresent = true;
        EXPECT_TRUE(app.RunWhileLoading());
        EXPECT_EQ(PlayScript(app, Format("run 1s\n{0}\nrun 0.2s", confirm)).failure, "");
        EXPECT_TRUE(Visitor::View()->IsCurrentView<UI_View_Loading>()) << confirm;
    }
}

}  // namespace
}  // namespace tallivar
