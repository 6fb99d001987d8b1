/*
 * Lays simulated fingers on the screen and checks what the touch stick and the touch buttons make
 * of them. Put reports a finger and plays a frame, and the result is then mostly read back as a
 * move vector or an action from InputCenter. A finger stays down until Put releases it under the
 * same number, so a test can hold several at once or keep one down while a window opens and
 * closes.
 */
#include "game/input/bindings/InputCenter.h"
#include "game/input/prompts/InputPromptService.h"
#include "game/input/touch/TouchManagerExtra.h"
#include "game/input/touch/TouchUIButtonControl.h"
#include "game/input/touch/TouchUIStickControl.h"
#include "game/input/touch/TouchUIStickImage.h"
#include "tests/game/input/InputTest.h"

namespace tallivar {
namespace {

class Thumb : public InputTest {
protected:
    void Put(int finger, Vec2 place, bool down = true) {
        The<Devices>().ReportFinger(finger, place, down);
        app.Step();
    }
    // Counts in tenths, so a full push to the right is (10, 0) and small deviations round away.
    static Vec2Int Walk() { return glm::round(InputCenter::GetMoveVector(0) * 10.f); }
    // Creates a button of 200 × 200 in the lower right corner, which a thumb also hits up to 10 units above it.
    static Selectable* MakeButton() {
        const Json json = Json::Parse(R"({ "name": "Pad A", "anchor": "bottom right", "size": [200, 200], "Picture": {}, "Button": {},
            "children": [{ "include": "reach", "anchor": [0, 0, 1, 1.05], "size": [0, 0] }] })");
        return Scenes::Adopt(ReadTree(json), UI_View_Hands::Instance()->Asset()).Get<Selectable>();
    }

    // The constructor of the base class has already loaded the screen when this member is
    // initialised, so Find meets an existing object.
    TouchUIStickControl& stick = Find<TouchUIStickControl>("TouchControls");
};

TEST_F(Thumb, HoldsTheStickUntilReleasedAndCountsAsKeyboardAndMouse) {
    Play("pad X");
    const Vec2 home = stick.RingPosition();
    const float range = 0.104f * 1080;
    Put(0, {1000, 300});
    EXPECT_FALSE(stick.IsActive());

    Put(1, {400, 400});
    // The thumb moves by twice the range of 0.104 × 1080 = 112.32 and drags the ring along until
    // it is one range away, so the centre ends at 400 + 112.32 = 512.32. Finger 2 lands afterwards
    // and must not take the stick over.
    Put(1, {400 + 2 * range, 400});
    Put(2, {300, 600});
    app.Run(1);
    EXPECT_EQ(Walk(), Vec2Int(10, 0));
    EXPECT_NEAR(stick.RingPosition().x, 400 + range, 0.1);
    EXPECT_TRUE(Equal(Find<Rect>("Thumb").GetObject().Up(), Vec3(1, 0, 0)));
    EXPECT_TRUE(Scenes::FindNamed("Rim") && !Scenes::FindNamed("AtRest"));
    EXPECT_EQ(InputPromptService::CurrentDeviceType(), InputPromptDeviceType::KeyboardMouse);

    Put(1, {400 + 2 * range, 400}, false);
    EXPECT_EQ(Walk(), Vec2Int(0, 0));
    app.Run(0.17);
    EXPECT_EQ(stick.RingPosition(), home);
}

TEST_F(Thumb, KeepsTheStickAndItsCentreThroughAWindow) {
    Put(0, {400, 400});
    Put(0, {400, 600});
    const Vec2 centre = stick.RingPosition();
    const auto window = Open("");
    EXPECT_EQ(Walk(), Vec2Int(0, 0));
    Visitor::Window()->Close(window);
    // The same finger is still down, so this is a move and not a new touch. It is 100 below the
    // old centre, which is within the range of 112.32, so the ring must stay where it is.
    Put(0, centre - Vec2(0, 100));
    EXPECT_EQ(Walk(), Vec2Int(0, -10));
    EXPECT_EQ(stick.RingPosition(), centre);
}

TEST_F(Thumb, TakesAStickThatAppearsUnderIt) {
    auto* image = &Find<TouchUIStickImage>("TouchStick");
    TouchManagerExtra::instance()->SetJoint(nullptr);
    Put(0, {1500, 400});
    Put(1, {400, 400});
    Put(1, {400, 480});
    EXPECT_EQ(Walk(), Vec2Int(0, 0));
    TouchManagerExtra::instance()->SetJoint(image);
    // Finger 1 is taken without a new press. The centre becomes the place where it landed, (400,
    // 400), and not the place where it is now, so the walk goes upwards at once.
    app.Run(0.05);
    EXPECT_GT(Walk().y, 0);
    EXPECT_EQ(stick.RingPosition(), Vec2(400));
}

TEST_F(Thumb, PressesAButtonAnywhereInItsRectangleAndItsReach) {
    const SelectableData entry{PadControl::Action1, MakeButton()};
    TouchManagerExtra::instance()->SetTouchButton({&entry, 1});

    // The reach is 1.05 × 200 = 210 units high, so a thumb at 208 hits and one at 212 misses.
    for (const auto& [height, isHit] : {std::pair(208, true), std::pair(212, false)}) {
        Put(0, {1800, height});
        EXPECT_EQ(InputCenter::IsActionDown(0, InputActionId::Dodge), isHit) << height;
        Put(0, {1800, height}, false);
    }
    Put(0, {1730, 190});
    EXPECT_TRUE(InputCenter::IsActionDown(0, InputActionId::Dodge));
    // Finger 0 still holds the action, so a second finger that comes and goes on the same button
    // must not release it.
    Put(1, {1800, 100});
    Put(1, {1800, 100}, false);
    EXPECT_TRUE(InputCenter::IsActionPressed(0, InputActionId::Dodge));
    // Taking the button away releases the action although finger 0 is still down.
    TouchManagerExtra::instance()->SetTouchButton({});
    app.Step();
    EXPECT_TRUE(InputCenter::IsActionUp(0, InputActionId::Dodge));
}

TEST_F(Thumb, OnAButtonWithABridgeDoesNotPressTheGamepadButton) {
    struct Bridge : Component, ITouchButtonBridge {
        void SetTouchState(bool isPressed, float) override { pressed = isPressed; }
        bool pressed = false;
    };
    const SelectableData entry{PadControl::Action1, MakeButton()};
    const Bridge& bridge = entry.selectable->GetObject().Add<Bridge>();
    TouchManagerExtra::instance()->SetTouchButton({&entry, 1});

    Put(0, {1730, 190});
    EXPECT_TRUE(bridge.pressed);
    EXPECT_FALSE(InputCenter::IsActionPressed(0, InputActionId::Dodge));
    // The window ends the press while the finger still rests on the button.
    Open("");
    EXPECT_FALSE(bridge.pressed);
}

TEST_F(Thumb, MovesTheStickOnlyAlongALockedAxis) {
    stick.lockToAxis = TouchStick::AxisLock::Horizontal;
    Put(0, {400, 400});
    // The finger moves by (60, 80), and the vertical part is dropped although it is the larger
    // one.
    Put(0, {460, 480});
    EXPECT_GT(Walk().x, 0);
    EXPECT_EQ(Walk().y, 0);
}

}  // namespace
}  // namespace tallivar
