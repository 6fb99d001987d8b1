#pragma once

#include <optional>
#include <span>

#include "engine/input/Controls.h"
#include "game/config/enums/InputActionId.h"

namespace tallivar {

// clang-format off

// The buttons of the game's gamepad layout. Code and templates without action ids refer to input by these: A dodges, Y is the special
// attack, ZL and ZR use the props.
enum class ButtonType {
    A, B, X, Y, ZR, ZL, Select, Start, anykey, R, L, DPadUp, DPadDown,
    UIConfirm, UICancel, OpenOptionWindow, PauseStatus, CardInfoHold, UITabPrev, UITabNext, Interact
};
ENUM_NAMES(ButtonType,
    A, B, X, Y, ZR, ZL, Select, Start, anykey, R, L, DPadUp, DPadDown,
    UIConfirm, UICancel, OpenOptionWindow, PauseStatus, CardInfoHold, UITabPrev, UITabNext, Interact);

// clang-format on

// The sticks that code can ask for. UI is for menus: the D-pad, or the keys W, A, S and D. All others are the one stick that moves the
// hero, and only Left also follows the mouse.
enum class JointType { Left, Right, Cross, UI };
ENUM_NAMES(JointType, Left, Right, Cross, UI);

enum class ButtonStatusType { Up, Down, Press };

// The devices that have bindings of their own. The mouse belongs to the keyboard.
enum class InputBindingDeviceType { Keyboard, Gamepad };
ENUM_NAMES(InputBindingDeviceType, Keyboard, Gamepad);

enum class InputActionFlags { None = 0, KeyboardRebindable = 1, GamepadRebindable = 2, Rebindable = 3, FixedAction = 4 };

// The default bindings of an action, and whether the player can change them.
struct InputActionDefinition {
    // Returns the definitions of all actions. Profiles, and the search for two actions with the same key, use the same order.
    static std::span<const InputActionDefinition> All();
    // Returns the definition of an action. Null for None and EmergencyRetreat, which have no input.
    static const InputActionDefinition* Find(InputActionId actionId);

    bool KeyboardRebindable() const { return Has(InputActionFlags::KeyboardRebindable); }
    bool GamepadRebindable() const { return Has(InputActionFlags::GamepadRebindable); }
    bool IsFixedAction() const { return Has(InputActionFlags::FixedAction); }
    bool Has(InputActionFlags flag) const { return (static_cast<int>(flags) & static_cast<int>(flag)) != 0; }

    InputActionId actionId;
    Key defaultKeyboardBinding;
    PadControl defaultGamepadBinding;
    InputActionFlags flags;
    // The button of the gamepad layout that stands for this action, if there is one.
    std::optional<ButtonType> buttonType = {};
    // Another action whose key is shown to the player instead of this one's.
    InputActionId promptAliasActionId = InputActionId::None;
};

}  // namespace tallivar
