/*
 * Checks the ways between the menu, the square and other scenes, including loads that are
 * replaced, fail or are left halfway. Small scenes are written to a temporary content root, and
 * their map initialiser notes its steps in a shared journal. Tests start a load, run the app for a
 * set time or number of frames, and compare the journal, the main scene, the current view and the
 * log.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/app/App.h"
#include "engine/app/PlayScript.h"
#include "engine/assets/Assets.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Scenes.h"
#include "engine/ui/drawing/Picture.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/presentation/sound/BackgroundMusicManager.h"
#include "game/ui/hub/menu/LoadingBars.h"
#include "game/ui/hub/menu/UI_View_Loading.h"
#include "game/ui/hub/menu/UI_View_Menu.h"
#include "game/world/scenes/DefaultLevelManager.h"
#include "game/world/scenes/ISceneMapInitter.h"
#include "tests/support/ContentRoot.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// A type of its own, so that The<Journal>() gives one list that the initialiser and the tests
// share.
struct Journal : std::vector<std::string> {};

// A map initialiser that takes a fifth of a second, and then fails if `sinks` is set.
class PierInitter : public Component, public ISceneMapInitter {
public:
    static void Describe(Fields<PierInitter>& f) { f("sinks", &PierInitter::sinks); }

    // The wait keeps a load open for 0.2 s, so tests can step into the middle of it. A sinking
    // pier throws before it writes, and so leaves no entry.
    Task<bool> AsyncInit() override {
        co_await Seconds(0.2f);
        if (sinks) throw std::runtime_error("the pier sank");
        The<Journal>().push_back(Scenes::MainName() + " is set up");
        co_return true;
    }
    void InitForStart() override {}
    void BattleStartPreparer() override {}
    void Clear() override { The<Journal>().push_back("cleared"); }
    RoomCreateForm* CurrentRoom() const override { return nullptr; }
    int CurrentPos() const override { return 0; }
    void EnterRoom(RoomCreateForm*) override {}
    void SwitchNextRoom(int) override {}

    bool sinks = false;
};
REGISTER(PierInitter);

class RoadsTest : public testing::Test {
protected:
    RoadsTest() {
        The<Assets>().AddRoot(scenes.Path());
        // The scenes must be known and the first screen loaded before a test asks for a level.
        app.RunWhileLoading();
        onSuccess = Level().onLoadSuccess.Add([] { The<Journal>().push_back("success"); });
    }

    static DefaultLevelManager& Level() { return *DefaultLevelManager::Instance(); }
    static long LitLamps() {
        const LoadingProcess& bar = *UI_View_Loading::Instance()->ViewParam()->startGameProcess;
        // A lamp counts as lit when its colour equals the bar's fill colour.
        return std::ranges::count(bar.processImages, bar.fill, [](const Ref<Picture>& lamp) { return lamp->GetColour(); });
    }

    // Declared before the app, so the files exist when it starts and remain until it has ended.
    const ContentRoot scenes{{"templates/scenes/North.json", R"({ "objects": [{ "name": "Pier", "PierInitter": {} }] })"},
                             {"templates/scenes/South.json", R"({ "objects": [{ "name": "Pier", "PierInitter": {} }] })"},
                             {"templates/scenes/Rotten.json", R"({ "objects": [{ "name": "Pier", "PierInitter": { "sinks": true } }] })"},
                             {"templates/scenes/Bare.json", R"({ "objects": [] })"}};
    LogTrace log;
    App app{{.firstScene = "MainScene"}};
    // Holds the subscription for as long as the test runs, and is released before the app.
    Subscription onSuccess;
};

TEST_F(RoadsTest, ASceneWithoutALevelParamIsOnlyLoaded) {
    Level().LoadScene("North");
    app.Run(1);
    EXPECT_EQ(Scenes::MainName(), "North");
    EXPECT_EQ(Level().CurrentSceneMapInitter(), nullptr);
    // North has an initialiser, but a plain load doesn't run it, so nothing is noted.
    EXPECT_THAT(The<Journal>(), IsEmpty());
}

TEST_F(RoadsTest, ALaterLoadReplacesAnEarlierOneInAnyFrame) {
    // Tries each frame in turn as the moment of replacement, with a fresh journal each time.
    for (int frames = 0; frames < 20; ++frames) {
        The<Journal>().clear();
        const Task<> first = Level().LoadBaseSceneAsync("North");
        for (int i = 0; i < frames; ++i) app.Step();
        // Once the first load has noted something it is too far along to be replaced, so the trial
        // ends.
        if (!The<Journal>().empty()) break;
        const Task<> second = Level().LoadBaseSceneAsync("South");
        app.Run(1);

        // The first initialiser may still finish after it was replaced. That is allowed, but
        // success may be reported only once, for South.
        std::erase(The<Journal>(), "North is set up");
        EXPECT_THAT(The<Journal>(), ElementsAre("South is set up", "success")) << "after frames: " << frames;
        EXPECT_TRUE(first.Done() && second.Done() && !first.Failed() && !second.Failed());
    }
    EXPECT_THAT(log.errors, IsEmpty());
}

TEST_F(RoadsTest, AFailedLoadEndsInTheMenu) {
    // The three fail at different stages: no such scene, a scene without an initialiser, and an
    // initialiser that throws after its wait.
    for (const auto& [scene, reason] : {std::pair("Missing", "Missing"), {"Bare", "no map initialiser"}, {"Rotten", "the pier sank"}}) {
        log.errors.clear();
        const Task<> road = Level().LoadBaseSceneAsync(scene);
        app.Run(1.5);

        EXPECT_TRUE(road.Failed()) << scene;
        // The prefix says that loading the level failed. Errors are cleared before each round, so
        // the reason must come from this one.
        EXPECT_THAT(log.errors, testing::Contains(testing::AllOf(HasSubstr("关卡加载错误："), HasSubstr(reason))));
        EXPECT_EQ(Scenes::MainName(), "Empty");
        EXPECT_TRUE(Visitor::View()->IsCurrentView<UI_View_Menu>());
        // Closes the notice. An empty failure means that the script ran to its end.
        EXPECT_EQ(PlayScript(app, "click \"All right\"\nrun 1s").failure, "");
        EXPECT_FALSE(Visitor::Window()->HasOpened());
    }
    // The journal isn't cleared between rounds, so this covers all three.
    EXPECT_THAT(The<Journal>(), testing::Not(testing::Contains("success")));
}

TEST_F(RoadsTest, IfTheSquareCannotBeLoadedStartCanBePressedAgain) {
    // This root is added last, and its unreadable Base takes the place of the real one.
    const ContentRoot broken{{"templates/scenes/Base.json", "{ torn"}};
    The<Assets>().AddRoot(broken.Path());
    const std::string attempt =
        "click Start\nexpect \"Something went overboard. Please try again.\"\nrun 1s\nclick \"All right\"\nrun 1s\n";
    // The second attempt only works if the first left the menu usable.
    EXPECT_EQ(PlayScript(app, "skip-tutorial\n" + attempt + attempt).failure, "");
}

TEST_F(RoadsTest, TheLoadingBarFillsWithinASecondOnTheWayToTheSquare) {
    // Stops here on failure, since without the loading view the loop below would have nothing to
    // watch.
    ASSERT_EQ(PlayScript(app, "skip-tutorial\nclick Start").failure, "");
    std::vector<long> lit;
    int frames = 0;
    // One reading per frame. The limit of 60 ends the loop if loading hangs, and the check after
    // it then fails.
    for (; frames < 60 && Visitor::View()->IsCurrentView<UI_View_Loading>(); ++frames) {
        lit.push_back(LitLamps());
        app.Step();
    }
    EXPECT_LT(frames, 60);
    EXPECT_TRUE(std::ranges::is_sorted(lit));
    // Each of these stages must be seen in at least one frame. Repeats and other counts are
    // allowed, as long as the number never falls.
    EXPECT_THAT(lit, testing::IsSupersetOf({0, 1, 4, 7, 10}));
    // The real square has another initialiser, so only the success is noted.
    EXPECT_THAT(The<Journal>(), ElementsAre("success"));
}

TEST_F(RoadsTest, ReturningToTheMenuClearsTheLevelEachTime) {
    // The second round shows that clearing leaves the level fit to be loaded again.
    for (int round = 0; round < 2; ++round) {
        The<Journal>().clear();
        Level().LoadBaseSceneAsync("North");
        app.Run(1);
        Level().BackToMenu();
        app.Run(1);
        EXPECT_THAT(The<Journal>(), ElementsAre("North is set up", "success", "cleared"));
        EXPECT_EQ(Scenes::MainName(), "Empty");
        EXPECT_EQ(Level().CurrentSceneMapInitter(), nullptr);
    }
}

TEST_F(RoadsTest, TheLoadingBarEndsAtSevenLampsForARunAndIsFullForTheTutorial) {
    Visitor::View()->ChangeView(UI_View_Loading::Instance());
    for (const auto& [finish, lamps] :
         {std::pair(&DefaultLevelManager::OnLoadComplete, 7), {&DefaultLevelManager::OnLoadTutorialsComplete, 10}}) {
        The<Journal>().clear();
        // Binds the member function to the manager, so that the level can call it when the load
        // completes.
        Level().LoadScene("North", LevelParam{std::bind_front(finish, &Level())});
        // 0.15 s is less than the initialiser's 0.2 s, so the bar is caught at 4 lamps while it
        // still waits.
        app.Run(0.15);
        EXPECT_EQ(LitLamps(), 4);
        app.Run(0.5);
        EXPECT_EQ(LitLamps(), lamps);
        EXPECT_THAT(The<Journal>(), ElementsAre("North is set up", "success"));
    }
}

TEST_F(RoadsTest, ReturningToTheMenuWorksInAnyFrameOfLoadingTheSquare) {
    // Leaves for the menu after 0 to 44 frames, to meet each stage of the load. The trace names
    // the frame on failure.
    for (int frames = 0; frames < 45; ++frames) {
        SCOPED_TRACE(frames);
        Visitor::View()->ChangeView(UI_View_Loading::Instance());
        const Task<> road = Level().LoadBaseSceneAsync("Base");
        for (int i = 0; i < frames; ++i) app.Step();
        Level().BackToMenu();
        app.Run(0.75);

        // The task must end in any case, whether the load was finished or given up.
        EXPECT_TRUE(road.Done());
        EXPECT_EQ(Scenes::MainName(), "Empty");
        EXPECT_TRUE(Visitor::View()->IsCurrentView<UI_View_Menu>());
        EXPECT_EQ(BackgroundMusicManager::Instance()->Sounding(), "MusicMenu");
    }
    // Also passes with no errors at all, as when the load had finished before the return.
    EXPECT_THAT(log.errors, testing::Each(HasSubstr("left for the menu")));
}

}  // namespace
}  // namespace tallivar
