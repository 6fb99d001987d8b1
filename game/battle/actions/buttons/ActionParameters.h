#pragma once

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// The attack buttons. Each sets the state machine parameter of the same name.
enum class ActionParameters { Action1, Action2, Action3, Action4 };
ENUM_NAMES(ActionParameters, Action1, Action2, Action3, Action4);

}  // namespace tallivar
