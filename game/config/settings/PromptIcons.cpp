// The functions of TallivarGameConfigSetting that find the picture of a key or button.
#include <initializer_list>

#include "engine/input/Controls.h"
#include "engine/render/Sprite.h"
#include "game/config/settings/TallivarGameConfigSetting.h"

namespace tallivar {
namespace {

// A row of a fallback table: the control whose picture is shown, and the controls that it
// replaces. The list doesn't own its elements, so a row must not be kept after the call for which
// it was written.
template <class Control>
struct Fallback {
    Control shown;
    std::initializer_list<Control> standsFor;
};

// Searches the rows in order, and the first that lists the control wins. The result is None if no
// row does, which also holds for a control that only appears as the shown one. Only one step is
// taken: the result isn't looked up again.
template <class Control>
Control FallbackAmong(std::initializer_list<Fallback<Control>> fallbacks, Control control) {
    for (const auto& [shown, standsFor] : fallbacks) {
        for (const Control other : standsFor) {
            if (other == control) return shown;
        }
    }
    return Control::None;
}

// Looks for the control's own picture first and for the fallback's second. A control that is in
// the map with an empty picture counts as missing, so the fallback is tried for it too. The sprite
// is overwritten in any case, and is empty when the result is false.
template <class Control>
bool TryGetIcon(const std::map<Control, AssetRef<Sprite>>& icons, Control control, Control fallback, AssetRef<Sprite>& sprite) {
    const auto iconOf = [&](Control wanted) { return icons.contains(wanted) ? icons.at(wanted) : AssetRef<Sprite>(); };
    sprite = iconOf(control);
    if (!sprite && fallback != Control::None) sprite = iconOf(fallback);
    return static_cast<bool>(sprite);
}

}  // namespace

// Finds the control that is bound to the action, then its picture. For a gamepad only the pad's
// control counts. For other devices a bound key comes before a mouse button.
bool TallivarGameConfigSetting::TryGetInputBindingTipSprite(int playerIndex, InputActionId actionId, InputPromptDeviceType device,
                                                            AssetRef<Sprite>& sprite) const {
    // Cleared first, so that the caller doesn't keep an old picture when there is no action.
    sprite = nullptr;
    if (actionId == InputActionId::None) return false;
    if (device == InputPromptDeviceType::Gamepad) return TryGetGamepadTipSprite(ShownPadControl(playerIndex, actionId), sprite);
    const Key key = FindBoundKey(playerIndex, actionId);
    // A bound key decides the result even if it has no picture. The mouse button is only
    // considered when no key is bound.
    if (key != Key::None) return TryGetKeyboardTipSprite(key, sprite);
    return TryGetIcon(mouseButtonTipSprites, FindBoundMouseButton(playerIndex, actionId), MouseControl::None, sprite);
}

// The fallback is worked out in advance, but it only matters if the control has no picture of its
// own.
bool TallivarGameConfigSetting::TryGetGamepadTipSprite(PadControl control, AssetRef<Sprite>& sprite) const {
    return TryGetIcon(gamepadInputControlTipSprites, control, ResolveFallbackGamepadControl(control), sprite);
}

bool TallivarGameConfigSetting::TryGetKeyboardTipSprite(Key key, AssetRef<Sprite>& sprite) const {
    return TryGetIcon(keyboardMouseKeyTipSprites, key, ResolveFallbackKeyboardKey(key), sprite);
}

// Chooses a similar control for one without a picture. Action5 gives Action1, for example, and an
// axis such as DPadY gives one of its directions, DPadUp.
PadControl TallivarGameConfigSetting::ResolveFallbackGamepadControl(PadControl control) {
    using enum PadControl;
    // This compares positions in the enum, so Analog0 to Analog19 must stay together there, with
    // no other control between them.
    if (control >= Analog0 && control <= Analog19) return LeftStickButton;
    return FallbackAmong({{Action1, {Action5, Action9, PedalMiddle}},
                          {Action2, {Action6, Action10}},
                          {Action3, {Action7, Action11}},
                          {Action4, {Action8, Action12}},
                          {Select, {Back, View, Minus}},
                          {Start, {Pause, Plus}},
                          {Menu, {Options, Mute, Command}},
                          {System, {Home, Power, Assistant}},
                          {Create, {Share, Capture, TouchPadButton, TouchPadXAxis, TouchPadYAxis}},
                          {LeftTrigger, {PedalLeft, ThrottleDown}},
                          {RightTrigger, {PedalRight, ThrottleUp}},
                          {DPadUp, {GearUp, POVUp, DPadY}},
                          {DPadDown, {GearDown, POVDown}},
                          {DPadLeft, {POVLeft, DPadX}},
                          {DPadRight, {POVRight}},
                          {LeftStickUp, {Pitch, TiltY}},
                          {LeftStickLeft, {Roll, TiltX}},
                          {RightStickLeft, {Yaw}},
                          {RightStickUp, {TiltZ}},
                          {LeftBumper, {ThrottleLeft, LeftSL, LeftSR, LeftCommand}},
                          {RightBumper, {ThrottleRight, RightSL, RightSR, RightCommand}},
                          {LeftStickButton, {LeftStickX, LeftStickY}},
                          {RightStickButton, {RightStickX, RightStickY, ScrollWheel}}},
                         control);
}

// Chooses a key whose picture can stand for another. Left and right modifiers share one picture,
// and keys of the number pad use their counterparts on the main keyboard.
Key TallivarGameConfigSetting::ResolveFallbackKeyboardKey(Key key) {
    using enum Key;
    // Pad7 is 7 places after Pad0 and so becomes the key 7 places after Key0. This needs the
    // digits of the number pad to be consecutive and in ascending order in the enum.
    if (key >= Pad0 && key <= Pad9) return Nth(Key0, static_cast<int>(key) - static_cast<int>(Pad0));
    // Symbols typed with Shift lead to the key that carries them on a US keyboard: At gives Key2,
    // and LeftParen gives Key9.
    return FallbackAmong({{Shift, {LeftShift, RightShift}},
                          {Alt, {LeftAlt, RightAlt, AltGr}},
                          {Command, {LeftCommand, RightCommand}},
                          {Control, {LeftControl, RightControl}},
                          {Slash, {PadDivide, QuestionMark}},
                          {Asterisk, {PadMultiply}},
                          {Minus, {PadMinus, Underscore}},
                          {Plus, {PadPlus}},
                          {Return, {PadEnter}},
                          {Period, {PadPeriod, GreaterThan}},
                          {Equals, {PadEquals}},
                          {Numlock, {Clear}},
                          {F12, {F13, F14, F15}},
                          {Backquote, {Tilde}},
                          {Key2, {At}},
                          {Key3, {Hash}},
                          {Key4, {Dollar}},
                          {Key5, {Percent}},
                          {Key7, {Ampersand}},
                          {Key9, {LeftParen}},
                          {Key0, {RightParen}},
                          {LeftBracket, {LeftBrace}},
                          {RightBracket, {RightBrace}},
                          {Backslash, {Pipe}},
                          {Semicolon, {Colon}},
                          {Quote, {DoubleQuote}},
                          {Comma, {LessThan}}},
                         key);
}

}  // namespace tallivar
