/*
 * Checks what Devices tells in each frame about keys, fingers and typed text, and how a window's
 * pointer maps onto the picture. Input comes either through ScriptInput or straight from the
 * Report methods, and a step of the app makes it visible. Several tests put more than one change
 * between two frames, to see that none is lost.
 */
#include "engine/input/Devices.h"

#include <gtest/gtest.h>

#include "engine/app/App.h"
#include "engine/app/ScriptInput.h"
#include "engine/core/text/Format.h"
#include "engine/input/SdlEvents.h"

namespace tallivar {
namespace {

class InputDevices : public testing::Test {
protected:
    // Plays a frame and tells its touches.
    std::string NextTouches() {
        app.Step();
        // The phase's number is the index, so these words have to keep the order of the phases.
        constexpr const char* phases[] = {"began", "moved", "rests", "ended", "cancelled"};
        std::string text;
        for (const Touch& touch : devices.Touches()) {
            text += Format("{0} {1} at {2}; ", touch.finger, phases[static_cast<int>(touch.phase)], touch.position.x);
        }
        return text;
    }

    App app;
    Devices& devices = The<Devices>();
    ScriptInput& hands = The<ScriptInput>();
};

TEST_F(InputDevices, EveryKeyWithAPlaceArrivesAsItself) {
    for (Key key = Key::Shift; key <= Key::IntlBackslash; key = Nth(key, 1)) {
        hands.SetKey(key, true);
        hands.SetKey(key, false);
        // Down and up are both waiting now; the first frame shows the press and the second the
        // release.
        EXPECT_FALSE(devices.Held(key));
        app.Step();
        EXPECT_TRUE(devices.WentDown(key) && devices.Held(key)) << NameOfMember(key);
        app.Step();
        EXPECT_TRUE(devices.WentUp(key) && !devices.Held(key)) << NameOfMember(key);
    }
}

TEST_F(InputDevices, ShiftIsHeldUntilBothSidesAreUp) {
    devices.ReportKey(Key::LeftShift, true);
    devices.ReportKey(Key::RightShift, true);
    devices.ReportKey(Key::LeftShift, false);
    app.Run(0.1);
    EXPECT_TRUE(devices.Held(Key::Shift));
}

TEST_F(InputDevices, FingersTakeTheSmallestFreeNumberAndATapLastsTwoFrames) {
    devices.ReportFinger(70, {10, 0}, true);
    devices.ReportFinger(30, {20, 0}, true);
    devices.ReportFinger(70, {15, 0}, false);
    EXPECT_EQ(NextTouches(), "0 began at 10; 1 began at 20; ");
    devices.ReportFinger(70, {30, 0}, true);
    // Finger 70 is back while its old touch, number 0, is still ending and 1 is taken, so it gets
    // 2. Number 0 is free again for finger 5 in the next frame.
    EXPECT_EQ(NextTouches(), "0 ended at 15; 1 rests at 20; 2 began at 30; ");
    devices.ReportFinger(30, {25, 0}, true);
    devices.ReportFinger(5, {40, 0}, true);
    EXPECT_EQ(NextTouches(), "1 moved at 25; 2 rests at 30; 0 began at 40; ");
    devices.ReleaseEverything();
    EXPECT_EQ(NextTouches(), "1 cancelled at 25; 2 cancelled at 30; 0 cancelled at 40; ");
    EXPECT_EQ(NextTouches(), "");
}

TEST_F(InputDevices, StrokesComeInTheirOrderAndOnlyWhileTyping) {
    hands.Type("lost");
    app.Step();
    EXPECT_TRUE(devices.Strokes().empty());

    devices.BeginTyping();
    hands.Type("a夜");
    hands.SetKey(Key::Control, true);
    hands.SetKey(Key::Backspace, true);
    hands.Type("b");
    app.Step();
    std::string told;
    for (const KeyStroke& stroke : devices.Strokes()) {
        told += stroke.text.empty() ? Format("<{0}{1}>", stroke.control ? "^" : "", NameOfMember(stroke.key)) : stroke.text;
    }
    // Control arrives as LeftControl and marks the strokes of both keys, while text keeps its
    // place between them.
    EXPECT_EQ(told, "a夜<^LeftControl><^Backspace>b");
    EXPECT_TRUE(devices.WentDown(Key::Backspace));
    app.Step();
    EXPECT_TRUE(devices.Strokes().empty());
}

TEST(InputPicture, ThePointerFindsAPictureBetweenBlackBars) {
    const PictureInWindow picture{.windowSize = {1000, 360}, .corner = {180, 0}, .size = {640, 360}, .pixels = {1280, 720}};
    EXPECT_EQ(picture.ToScreen({180, 360}), Vec2(0, 0));
    // The picture is shown at half its size and its y runs upwards: (820 - 180) * 2 = 1280 and
    // (360 - 90) * 2 = 540.
    EXPECT_EQ(picture.ToScreen({820, 90}), Vec2(1280, 540));
    EXPECT_EQ(picture.ToWindow({1280, 540}), Vec2(820, 90));
}

}  // namespace
}  // namespace tallivar
