#include "engine/input/SdlPads.h"

#include <SDL.h>

#include <algorithm>

#include "engine/core/System.h"
#include "engine/core/The.h"

namespace tallivar {
namespace {

// In the order of SDL_GameControllerButton.
constexpr PadControl buttons[] = {
    PadControl::Action1,        PadControl::Action2, PadControl::Action3,         PadControl::Action4,          PadControl::View,
    PadControl::Home,           PadControl::Menu,    PadControl::LeftStickButton, PadControl::RightStickButton, PadControl::LeftBumper,
    PadControl::RightBumper,    PadControl::DPadUp,  PadControl::DPadDown,        PadControl::DPadLeft,         PadControl::DPadRight,
    PadControl::Share,          PadControl::Action5, PadControl::Action6,         PadControl::Action7,          PadControl::Action8,
    PadControl::TouchPadButton,
};
// What the buttons of a pad without a mapping do. Makes differ, but most pads have theirs in about this order.
constexpr PadControl usualOrder[] = {
    PadControl::Action1,    PadControl::Action2,     PadControl::Action3,         PadControl::Action4,
    PadControl::LeftBumper, PadControl::RightBumper, PadControl::LeftTrigger,     PadControl::RightTrigger,
    PadControl::View,       PadControl::Menu,        PadControl::LeftStickButton, PadControl::RightStickButton,
};
constexpr std::pair<PadControl, int> hatDirections[] = {{PadControl::DPadUp, SDL_HAT_UP},
                                                        {PadControl::DPadDown, SDL_HAT_DOWN},
                                                        {PadControl::DPadLeft, SDL_HAT_LEFT},
                                                        {PadControl::DPadRight, SDL_HAT_RIGHT}};
constexpr int bareControls = 20;
constexpr float fullAxis = SDL_JOYSTICK_AXIS_MAX;

// SDL's y points down.
Vec2 Push(int x, int y) { return Vec2(x, -y) / fullAxis; }

// A worn trigger never returns exactly to 0, and its noise would count as using the pad.
float Pull(int value) {
    constexpr float slack = 0.1f;
    return value > slack * fullAxis ? value / fullAxis : 0;
}

void ReportMappedAxis(Pad& pad, const SDL_ControllerAxisEvent& event) {
    const auto axis = [&](SDL_GameControllerAxis which) {
        return SDL_GameControllerGetAxis(SDL_GameControllerFromInstanceID(event.which), which);
    };
    switch (event.axis) {
        case SDL_CONTROLLER_AXIS_TRIGGERLEFT: return pad.Report(PadControl::LeftTrigger, Pull(event.value));
        case SDL_CONTROLLER_AXIS_TRIGGERRIGHT: return pad.Report(PadControl::RightTrigger, Pull(event.value));
        default:
            pad.Report(PadStick::LeftStick, Push(axis(SDL_CONTROLLER_AXIS_LEFTX), axis(SDL_CONTROLLER_AXIS_LEFTY)));
            pad.Report(PadStick::RightStick, Push(axis(SDL_CONTROLLER_AXIS_RIGHTX), axis(SDL_CONTROLLER_AXIS_RIGHTY)));
    }
}

// SDL doesn't tell what an axis is. Where it stood when it was plugged in is its rest.
int RestOf(SDL_Joystick* joystick, int axis) {
    Sint16 rest = 0;
    SDL_JoystickGetAxisInitialState(joystick, axis, &rest);
    return rest;
}

// A pedal or trigger rests at one end of its range, so such an axis belongs to no stick. A stick that was held when it was plugged in rests
// in the middle after all, so it pushes only as far as it is away from both.
int PushOfStick(SDL_Joystick* joystick, int axis) {
    const int rest = RestOf(joystick, axis), value = SDL_JoystickGetAxis(joystick, axis);
    if (std::abs(rest) >= fullAxis / 2) return 0;
    return std::abs(value) < std::abs(value - rest) ? value : value - rest;
}

void ReportBareAxis(Pad& pad, const SDL_JoyAxisEvent& event) {
    SDL_Joystick* joystick = SDL_JoystickFromInstanceID(event.which);
    if (event.axis < 2) pad.Report(PadStick::LeftStick, Push(PushOfStick(joystick, 0), PushOfStick(joystick, 1)));
    if (event.axis >= bareControls) return;
    const int distance = std::abs(event.value - RestOf(joystick, event.axis));
    pad.Report(Nth(PadControl::Analog0, event.axis), DeadZone().Apply(Push(distance, 0)).x);
}

void ReportBareButton(Pad& pad, const SDL_JoyButtonEvent& event) {
    if (event.button < bareControls) pad.Report(Nth(PadControl::Button0, event.button), event.state);
    if (event.button < std::size(usualOrder)) pad.Report(usualOrder[event.button], event.state);
}

// Whether the pad bears a B where most bear an A, and a Y where they bear an X.
bool HasSwappedLetters(int deviceIndex) {
    switch (SDL_GameControllerTypeForIndex(deviceIndex)) {
        case SDL_CONTROLLER_TYPE_NINTENDO_SWITCH_PRO:
        case SDL_CONTROLLER_TYPE_NINTENDO_SWITCH_JOYCON_LEFT:
        case SDL_CONTROLLER_TYPE_NINTENDO_SWITCH_JOYCON_RIGHT:
        case SDL_CONTROLLER_TYPE_NINTENDO_SWITCH_JOYCON_PAIR: return true;
        default: return false;
    }
}

}  // namespace

SdlPads::~SdlPads() {
    for (const auto& [id, opened] : opened_) Close(id, opened.mapped);
}

void SdlPads::Start() {
    if (subsystem_) return;
    SDL_SetHint(SDL_HINT_GAMECONTROLLER_USE_BUTTON_LABELS, "0");
    // Without a window there is no focus, and SDL would then ignore all input.
    SDL_SetHint(SDL_HINT_JOYSTICK_ALLOW_BACKGROUND_EVENTS, The<System>().IsSimulated() ? "1" : "0");
    subsystem_.emplace(SDL_INIT_GAMECONTROLLER);
}

void SdlPads::Handle(const SDL_Event& event) {
    // A pad with a mapping sends both kinds of events. Only the controller events count then.
    switch (event.type) {
        case SDL_JOYDEVICEADDED: return Open(event.jdevice.which);
        case SDL_JOYDEVICEREMOVED: return Unplug(event.jdevice.which);
        case SDL_CONTROLLERAXISMOTION:
            if (Pad* pad = Find(event.caxis.which, true)) ReportMappedAxis(*pad, event.caxis);
            return;
        case SDL_JOYAXISMOTION:
            if (Pad* pad = Find(event.jaxis.which, false)) ReportBareAxis(*pad, event.jaxis);
            return;
        case SDL_CONTROLLERBUTTONDOWN:
        case SDL_CONTROLLERBUTTONUP:
            if (Pad* pad = Find(event.cbutton.which, true); pad && event.cbutton.button < std::size(buttons)) {
                pad->Report(buttons[event.cbutton.button], event.cbutton.state);
            }
            return;
        case SDL_JOYBUTTONDOWN:
        case SDL_JOYBUTTONUP:
            if (Pad* pad = Find(event.jbutton.which, false)) ReportBareButton(*pad, event.jbutton);
            return;
        case SDL_JOYHATMOTION:
            if (Pad* pad = Find(event.jhat.which, false)) {
                for (const auto& [control, direction] : hatDirections) pad->Report(control, (event.jhat.value & direction) != 0);
            }
            return;
    }
}

int SdlPads::ButtonOf(PadControl control) {
    const auto place = std::ranges::find(buttons, control);
    return place == std::end(buttons) ? -1 : static_cast<int>(place - buttons);
}

int SdlPads::TriggerOf(PadControl control) {
    if (control == PadControl::LeftTrigger) return SDL_CONTROLLER_AXIS_TRIGGERLEFT;
    return control == PadControl::RightTrigger ? SDL_CONTROLLER_AXIS_TRIGGERRIGHT : -1;
}

PadControl SdlPads::NumberedButton(PadControl control) {
    const auto place = std::ranges::find(usualOrder, control);
    return place == std::end(usualOrder) ? control : Nth(PadControl::Button0, static_cast<int>(place - usualOrder));
}

void SdlPads::Open(int deviceIndex) {
    const int id = SDL_JoystickGetDeviceInstanceID(deviceIndex);
    if (id < 0 || opened_.contains(id) || (The<System>().IsSimulated() && !SDL_JoystickIsVirtual(deviceIndex))) return;

    const bool mapped = SDL_IsGameController(deviceIndex) && SDL_GameControllerOpen(deviceIndex);
    if (!mapped && !SDL_JoystickOpen(deviceIndex)) return;
    const char* name = SDL_JoystickNameForIndex(deviceIndex);
    const InputKind kind = !mapped ? InputKind::UnknownPad : HasSwappedLetters(deviceIndex) ? InputKind::SwappedPad : InputKind::Pad;
    Pad& pad = The<Pads>().Attach(name ? name : "Gamepad", kind);
    opened_.emplace(id, Opened{&pad, mapped});
}

void SdlPads::Unplug(int id) {
    const auto entry = opened_.extract(id);
    if (!entry) return;
    Close(id, entry.mapped().mapped);
    if (Pad* pad = entry.mapped().pad.Get()) The<Pads>().Detach(*pad);
}

void SdlPads::Close(int id, bool mapped) {
    if (mapped) {
        SDL_GameControllerClose(SDL_GameControllerFromInstanceID(id));
    } else {
        SDL_JoystickClose(SDL_JoystickFromInstanceID(id));
    }
}

Pad* SdlPads::Find(int id, bool mapped) const {
    const auto entry = opened_.find(id);
    return entry != opened_.end() && entry->second.mapped == mapped ? entry->second.pad.Get() : nullptr;
}

}  // namespace tallivar
