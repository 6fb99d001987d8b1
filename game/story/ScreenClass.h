#pragma once

#include "engine/core/fields/Field.h"

namespace tallivar {

// Marks a text that names a screen by its class, for the content check.
inline constexpr MarkKind ScreenClass{"ScreenClass"};

}  // namespace tallivar
