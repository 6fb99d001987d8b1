/*
 * Checks that touch controls act on actions as a pad would. The actions are bound to pad controls
 * only; PlainStick and PlainButton turn a finger's calls into a value and submit it, and the
 * actions then show the outcome. One finger, moved by Thumb with a frame after each report, is
 * enough for all the tests.
 */
#include "engine/input/TouchControls.h"

#include <gtest/gtest.h>

#include "engine/core/Engine.h"
#include "engine/core/Screen.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/input/ActionSet.h"

namespace tallivar {
namespace {

// A stick whose knob range is 100 pixels, wherever the thumb lands.
struct PlainStick : TouchStick {
    void ConfigureControl() override { trace += 'c'; }
    void TouchBegan(const Touch& touch) override {
        // The letters record the order of calls, which the first test compares.
        trace += 'b';
        centre = touch.position;
    }
    void TouchMoved(const Touch& touch) override {
        trace += 'm';
        value = Snapped(touch.position - centre) / 100.f;
    }
    void TouchEnded(const Touch&) override {
        trace += 'e';
        value = {};
    }
    void SubmitControlState(float) override { Submit(value); }

    Vec2 centre, value;
    std::string trace;
};

struct PlainButton : TouchButton {
    void TouchBegan(const Touch&) override { down = true; }
    void TouchMoved(const Touch&) override {}
    void TouchEnded(const Touch&) override { down = false; }
    void SubmitControlState(float) override { Submit(down); }

    bool down = false;
};

class InputTouch : public testing::Test {
protected:
    InputTouch() {
        right.Add(PadControl::LeftStickRight);
        dodge.Add(PadControl::Action1);
    }
    void Thumb(Vec2 place, bool down = true) {
        The<Devices>().ReportFinger(1, place, down);
        engine.Step();
    }

    Engine engine;
    SceneObject& object = SceneObject::Make("Controls");
    ActionSet set;
    Action& right = set.Make("right");
    Action& dodge = set.Make("dodge");
};

TEST_F(InputTouch, ARestingThumbKeepsTheStickPushed) {
    PlainStick& stick = object.Add<PlainStick>();
    stick.snapAngles = 4;
    Thumb({200, 200});
    Thumb({240, 230});
    engine.Step();
    // The thumb is (40, 30) from the centre, a length of 50. With four directions this snaps to
    // (50, 0), which gives 0.5.
    EXPECT_NEAR(right.Value(), 0.5f, 1e-5f);
    EXPECT_EQ(set.LastKind(), InputKind::Touch);

    Thumb({240, 230}, false);
    EXPECT_EQ(right.Value(), 0);
    The<Screen>().Resize({800, 600});
    // The second m comes from the frame in which the thumb rested, and the last c from the resize,
    // without a further frame.
    EXPECT_EQ(stick.trace, "cbmmec");
}

TEST_F(InputTouch, SwitchingOffReleasesButtonsForGoodButSticksGoOnAfterwards) {
    object.Add<PlainStick>();
    object.Add<PlainButton>();
    const auto switchOn = [](bool on) { The<TouchControls>().SetControlsEnabled(on); };
    for (const bool landsWhileOff : {false, true}) {
        SCOPED_TRACE(landsWhileOff);
        switchOn(!landsWhileOff);
        Thumb({0, 0});
        Thumb({100, 0});
        EXPECT_EQ(dodge.Held() && right.Held(), !landsWhileOff);

        switchOn(false);
        Thumb({60, 0});
        EXPECT_FALSE(dodge.Held() || right.Held());

        switchOn(true);
        engine.Step();
        // The finger is 60 from where it landed, even if it landed while the controls were off.
        // The 0.6 comes out as (0.6 - 0.1) / 0.8 = 0.625. The button stays up until a new touch.
        EXPECT_NEAR(right.Value(), 0.625f, 1e-5f);
        EXPECT_FALSE(dodge.Held());
        Thumb({60, 0}, false);
        EXPECT_FALSE(right.Held());
    }
}

TEST_F(InputTouch, ARemovedButtonIsReleased) {
    object.Add<PlainButton>();
    Thumb({0, 0});
    EXPECT_TRUE(dodge.Pressed());
    // The finger is still down, so the release comes from the button's going away and not from
    // TouchEnded.
    object.SetActive(false);
    engine.Step();
    EXPECT_TRUE(dodge.Released());
}

}  // namespace
}  // namespace tallivar
