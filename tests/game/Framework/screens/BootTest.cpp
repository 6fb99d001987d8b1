/*
 * Starts the whole app from "MainScene" for each test and checks what start-up leaves behind: the
 * order of the services, the root camera, system and pause events, fades, the window backdrop, the
 * stock motions and the safe area. The services are reached through Visitor, and time passes when
 * a test calls app.Run or plays a script.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/app/App.h"
#include "engine/app/PlayScript.h"
#include "engine/assets/Template.h"
#include "engine/core/Screen.h"
#include "engine/core/System.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/Scenes.h"
#include "engine/render/Camera.h"
#include "engine/ui/drawing/Group.h"
#include "engine/ui/places/Canvas.h"
#include "game/Framework/boot/AdaptionModule.h"
#include "game/Framework/boot/GameCenter.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventName.h"
#include "game/Framework/screens/CameraFade.h"
#include "game/Framework/screens/KeshExtendView.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/app/FrameWork.h"
#include "game/spare/Framework/screens/StockMotions.h"
#include "tests/support/LogTrace.h"
#include "tests/support/Trace.h"

namespace tallivar {
namespace {

using testing::ElementsAre;

class BootTest : public testing::Test {
protected:
    // Loading is finished before a test body begins, so the tests may use the services of Visitor
    // straight away.
    BootTest() { EXPECT_TRUE(app.RunWhileLoading()); }

    // A screen whose template is written here.
    template <class Screen>
    static std::shared_ptr<Screen> Made(const char* json) {
        auto screen = Visitor::Logic()->Instance<Screen>();
        // The asset is handed over ready-made, so no template is loaded. Types derived from
        // KeshView go under the view layer, any other screen under the window layer.
        screen->SetAsset(&Scenes::Adopt(ReadTree(Json::Parse(json)),
                                        Scenes::FindNamed(std::is_base_of_v<KeshView, Screen> ? "ViewLayer" : "WindowLayer")));
        return screen;
    }

    // Declared before app, so that it already listens when start-up writes its lines.
    LogTrace log;
    Trace trace;
    App app{{.firstScene = "MainScene"}};
};

TEST_F(BootTest, FillsTheServicesInTheirOrder) {
    std::vector<std::string> steps;
    for (const std::string& line : log.lines) {
        // Cuts after the first space, so "Start-up: game centre" becomes "game centre".
        if (line.starts_with("Start-up: ")) steps.push_back(line.substr(line.find(' ') + 1));
        if (line.ends_with("not there yet")) {
            EXPECT_EQ(std::ranges::count(log.lines, line), 1) << line;
        }
    }
    // The two sequences run side by side, so each is looked at alone.
    const auto isOfPreInit = [](const std::string& step) { return step == "platform" || step == "the player's game"; };
    // Moves the two steps of the side sequence to the end and keeps the order within both groups.
    // The returned range starts at the first moved step, so everything before it is the main
    // sequence.
    const auto preInit = std::ranges::stable_partition(steps, std::not_fn(isOfPreInit));
    EXPECT_THAT(std::vector(steps.begin(), preInit.begin()),
                ElementsAre("game centre", "loader", "logic objects", "views", "backdrop and windows", "adaption to the screen", "levels",
                            "camera fade", "settings", "interface assets", "local settings", "sound", "languages", "menu"));
    EXPECT_THAT(std::vector(preInit.begin(), preInit.end()), ElementsAre("platform", "the player's game"));
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

TEST_F(BootTest, OutlivesSceneLoadsAndHappensOnce) {
    const WindowManager* windows = Visitor::Window();
    Scenes::Load("Empty");
    Scenes::Load("MainScene");
    EXPECT_TRUE(app.RunWhileLoading());
    EXPECT_EQ(Visitor::Window(), windows);
    // The second load of "MainScene" must not leave another FrameWork behind, not even an inactive
    // one.
    EXPECT_EQ(Scenes::FindAll<FrameWork>(Inactive::Too).size(), 1u);
    EXPECT_NE(Visitor::Adaption()->RootCanvas(), nullptr);
}

TEST_F(BootTest, TheRootCameraFollowsTheScreen) {
    // Half the height is 9.6 divided by width over height: 9.6 / (2048 / 1536) = 7.2 and 9.6 /
    // 1.86 = 5.161. At 2400 x 1080 that would give 4.32, but the value stays at 5.4.
    const std::pair<Vec2Int, float> cases[] = {{{1920, 1080}, 5.4f}, {{2048, 1536}, 7.2f}, {{2400, 1080}, 5.4f}, {{1860, 1000}, 5.161f}};
    for (const auto& [size, halfHeight] : cases) {
        The<Screen>().Resize(size);
        EXPECT_NEAR(Visitor::Adaption()->RootCamera()->lens.halfHeight, halfHeight, 1e-3) << size.x;
    }
}

TEST_F(BootTest, TheGameCentreTellsOfTheSystemAndOfPauses) {
    GameCenter& centre = *Visitor::GameCenter();
    for (const auto* key :
         {&APPLICATION_PAUSE, &APPLICATION_RESUME, &APPLICATION_FOCUS, &APPLICATION_LOST_FOCUS, &GAME_PAUSE, &GAME_RESUME})
        centre.AddListener(*key, &log, [this, key] { trace(key->name); });
    The<System>().ReportFocus(false);
    The<System>().ReportFocus(true);
    EXPECT_EQ(trace.Take(), "APPLICATION_LOST_FOCUS APPLICATION_PAUSE APPLICATION_FOCUS APPLICATION_RESUME");

    // Repeated calls to pause or resume are told once. The speed of 2 set during the pause is not
    // kept: after resuming, the earlier 0.5 holds.
    centre.SetGameSpeed(0.5f);
    centre.PauseGame();
    centre.PauseGame();
    centre.SetGameSpeed(2);
    centre.ResumeGame();
    centre.ResumeGame();
    EXPECT_EQ(centre.GameSpeed(), 0.5f);
    EXPECT_EQ(trace.Take(), "GAME_PAUSE GAME_RESUME");

    centre.SetRunInBackground(!centre.RunInBackground());
    EXPECT_EQ(The<System>().runsInBackground, centre.RunInBackground());
    centre.SetNeverSleep(true);
    EXPECT_TRUE(centre.NeverSleep());
}

TEST_F(BootTest, ASecondFadeTakesThePlaceOfTheFirst) {
    CameraFade& fade = *Visitor::CameraFade();
    EXPECT_FALSE(fade.Asset()->IsActive());
    fade.DarkToLight(1, [this] { trace("first"); });
    // Replaces the running fade, whose callback is then never called. This one ends after 0.5 s,
    // is no longer busy inside its callback, and starts a fade of 1 s there. So after 1 s the fade
    // is still busy, and after 2 s it is at rest.
    fade.LightToDark(0.5f, [&] {
        trace(fade.IsBusy() ? "busy" : "dark");
        fade.DarkToLight(1, [this] { trace("light"); });
    });
    app.Run(1);
    EXPECT_TRUE(fade.IsBusy() && fade.Asset()->IsActive());
    app.Run(1);
    EXPECT_EQ(trace.Take(), "dark light");
    EXPECT_FALSE(fade.IsBusy() || fade.Asset()->IsActive());
}

TEST_F(BootTest, TheBackdropClosesAWindowOnlyOnceItHasOpened) {
    const auto window = Made<KeshExtendWindow<>>(R"({"Group": {}, "KeshWindowParam": {"modalAlpha": 0.3, "modalControlExit": true}})");
    Visitor::Window()->Open(window, std::make_shared<FadeUIMotion>());
    const SceneObject& backdrop = *Scenes::FindNamed("DarkModal");
    EXPECT_EQ(backdrop.Get<Group>()->Alpha(), 0.3f);

    // The first click comes while the opening motion runs and must do nothing. After 0.6 s the
    // same click closes the window and hides the backdrop with it.
    EXPECT_EQ(PlayScript(app, "click 20 20").failure, "");
    EXPECT_TRUE(window->IsOpen());
    app.Run(0.6);
    EXPECT_EQ(PlayScript(app, "click 20 20").failure, "");
    EXPECT_FALSE(window->IsOpen() || backdrop.IsActive());
}

TEST_F(BootTest, EachStockMotionEndsAtRestAlsoWhenItIsCut) {
    const std::shared_ptr<BaseUIMotion> motions[] = {std::make_shared<FadeUIMotion>(), std::make_shared<FallUIMotion>(0.5f),
                                                     std::make_shared<PopUpUIMotion>(0.5f)};
    for (const auto& motion : motions) {
        const auto window = Made<KeshWindow>(R"({"size": [400, 300], "Group": {}})");
        Visitor::Window()->Open(window, motion);
        app.Run(0.2);
        Visitor::GameCenter()->UIBack();
        app.Run(0.2);
        // Opens again while the closing motion is half done. The motion starts afresh: it is
        // unfinished after 0.4 s and done after 0.6 s. Alpha, position and scale must then be at
        // rest, whichever of them the motion moves.
        Visitor::Window()->Open(window, motion);
        app.Run(0.4);
        EXPECT_FALSE(window->IsShowed());
        app.Run(0.2);
        EXPECT_TRUE(window->IsShowed());
        EXPECT_EQ(window->GetComponent<Group>()->Alpha(), 1);
        EXPECT_EQ(window->Asset()->LocalPosition().y, 0);
        EXPECT_EQ(window->Asset()->LocalScale(), Vec3(1));

        window->CloseSelf();
        app.Run(0.6);
        EXPECT_FALSE(window->Asset()->IsActive());
    }
}

TEST_F(BootTest, AViewGivesWayToANotchOnBothSides) {
    const auto view = Made<KeshExtendView<>>(R"({"anchor": "fill", "size": [0, 0], "KeshViewParam": {"useSafeArea": true}})");
    The<Screen>().Resize({2400, 1080});
    The<Screen>().SetSafeArea({{80, 20}, {2400, 1080}});
    // The 80 on the left is mirrored on the right, 2400 - 80 = 2320. The 20 in y is not mirrored,
    // so the upper edge stays at 1080.
    const Area box = view->GetComponent<Rect>()->ScreenBox();
    EXPECT_LT(glm::distance(box.min, Vec2(80, 20)), 0.01f);
    EXPECT_LT(glm::distance(box.max, Vec2(2320, 1080)), 0.01f);
}

}  // namespace
}  // namespace tallivar
