/*
 * Lets scripts play on a virtual SDL gamepad. The commands "pad" and "stick" read their arguments,
 * connect the pad if necessary, change its state, let time pass and then let go. The state is
 * written to SDL's joystick, which is looked up by its instance ID for each change, so no pointer
 * is kept. SdlPads supplies the numbers of SDL's buttons and triggers.
 */
#include "engine/input/ScriptPad.h"

#include <SDL.h>

#include <utility>

#include "engine/core/The.h"
#include "engine/core/script/Script.h"
#include "engine/core/text/Format.h"
#include "engine/input/SdlPads.h"

namespace tallivar {

void ScriptPad::PlugIn() {
    if (IsPluggedIn()) return;
    // SdlPads sets SDL's hints before it starts the subsystem, so it must come first. The
    // subsystem below is then just one more user of the same part of SDL.
    The<SdlPads>().Start();
    subsystem_.emplace(SDL_INIT_GAMECONTROLLER);

    // With as many axes and buttons as SDL's controller enums have, the numbers from SdlPads fit
    // this joystick directly. A negative index means failure.
    const int index = SDL_JoystickAttachVirtual(SDL_JOYSTICK_TYPE_GAMECONTROLLER, SDL_CONTROLLER_AXIS_MAX, SDL_CONTROLLER_BUTTON_MAX, 0);
    SDL_Joystick* joystick = index >= 0 ? SDL_JoystickOpen(index) : nullptr;
    if (!joystick) ThrowSdlError("The script's gamepad can't be made");
    // The instance ID stays the same while the joystick exists, whereas a device index can shift
    // when another device goes.
    id_ = SDL_JoystickInstanceID(joystick);

    // SDL's range for triggers begins below 0, so at 0 they would be half pressed.
    Set(PadControl::LeftTrigger, false);
    Set(PadControl::RightTrigger, false);
}

void ScriptPad::Unplug() {
    if (!IsPluggedIn()) return;
    const int id = std::exchange(id_, -1);
    SDL_JoystickClose(SDL_JoystickFromInstanceID(id));
    // Detaching takes a device index, so the one that now belongs to the ID has to be searched
    // for.
    for (int index = 0; index < SDL_NumJoysticks(); ++index) {
        if (SDL_JoystickGetDeviceInstanceID(index) == id) SDL_JoystickDetachVirtual(index);
    }
}

// SDL holds the Home button for at least a quarter of a second in real time, whatever the script's time.
bool ScriptPad::Has(PadControl control) {
    return control != PadControl::Home && (SdlPads::ButtonOf(control) >= 0 || SdlPads::TriggerOf(control) >= 0);
}

// Expects a control that Has accepts, because ButtonOf returns -1 for others.
void ScriptPad::Set(PadControl control, bool down) {
    SDL_Joystick* joystick = SDL_JoystickFromInstanceID(id_);
    if (const int trigger = SdlPads::TriggerOf(control); trigger >= 0) {
        SDL_JoystickSetVirtualAxis(joystick, trigger, down ? SDL_JOYSTICK_AXIS_MAX : SDL_JOYSTICK_AXIS_MIN);
    } else {
        SDL_JoystickSetVirtualButton(joystick, SdlPads::ButtonOf(control), down);
    }
}

void ScriptPad::Push(PadStick stick, Vec2 push) {
    SDL_Joystick* joystick = SDL_JoystickFromInstanceID(id_);
    const bool left = stick == PadStick::LeftStick;
    // Each axis is limited by itself, so a push of {1, 1} reaches the corner. The fraction is cut
    // off: 0.5 becomes 16383.
    const Vec2Int axes = glm::clamp(push, -1.f, 1.f) * float(SDL_JOYSTICK_AXIS_MAX);
    SDL_JoystickSetVirtualAxis(joystick, left ? SDL_CONTROLLER_AXIS_LEFTX : SDL_CONTROLLER_AXIS_RIGHTX, axes.x);
    // SDL's y points down. The lowest value here is -32767, so changing the sign can't leave the
    // range of an axis.
    SDL_JoystickSetVirtualAxis(joystick, left ? SDL_CONTROLLER_AXIS_LEFTY : SDL_CONTROLLER_AXIS_RIGHTY, -axes.y);
}

namespace {

constexpr std::pair<std::string_view, PadControl> shortNames[] = {
    {"A", PadControl::Action1},     {"B", PadControl::Action2},      {"X", PadControl::Action3},      {"Y", PadControl::Action4},
    {"LB", PadControl::LeftBumper}, {"RB", PadControl::RightBumper}, {"LT", PadControl::LeftTrigger}, {"RT", PadControl::RightTrigger},
    {"up", PadControl::DPadUp},     {"down", PadControl::DPadDown},  {"left", PadControl::DPadLeft},  {"right", PadControl::DPadRight},
};

PadControl TakeControl(Script& script) {
    for (const auto& [name, control] : shortNames) {
        if (script.Take(name)) return control;
    }
    const std::string name = script.Word();
    const PadControl control = MemberNamed<PadControl>(name).value_or(PadControl::None);
    // An unknown name has become None, which Has refuses, as it does Home and the directions of
    // sticks.
    if (!ScriptPad::Has(control)) script.Fail(Format("a gamepad has no button \"{0}\"", name));
    return control;
}

// The first command that needs the pad connects it, which takes a frame.
ScriptPad& PluggedIn(Script& script) {
    ScriptPad& pad = The<ScriptPad>();
    if (!pad.IsPluggedIn()) {
        pad.PlugIn();
        script.PlayFrame();
    }
    return pad;
}

// pad BUTTON [SECONDS]
void PressPadButton(Script& script) {
    // The whole line is read before the pad is connected, since connecting it may already play a
    // frame.
    const PadControl control = TakeControl(script);
    const float seconds = script.HasMore() ? script.Seconds() : Script::frameSeconds;
    ScriptPad& pad = PluggedIn(script);
    pad.Set(control, true);
    script.Play(seconds);
    pad.Set(control, false);
    // The release needs a frame of its own. Otherwise SDL would merge it with a press of the same
    // button on the next line.
    script.PlayFrame();
}
SCRIPT_LINE("pad", PressPadButton);

// stick [right] X Y SECONDS
void PushPadStick(Script& script) {
    const PadStick stick = script.Take("right") ? PadStick::RightStick : PadStick::LeftStick;
    // Braces guarantee that X is read before Y. The arguments of a call in parentheses could be
    // read in either order.
    const Vec2 push{script.Number(), script.Number()};
    const float seconds = script.Seconds();
    ScriptPad& pad = PluggedIn(script);
    pad.Push(stick, push);
    script.Play(seconds);
    pad.Push(stick, {});
    // Gives the return to the centre its own frame, so that a following push can't swallow it.
    script.PlayFrame();
}
SCRIPT_LINE("stick", PushPadStick);

}  // namespace
}  // namespace tallivar
