#pragma once

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// The player's input actions, independent of the keys bound to them. Saved bindings contain these numbers.
enum class InputActionId {
    None,
    MoveUp,
    MoveDown,
    MoveLeft,
    MoveRight,
    Dodge,
    Special,
    ActiveProp1,
    ActiveProp2,
    Purchase,
    LockCommodity,
    RefreshCommodity,
    UIConfirm,
    UICancel,
    UINavigateUp,
    UINavigateDown,
    UINavigateLeft,
    UINavigateRight,
    OpenOptionWindow,
    PauseStatus,
    CardInfoHold,
    EmergencyRetreat,
    UITabPrev,
    UITabNext,
    UISubTabPrev,
    UISubTabNext,
    Interact
};
ENUM_NAMES(InputActionId, None, MoveUp, MoveDown, MoveLeft, MoveRight, Dodge, Special, ActiveProp1, ActiveProp2, Purchase, LockCommodity,
           RefreshCommodity, UIConfirm, UICancel, UINavigateUp, UINavigateDown, UINavigateLeft, UINavigateRight, OpenOptionWindow,
           PauseStatus, CardInfoHold, EmergencyRetreat, UITabPrev, UITabNext, UISubTabPrev, UISubTabNext, Interact);

// The device whose keys are shown in prompts.
enum class InputPromptDeviceType { KeyboardMouse, Gamepad };
ENUM_NAMES(InputPromptDeviceType, KeyboardMouse, Gamepad);

}  // namespace tallivar
