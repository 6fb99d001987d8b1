// Opening and closing windows: which window receives the input, what is paused, and which window a press belongs to.
#include "engine/core/System.h"
#include "engine/input/TouchControls.h"
#include "game/Framework/routines/CoroutineManager.h"
#include "game/Framework/ticks/IUpdateable.h"
#include "game/Framework/ticks/TimeScaleManager.h"
#include "game/Framework/ticks/UpdateRunner.h"
#include "game/input/bindings/InputCenter.h"
#include "game/input/receivers/InputReceiver.h"
#include "game/ui/focus/UIInputTriggerCooldown.h"
#include "game/ui/focus/screens/UIInputControlManager.h"
#include "game/ui/focus/screens/UIInputPolicy.h"
#include "game/ui/focus/screens/UIInputReceiver.h"
#include "game/ui/hub/dialogs/UI_Win_MessageTip.h"
#include "tests/game/input/InputTest.h"

namespace tallivar {
namespace {

class FocusWindow : public InputTest {
protected:
    // Returns the current pauses and switches.
    static std::string State() {
        Trace state;
        if (UIInputControlManager::instance()->GetActiveUIReceiver()->Enabled()) state("menus");
        if (!The<TouchControls>().ControlsEnabled()) state("no-touch");
        if (CoroutineManager::instance()->IsPaused()) state("routines");
        if (TimeScaleManager::TagScale(TimeScaleTag::Motor) == 0) state("motors");
        return state.Take();
    }
    static inline const std::string allHeld = "menus no-touch routines motors";
    static inline const std::string back = ButtonAt("Back", 0, -200, R"(, "Harmless": {}, "Action2Form": { "isDepth": false })");
};

TEST_F(FocusWindow, TwoPausingWindowsCanCloseInAnyOrder) {
    const std::shared_ptr<PlainWindow> windows[] = {MakeWindow(""), MakeWindow("")};
    for (const int first : {0, 1}) {
        for (const auto& window : windows) Visitor::Window()->Open(window);
        Visitor::Window()->Close(windows[first]);
        EXPECT_EQ(State(), allHeld);
        Visitor::Window()->Close(windows[1 - first]);
        EXPECT_EQ(State(), "");
    }
}

TEST_F(FocusWindow, EachWindowPausesAndBlocksAsItsFlagsSay) {
    const auto below = Open(ButtonAt("Below", 0, 0));
    below->CloseSelf();
    const std::tuple<bool, bool, std::string> table[] = {
        {false, false, "Below"}, {false, true, "Below routines motors"}, {true, false, "nothing menus no-touch"}};
    for (const auto& [takesInput, pauses, outcome] : table) {
        Focus("Below");
        const auto window = MakeWindow("");
        window->takesInput = takesInput;
        window->pauses = pauses;
        Visitor::Window()->Open(window);
        EXPECT_EQ(Focused() + (State().empty() ? "" : " ") + State(), outcome);
        window->CloseSelf();
    }
}

TEST_F(FocusWindow, TheGameContinuesHoweverAWindowIsClosed) {
    struct Shy : PlainWindow {
        void OnShowing(const UIParam&) override { CloseSelf(); }
    };
    Visitor::Window()->Open(MakeWindow<Shy>(""));
    EXPECT_EQ(State(), "") << "closed while opening";

    Open("")->Close(false);
    app.Step();
    EXPECT_EQ(State(), "") << "closed behind the manager's back";

    Visitor::Window()->CleanView(Open("").get());
    app.Step();
    EXPECT_EQ(State(), "") << "destroyed";
}

TEST_F(FocusWindow, AConfirmOnlyAffectsTheWindowInWhichItStarted) {
    Open(ButtonAt("Lower", 0, 0));
    const auto upper = Open(ButtonAt("Upper", 0, 0));
    SetKey(Key::E, true);
    upper->CloseSelf();
    Focus("Lower");
    SetKey(Key::E, false);
    EXPECT_EQ(trace.Take(), "");
    app.Run(0.5);
    Tap({Key::E});
    EXPECT_EQ(trace.Take(), "Lower");
}

TEST_F(FocusWindow, AConfirmHeldSinceTheFightIsIgnoredUntilReleased) {
    Find<InputReceiver>("Keel").SetEnabled(false);
    SetKey(Key::E, true);
    const auto window = Open(ButtonAt("Offer", 0, 0));
    Focus("Offer");
    app.Run(0.5);
    EXPECT_FALSE(UIInputTriggerCooldown::CanUseConfirmForContext(window.get()));
    SetKey(Key::E, false);
    EXPECT_EQ(trace.Take(), "");

    // After a hold has triggered an action, the release has no further effect.
    SetKey(Key::E, true);
    EXPECT_TRUE(UIInputTriggerCooldown::CanUseConfirmForContext(window.get()));
    UIInputTriggerCooldown::BlockConfirmUntilRelease();
    SetKey(Key::E, false);
    Tap({Key::E});
    EXPECT_EQ(trace.Take(), "Offer");
}

TEST_F(FocusWindow, EscapeClosesAWindowWithoutOpeningOptionsOrReachingTheHero) {
    struct Shortcut : Object, IUpdateable {
        void HandleUpdate(float) override {
            opened += !Visitor::Window()->HasOpened() && InputCenter::IsActionDown(0, InputActionId::OpenOptionWindow);
        }
        void HandleFixedUpdate(float) override {}
        int opened = 0;
    } shortcut;
    UpdateRunner::instance()->AddUpdateable(&shortcut);
    auto& heroHears = Find<ReceiveButtonBase>("Dodge");
    heroHears.actionId = InputActionId::OpenOptionWindow;
    heroHears.onDownEvent.Add(&shortcut, [this] { trace("hero"); });

    const auto window = Open(back);
    Find<Button>("Back").clicked.Add(window.get(), &KeshWindow::CloseSelf);
    Play("hold Escape 1s");
    EXPECT_EQ(trace.Take(), "Back");
    EXPECT_EQ(shortcut.opened, 0);
    Play("press Escape");
    EXPECT_EQ(trace.Take(), "hero");
    EXPECT_EQ(shortcut.opened, 1);
}

TEST_F(FocusWindow, CancelDoesNotReachBehindAModalWindow) {
    Open(back);
    Open(ButtonAt("Only way on", 0, 0));
    Tap({Key::Escape});
    EXPECT_EQ(trace.Take(), "");
}

TEST_F(FocusWindow, AnInputPolicyIsCalledBeforeTheFocusMoves) {
    struct Particular : PlainWindow, UIInputPolicy {
        bool TryHandleNavigation(Vec2 direction) override { return direction.x != 0; }
        bool TryHandleTab(int step) override { return Take(step > 0 ? "next" : "previous"); }
        bool TryHandleSubTab(int) override { return Take("sub"); }
        bool AllowCancel() const override { return allowsCancel; }
        bool Take(std::string_view what) {
            heard(what);
            return true;
        }
        Trace heard;
        bool allowsCancel = false;
    };
    const auto window =
        Open<Particular>(ButtonAt("Start", 0, 0) + "," + ButtonAt("Right", 100, 0) + "," + ButtonAt("Up", 0, 100) + "," + back);
    Focus("Start");
    Tap({Key::D, Key::W, Key::E, Key::Escape});
    EXPECT_EQ(trace.Take(), "Up");
    window->allowsCancel = true;
    Tap({Key::Escape});
    EXPECT_EQ(trace.Take(), "Back");

    Play("pad RB\npad RB\npad LB\nrun 0.2s\npad RB 1s\npad RT");
    EXPECT_EQ(window->heard.Take(), "next previous next sub");
}

TEST_F(FocusWindow, AConfirmThatFollowsADirectionIsAlsoKeptWhereNothingHasTheFocus) {
    struct Page : PlainWindow, UIInputPolicy {
        bool TryHandleNavigation(Vec2) override { return true; }
        bool TryHandleConfirm() override { return ++confirms > 0; }
        int confirms = 0;
    };
    const auto page = Open<Page>("");
    Play("press D\npress E\nrun 0.5s");
    EXPECT_EQ(page->confirms, 1);
}

TEST_F(FocusWindow, AMessageTipTakesNoInputFromTheWindowBelow) {
    struct Shop : PlainWindow, UIInputPolicy {
        bool TryHandleConfirm() override { return ++confirms > 0; }
        int confirms = 0;
    };
    Find<ReceiveButtonBase>("Dodge").onDownEvent.Add(&Find<Rect>("Boat"), [this] { trace("hero"); });
    const auto shop = Open<Shop>(ButtonAt("Offer", 0, 0));

    SetKey(Key::E, true);
    UI_Win_MessageTip::ShowTip("Not enough tokens");
    SetKey(Key::E, false);
    Play("expect \"Not enough tokens\"\nrun 0.4s\npad A");
    EXPECT_TRUE(Visitor::Window()->IsTopWindow<UI_Win_MessageTip>());
    EXPECT_EQ(shop->confirms, 2);
    EXPECT_EQ(trace.Take(), "");
}

TEST_F(FocusWindow, APauseAlsoAppliesToObjectsCreatedLater) {
    struct Latecomer : Component, ITimeScaleObj {
        TimeScaleTag Tag() const override { return TimeScaleTag::GameObj; }
    };
    const auto window = Open("");
    Latecomer& latecomer = SceneObject::Make("Latecomer").Add<Latecomer>();
    latecomer.TimeScaleInit();
    app.Step();
    EXPECT_EQ(latecomer.TimeScaleRate(), 0);
    window->CloseSelf();
    EXPECT_EQ(latecomer.TimeScaleRate(), 1);
}

TEST_F(FocusWindow, TheMenusReceiverCanBeCreatedFromAHeros) {
    UIInputControlManager& controls = *UIInputControlManager::instance();
    InputReceiver& source = SceneObject::Make("Source").Add<InputReceiver>();
    source.buttonList.emplace_back(source.GetObject().Add<ReceiveButtonForUIClick2>());
    controls.standaloneUIReceiver = nullptr;
    controls.uiReceiver = source;

    Open(back);
    Tap({Key::Escape});
    EXPECT_EQ(trace.Take(), "Back");
    EXPECT_FALSE(source.Enabled());
}

TEST_F(FocusWindow, WithoutAnInputPolicyTabKeysChangeTheFirstRowOfTabs) {
    struct Tabs : Component, IUITabRow {
        bool TryClickRelative(int step) override {
            steps += step;
            return true;
        }
        Selectable* CurrentTabButton() const override { return Get<Selectable>(); }
        int steps = 0;
    };
    Open(ButtonAt("First", 0, 0) + "," + ButtonAt("Second", 0, 100));
    const Tabs &first = Find("First").GetObject().Add<Tabs>(), &second = Find("Second").GetObject().Add<Tabs>();
    Play("pad LB\npad RT");
    EXPECT_EQ(std::pair(first.steps, second.steps), std::pair(-1, 0));
    EXPECT_EQ(Focused(), "First");
}

// The engine shuts down while everything is still paused. The next engine must not inherit any of this.
TEST(FocusQuitting, QuittingFromAPausingMenuLeavesNothingPaused) {
    LogTrace log;
    for (int start = 0; start < 2; ++start) {
        App app({.firstScene = "MainScene"});
        EXPECT_TRUE(InputReceiver::IsGlobalInputEnabled() && !SelectFormsManager::CurrentSelect());
        app.RunWhileLoading();
        EXPECT_EQ(PlayScript(app, "run 1s\npress S").failure, "");
        EXPECT_TRUE(CoroutineManager::instance()->IsPaused() && SelectFormsManager::CurrentSelect());
        InputReceiver::SetInputEnable(false);
        The<System>().Quit();
        app.Step();
    }
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

}  // namespace
}  // namespace tallivar
