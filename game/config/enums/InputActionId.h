#pragma once

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// What a player can ask for, whatever it is bound to. Stored bindings hold these numbers.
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

// The kind of device whose keys the prompts show.
enum class InputPromptDeviceType { KeyboardMouse, Gamepad };
ENUM_NAMES(InputPromptDeviceType, KeyboardMouse, Gamepad);

}  // namespace tallivar
