/*
 * Drives pads through SDL's virtual joysticks and checks which controls the engine makes of them.
 * PadWatcher writes down each control of the first pad on release, with the number of frames it
 * was held, and the tests compare that trace. Pads come from ScriptPad, from a BareJoystick
 * without a mapping, or from a description handed to SDL directly. After plugging in, a test runs
 * the app for a moment before it looks at the pad.
 */
#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/app/PlayScript.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/text/Format.h"
#include "engine/input/ActionSet.h"
#include "engine/input/Pads.h"
#include "engine/input/ScriptPad.h"
#include "engine/input/SdlPads.h"

namespace tallivar {
namespace {

// Notes each control of the first pad when it is let go, with the frames for which it was held.
struct PadWatcher : Component {
    // This also runs after the pad is unplugged, so At(0) has to give something readable when the
    // count is 0.
    void OnFrame() override {
        const Pad& pad = The<Pads>().At(0);
        for (int i = 0; i < controlCount<PadControl>; ++i) {
            if (pad[PadControl(i)].Held()) ++frames[i];
            // The count starts again from 0 for the next press. Controls let go in the same frame
            // are noted in the order of PadControl, not in the order of their reports.
            if (pad[PadControl(i)].Released()) trace += Format("{0} {1}; ", NameOfMember(PadControl(i)), std::exchange(frames[i], 0));
        }
    }

    std::array<int, controlCount<PadControl>> frames{};
    std::string trace;
};

class InputGamepad : public testing::Test {
protected:
    App app;
    PadWatcher& watcher = SceneObject::Make("Watcher").Add<PadWatcher>();
};

TEST_F(InputGamepad, AScriptHoldsOneThroughSdl) {
    // A line without a time holds for one frame; 0.5s gives 30 frames and 0.1s gives 6.
    const char* script = R"(
        pad A
        pad Y 0.5s
        pad LT
        pad RightTrigger
        pad Menu
        pad View
        pad left
        stick 0 1 0.1s
        stick right -1 0 0.1s)";
    EXPECT_EQ(PlayScript(app, script).failure, "");
    EXPECT_EQ(watcher.trace,
              "Action1 1; Action4 30; LeftTrigger 1; RightTrigger 1; Menu 1; View 1; DPadLeft 1; LeftStickUp 6; RightStickLeft 6; ");
    EXPECT_EQ(The<Pads>().At(0).Kind(), InputKind::Pad);

    The<ScriptPad>().Unplug();
    app.Step();
    EXPECT_EQ(The<Pads>().Count(), 0);
}

TEST_F(InputGamepad, ATremblingTriggerIsNoInput) {
    ActionSet set;
    set.Make("Special").Add(PadControl::RightTrigger);
    The<ScriptPad>().PlugIn();
    app.Run(0.1);
    // The script's pad is taken to be the last in SDL's list. SDL finds a joystick by its instance
    // ID only while it is open.
    SDL_Joystick* joystick = SDL_JoystickFromInstanceID(SDL_JoystickGetDeviceInstanceID(SDL_NumJoysticks() - 1));
    const auto kindAfterPull = [&](int pull) {
        // A trigger's axis rests at its minimum, so the pull counts from there: 3000 is about 5
        // percent of the way and 40000 about 61.
        SDL_JoystickSetVirtualAxis(joystick, SDL_CONTROLLER_AXIS_TRIGGERRIGHT, SDL_JOYSTICK_AXIS_MIN + pull);
        app.Step();
        return set.LastKind();
    };
    EXPECT_EQ(kindAfterPull(3000), InputKind::None);
    EXPECT_EQ(kindAfterPull(40000), InputKind::Pad);
}

// A joystick with twelve buttons and a hat, for which SDL has no mapping. Its axes may be away from their middle when it is plugged in.
class BareJoystick {
public:
    explicit BareJoystick(std::vector<Sint16> axes) : axes_(std::move(axes)) {
        The<SdlPads>().Start();
        SDL_VirtualJoystickDesc plan{.version = SDL_VIRTUAL_JOYSTICK_DESC_VERSION, .type = SDL_JOYSTICK_TYPE_FLIGHT_STICK};
        plan.naxes = static_cast<Uint16>(axes_.size());
        plan.nbuttons = 12;
        plan.nhats = 1;
        // SDL keeps this pointer for its updates, so the object must stay where it is; that is why
        // copying is deleted, which rules out moving too.
        plan.userdata = this;
        plan.Update = [](void* self) { static_cast<BareJoystick*>(self)->SendAxes(); };
        index_ = SDL_JoystickAttachVirtualEx(&plan);
        // An index can shift when other joysticks come or go, but the instance ID stays, so Get
        // looks the joystick up by ID.
        id_ = SDL_JoystickGetDeviceInstanceID(index_);
        // Get finds nothing until the joystick is open.
        SDL_JoystickOpen(index_);
    }
    BareJoystick(const BareJoystick&) = delete;
    ~BareJoystick() {
        SDL_JoystickClose(Get());
        SDL_JoystickDetachVirtual(index_);
    }

