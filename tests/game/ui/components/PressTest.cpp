/*
 * Checks how presses on a widget become clicks, long press starts and long press releases. The
 * fixture shows a widget named Card whose listeners write words to the trace; tests drive mouse,
 * fingers or signals through simulated time and compare the words. Take() also empties the trace,
 * so an expectation covers just what happened since the previous one. The numbers place the start
 * of a long press after 0.3 and by 0.5 seconds. The last test checks which widgets get updates.
 */
#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "game/Framework/ticks/UpdateRunner.h"
#include "game/ui/components/press/UIButton.h"
#include "tests/engine/ui/InterfaceTest.h"

namespace tallivar {
namespace {

// Runs each test for a widget with and without a Button.
class PressTest : public InterfaceTest, public testing::WithParamInterface<bool> {
protected:
    PressTest() {
        Show(Format(R"({{ "name": "Card", "size": [300, 300], "Picture": {{}}, "{0}": {{}} }})", GetParam() ? "UIButton" : "UIComponent"));
        Card().onUIBeClick.Add(&log, [this] { trace("clicked"); });
        Card().onUILongPressStart.Add(&log, [this] { trace("held"); });
        // A release carries pointer data when a mouse button or finger ended it ("up"), and none
        // when dragging or disabling did ("ended").
        Card().onUILongPressRelease.Add(&log, [this](UIEventClickContext& context) { trace(context.pointerEventData ? "up" : "ended"); });
    }

    UIComponent& Card() { return Find<UIComponent>("Card"); }
    void Hold(float seconds) {
        Press(middle);
        app.Run(seconds);
    }
};
INSTANTIATE_TEST_SUITE_P(Press, PressTest, testing::Bool());

TEST_P(PressTest, AShortPressIsOneClick) {
    Hold(0.3f);
    Release();
    EXPECT_EQ(trace.Take(), "clicked");
}

TEST_P(PressTest, ALongPressDropsOnlyItsOwnClick) {
    Hold(1);
    EXPECT_EQ(trace.Take(), "held");
    Release();
    Click(middle);
    EXPECT_EQ(trace.Take(), "up clicked");
}

// Both events must lose their listeners; with them, the 1 second hold above gives "held" and no
// click.
TEST_P(PressTest, ASlowPressIsAClickWhereNothingAnswersALongOne) {
    Card().onUILongPressStart.RemoveAll();
    Card().onUILongPressRelease.RemoveAll();
    Hold(2);
    Release();
    EXPECT_EQ(trace.Take(), "clicked");
}

// The 0.1 second touch gives "clicked" and the 0.5 second one "held up". The run after lifting
// gives the app frames to act on the report.
TEST_P(PressTest, AFingerWorksLikeTheMouse) {
    for (const float seconds : {0.1f, 0.5f}) {
        The<Devices>().ReportFinger(7, middle, true);
        app.Run(seconds);
        The<Devices>().ReportFinger(7, middle, false);
        app.Run(0.1);
    }
    EXPECT_EQ(trace.Take(), "clicked held up");
}

TEST_P(PressTest, MovingCancelsALongPressThatHasNotBegun) {
    Hold(0.1f);
    MoveTo(middle + Vec2(60, 0));
    app.Run(1);
    Release();
    EXPECT_EQ(trace.Take(), "clicked");
}

// The two distances end inside and outside the 300 wide card. The click dropped with the long
// press must not stay marked as dropped, or the later signal would be swallowed too.
TEST_P(PressTest, AConfirmWorksAfterALongPressWasDraggedAway) {
    for (const float distance : {60.f, 600.f}) {
        Hold(0.5f);
        MoveTo(middle + Vec2(distance, 0));
        EXPECT_EQ(trace.Take(), "held ended");
        app.Run(0.2);
        Release();
        EXPECT_EQ(trace.Take(), "");
        Send(&Named("Card"), GetParam() ? Signal::Submit : Signal::Click);
        EXPECT_EQ(trace.Take(), "clicked");
    }
}

TEST_P(PressTest, TheRightButtonEndsALongPressWithoutAnyClick) {
    Hold(0.5f);
    Press(middle, MouseControl::RightButton);
    Release(MouseControl::RightButton);
    Release();
    EXPECT_EQ(trace.Take(), "held up");
}

TEST_P(PressTest, DisablingEndsALongPress) {
    Hold(0.5f);
    Named("Card").SetActive(false);
    EXPECT_EQ(trace.Take(), "held ended");
    Release();
    Named("Card").SetActive(true);
    Click(middle);
    EXPECT_EQ(trace.Take(), "clicked");
}

TEST_P(PressTest, ASecondFingerDoesNotHideTheEndOfALongPress) {
    The<Devices>().ReportFinger(7, middle, true);
    app.Run(0.5);
    The<Devices>().ReportFinger(8, middle + Vec2(50, 0), true);
    app.Run(0.5);
    The<Devices>().ReportFinger(7, middle, false);
    app.Run(0.1);
    EXPECT_EQ(trace.Take(), "held up");
}

// The fixture's listener was added first, so "up" is written before the widget is switched off and
// on. Neither this release nor a leftover of it may affect the next confirm.
TEST_P(PressTest, AWidgetReusedDuringAReleaseGetsNoClick) {
    Card().onUILongPressRelease.Add(&log, [this] {
        Named("Card").SetActive(false);
        Named("Card").SetActive(true);
    });
    Hold(0.5f);
    Release();
    EXPECT_EQ(trace.Take(), "held up");
    Send(&Named("Card"), GetParam() ? Signal::Submit : Signal::Click);
    EXPECT_EQ(trace.Take(), "clicked");
}

TEST_P(PressTest, AListenerMayDestroyTheWidget) {
    Card().onUILongPressStart.Add(&log, [this] { DestroyNow(Named("Card")); });
    Hold(0.5f);
    Release();
    // Compares just the beginning, which leaves open whether an end is reported for a destroyed
    // widget.
    EXPECT_THAT(trace.Take(), testing::StartsWith("held"));
}

struct TickingWidget : UIComponent {
    int ticks = 0;
    void OnUpdate(float deltaTime) override { ++ticks; }
};

using PressTicksTest = InterfaceTest;

TEST_F(PressTicksTest, OnlyWidgetsWithAnUpdateStayInTheTickList) {
    SceneObject& idle = SceneObject::Make("Idle", &canvas);
    idle.Add<UIComponent>();
    TickingWidget& busy = SceneObject::Make("Busy", &canvas).Add<TickingWidget>();
    app.Run(0.1);
    // Switching the idle widget off and on must not enter it in the list, so busy remains the one
    // counted.
    idle.SetActive(false);
    idle.SetActive(true);
    EXPECT_EQ(UpdateRunner::instance()->CurrentUpdateableCount(), 1);

    const int before = busy.ticks;
    app.Step();
    busy.SetEnabled(false);
    app.Step();
    EXPECT_EQ(busy.ticks, before + 1);
}

}  // namespace
}  // namespace tallivar
