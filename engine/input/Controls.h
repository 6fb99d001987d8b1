// The names of all keys, buttons and axes. Saved key bindings contain these names, so they must never change.
#pragma once

#include <iterator>

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

#define NAMED_CONTROLS(Enum, ...)    \
    enum class Enum { __VA_ARGS__ }; \
    ENUM_NAMES(Enum, __VA_ARGS__)

// clang-format off

// A key is a position on the keyboard, named after its letter on a US layout. Shift, Alt, Command and Control stand for either side.
// IntlBackslash is the key between left Shift and Z, which US keyboards lack. The characters from ExclamationMark on have no position of
// their own and are never pressed.
NAMED_CONTROLS(Key,
    None, Shift, Alt, Command, Control,
    LeftShift, LeftAlt, LeftCommand, LeftControl, RightShift, RightAlt, RightCommand, RightControl,
    Escape, F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Key0, Key1, Key2, Key3, Key4, Key5, Key6, Key7, Key8, Key9,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Backquote, Minus, Equals, Backspace, Tab, LeftBracket, RightBracket, Backslash, Semicolon, Quote, Return, Comma, Period, Slash, Space,
    Insert, Delete, Home, End, PageUp, PageDown, LeftArrow, RightArrow, UpArrow, DownArrow,
    Pad0, Pad1, Pad2, Pad3, Pad4, Pad5, Pad6, Pad7, Pad8, Pad9,
    Numlock, PadDivide, PadMultiply, PadMinus, PadPlus, PadEnter, PadPeriod, Clear, PadEquals, F13, F14, F15, AltGr, CapsLock, IntlBackslash,
    ExclamationMark, Tilde, At, Hash, Dollar, Percent, Caret, Ampersand, Asterisk, LeftParen, RightParen, Underscore, Plus,
    LeftBrace, RightBrace, Pipe, Colon, DoubleQuote, LessThan, GreaterThan, QuestionMark);

// The inputs of the mouse. An action can only be bound to its buttons, not to moving the mouse or its wheel.
NAMED_CONTROLS(MouseControl,
    None, LeftButton, RightButton, MiddleButton, NegativeX, PositiveX, NegativeY, PositiveY, PositiveScrollWheel, NegativeScrollWheel,
    Button4, Button5, Button6, Button7, Button8, Button9);

// Named by position, not by letter: on every pad Action1 is the lower button, Action2 the right, Action3 the left and Action4 the upper
// one; Menu is start and View is back. A pad of an unknown make has Button0... and Analog0..., and a left stick. Its first buttons also act
// as those of other pads.
NAMED_CONTROLS(PadControl,
    None, LeftStickUp, LeftStickDown, LeftStickLeft, LeftStickRight, LeftStickButton,
    RightStickUp, RightStickDown, RightStickLeft, RightStickRight, RightStickButton,
    DPadUp, DPadDown, DPadLeft, DPadRight, LeftTrigger, RightTrigger, LeftBumper, RightBumper,
    Action1, Action2, Action3, Action4, Action5, Action6, Action7, Action8, Action9, Action10, Action11, Action12,
    Back, Start, Select, System, Options, Pause, Menu, Share, Home, View, Power, Capture, Assistant, Plus, Minus, Create, Mute,
    PedalLeft, PedalRight, PedalMiddle, GearUp, GearDown, Pitch, Roll, Yaw, ThrottleUp, ThrottleDown, ThrottleLeft, ThrottleRight,
    POVUp, POVDown, POVLeft, POVRight, TiltX, TiltY, TiltZ, ScrollWheel, TouchPadTap, TouchPadButton, TouchPadXAxis, TouchPadYAxis,
    LeftSL, LeftSR, RightSL, RightSR, Command, LeftStickX, LeftStickY, RightStickX, RightStickY, DPadX, DPadY, LeftCommand, RightCommand,
    Analog0, Analog1, Analog2, Analog3, Analog4, Analog5, Analog6, Analog7, Analog8, Analog9,
    Analog10, Analog11, Analog12, Analog13, Analog14, Analog15, Analog16, Analog17, Analog18, Analog19,
    Button0, Button1, Button2, Button3, Button4, Button5, Button6, Button7, Button8, Button9,
    Button10, Button11, Button12, Button13, Button14, Button15, Button16, Button17, Button18, Button19);

// clang-format on

NAMED_CONTROLS(PadStick, LeftStick, RightStick);

// The kind of device that an input came from. On a SwappedPad, A and B stand in each other's places, and so do X and Y. The buttons of an
// UnknownPad have only numbers.
NAMED_CONTROLS(InputKind, None, Key, Mouse, Pad, SwappedPad, UnknownPad, Touch);

#undef NAMED_CONTROLS

// The number of keys, mouse inputs, pad controls or kinds of devices: the members of one of the enums above, which count up from 0.
template <class Control>
constexpr int controlCount = static_cast<int>(std::size(EnumNames<Control>));

// The control that follows another one at this distance: Nth(Key::F1, 4) is F5.
template <class Control>
constexpr Control Nth(Control first, int places) {
    return static_cast<Control>(static_cast<int>(first) + places);
}

}  // namespace tallivar
