#pragma once

#include <optional>
#include <span>

#include "engine/input/Controls.h"
#include "game/config/enums/InputActionId.h"

namespace tallivar {

// clang-format off

// Buttons of the gamepad layout, by which receivers refer to input without an action id. A dodges, Y is the special attack, ZL and ZR use
// the props.
enum class ButtonType {
    A, B, X, Y, ZR, ZL, Select, Start, anykey, R, L, DPadUp, DPadDown,
    UIConfirm, UICancel, OpenOptionWindow, PauseStatus, CardInfoHold, UITabPrev, UITabNext, Interact
};
ENUM_NAMES(ButtonType,
    A, B, X, Y, ZR, ZL, Select, Start, anykey, R, L, DPadUp, DPadDown,
    UIConfirm, UICancel, OpenOptionWindow, PauseStatus, CardInfoHold, UITabPrev, UITabNext, Interact);

// clang-format on

// UI is the D-pad with W A S D. All others are the single stick that moves the hero. Only Left also follows the mouse.
enum class JointType { Left, Right, Cross, UI };
ENUM_NAMES(JointType, Left, Right, Cross, UI);

enum class ButtonStatusType { Up, Down, Press };

// The keyboard includes the mouse.
enum class InputBindingDeviceType { Keyboard, Gamepad };
ENUM_NAMES(InputBindingDeviceType, Keyboard, Gamepad);

enum class InputActionFlags { None = 0, KeyboardRebindable = 1, GamepadRebindable = 2, Rebindable = 3, FixedAction = 4 };

// The default bindings of an action, and whether the player can change them.
struct InputActionDefinition {
    // The order of the list is that of profiles and of the search for conflicts.
    static std::span<const InputActionDefinition> All();
    // Null for None and EmergencyRetreat.
    static const InputActionDefinition* Find(InputActionId actionId);

    bool KeyboardRebindable() const { return Has(InputActionFlags::KeyboardRebindable); }
    bool GamepadRebindable() const { return Has(InputActionFlags::GamepadRebindable); }
    bool IsFixedAction() const { return Has(InputActionFlags::FixedAction); }
    bool Has(InputActionFlags flag) const { return (static_cast<int>(flags) & static_cast<int>(flag)) != 0; }

    InputActionId actionId;
    Key defaultKeyboardBinding;
    PadControl defaultGamepadBinding;
    InputActionFlags flags;
    // The button of the gamepad layout for this action.
    std::optional<ButtonType> buttonType = {};
    // Prompts show the key of this action instead.
    InputActionId promptAliasActionId = InputActionId::None;
};

}  // namespace tallivar
