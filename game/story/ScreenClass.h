#pragma once

#include "engine/core/fields/Field.h"

namespace tallivar {

// Marks a text as the class name of a screen, for the content check.
inline constexpr MarkKind ScreenClass{"ScreenClass"};

}  // namespace tallivar
