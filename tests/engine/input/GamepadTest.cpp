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
    void OnFrame() override {
        const Pad& pad = The<Pads>().At(0);
        for (int i = 0; i < controlCount<PadControl>; ++i) {
            if (pad[PadControl(i)].Held()) ++frames[i];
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
    SDL_Joystick* joystick = SDL_JoystickFromInstanceID(SDL_JoystickGetDeviceInstanceID(SDL_NumJoysticks() - 1));
    const auto kindAfterPull = [&](int pull) {
        SDL_JoystickSetVirtualAxis(joystick, SDL_CONTROLLER_AXIS_TRIGGERRIGHT, SDL_JOYSTICK_AXIS_MIN + pull);
        app.Step();
        return set.LastKind();
    };
    EXPECT_EQ(kindAfterPull(3000), InputKind::None);
    EXPECT_EQ(kindAfterPull(40000), InputKind::Pad);
}

TEST_F(InputGamepad, AnUnknownPadHasNumberedControlsAndALeftStick) {
    The<SdlPads>().Start();
    const int index = SDL_JoystickAttachVirtual(SDL_JOYSTICK_TYPE_FLIGHT_STICK, 3, 4, 0);
    SDL_Joystick* joystick = SDL_JoystickOpen(index);
    app.Run(0.1);
    EXPECT_EQ(The<Pads>().At(0).Kind(), InputKind::UnknownPad);

    for (const bool down : {true, false}) {
        SDL_JoystickSetVirtualButton(joystick, 3, down);
        SDL_JoystickSetVirtualAxis(joystick, 1, down ? SDL_JOYSTICK_AXIS_MAX : 0);
        app.Step();
    }
    EXPECT_EQ(watcher.trace, "LeftStickDown 1; Analog1 1; Button3 1; ");
    SDL_JoystickClose(joystick);
    SDL_JoystickDetachVirtual(index);
}

}  // namespace
}  // namespace tallivar