    SDL_Joystick* Get() const { return SDL_JoystickFromInstanceID(id_); }
    // Only stores the value; SDL gets it at its next update, when SendAxes hands over all axes.
    void Move(int axis, Sint16 value) { axes_[axis] = value; }

private:
    void SendAxes() const {
        for (int axis = 0; axis < std::ssize(axes_); ++axis) SDL_JoystickSetVirtualAxis(Get(), axis, axes_[axis]);
    }

    std::vector<Sint16> axes_;
    int index_ = 0, id_ = 0;
};

TEST_F(InputGamepad, AnUnknownPadHasNumberedControlsThatAlsoActAsUsual) {
    BareJoystick joystick({0, 0, 0});
    app.Run(0.1);
    EXPECT_EQ(The<Pads>().At(0).Kind(), InputKind::UnknownPad);

    for (const bool down : {true, false}) {
        SDL_JoystickSetVirtualButton(joystick.Get(), 3, down);
        SDL_JoystickSetVirtualHat(joystick.Get(), 0, down ? SDL_HAT_LEFTUP : SDL_HAT_CENTERED);
        joystick.Move(1, down ? SDL_JOYSTICK_AXIS_MAX : 0);
        app.Step();
    }
    // Each part acts twice: button 3 is also Action4, and axis 1 is also the left stick's
    // vertical. The hat at upper left holds two directions.
    EXPECT_EQ(watcher.trace, "LeftStickDown 1; DPadUp 1; DPadLeft 1; Action4 1; Analog1 1; Button3 1; ");
    EXPECT_EQ(SdlPads::NumberedButton(PadControl::Action4), PadControl::Button3);
}

TEST_F(InputGamepad, APedalPushesNoStick) {
    BareJoystick wheel({0, SDL_JOYSTICK_AXIS_MAX, SDL_JOYSTICK_AXIS_MIN});
    app.Run(0.1);
    for (const Sint16 turn : {3000, 0}) {
        wheel.Move(0, turn);
        app.Run(0.1);
    }
    // The pedals lie at the ends of their axes, yet this counts as rest because they were there
    // when the wheel was plugged in.
    EXPECT_TRUE(The<Pads>().At(0).IsAtRest());
    for (const int pedal : {SDL_JOYSTICK_AXIS_MIN, SDL_JOYSTICK_AXIS_MAX}) {
        wheel.Move(1, static_cast<Sint16>(pedal));
        app.Step();
    }
    // A full press of the pedal shows as Analog1 alone, not as LeftStickUp or LeftStickDown.
    EXPECT_EQ(watcher.trace, "Analog1 1; ");
}

TEST_F(InputGamepad, AStickThatWasHeldWhenItWasPluggedInPushesNothingOnceItIsLetGo) {
    BareJoystick joystick({13000, 0, 0});
    app.Run(0.1);
    for (const Sint16 tilt : {13500, 0}) {
        joystick.Move(0, tilt);
        app.Run(0.1);
    }
    // Measured from where the stick was when it was plugged in, 0 would look like a push to the
    // left by 13000.
    EXPECT_FALSE(The<Pads>().At(0)[PadControl::LeftStickLeft].Held());
    joystick.Move(0, SDL_JOYSTICK_AXIS_MIN);
    app.Run(0.1);
    EXPECT_TRUE(The<Pads>().At(0)[PadControl::LeftStickLeft].Held());
}

TEST_F(InputGamepad, APadIsKnownToBearItsLettersInOtherPlaces) {
    The<SdlPads>().Start();
    const SDL_VirtualJoystickDesc plan{.version = SDL_VIRTUAL_JOYSTICK_DESC_VERSION,
                                       .type = SDL_JOYSTICK_TYPE_GAMECONTROLLER,
                                       .naxes = SDL_CONTROLLER_AXIS_MAX,
                                       .nbuttons = SDL_CONTROLLER_BUTTON_MAX,
                                       .vendor_id = 0x057e,
                                       .product_id = 0x2009};
    const int index = SDL_JoystickAttachVirtualEx(&plan);
    app.Run(0.1);
    // Nothing was pressed: the kind has to follow from what the device says about itself.
    EXPECT_EQ(The<Pads>().At(0).Kind(), InputKind::SwappedPad);
    SDL_JoystickDetachVirtual(index);
}

}  // namespace
}  // namespace tallivar
