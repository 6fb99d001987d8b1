#pragma once

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// The status effects that a character can have. The state machine parameter "PassiveState" has the number of the current one.
enum class PassiveStateType { Fear = 1, Cry, Shock, Angry };
ENUM_NAMES(PassiveStateType, Fear, Cry, Shock, Angry);

// The side to which a speech bubble opens, as seen from the point where it is attached. With `none` it opens towards the middle of the
// screen.
enum class UIShowFlag { none, left, right };
ENUM_NAMES(UIShowFlag, none, left, right);

}  // namespace tallivar
