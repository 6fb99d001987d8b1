// Which way a character looks is stored in its model's local rotation: none is right, one fixed half turn about y is left.
// The turn carries along what hangs on the model: attack volumes, points, followers. The picture ignores it and is mirrored instead.
#pragma once

#include "engine/core/Math.h"

namespace tallivar {

// Both are stored, never computed, because they are compared exactly.
inline const Quat facingRight{1, 0, 0, 0};
inline const Quat facingLeft{0, 0, 1, 0};

// +1 for right, -1 for left.
inline float FacingSign(const Quat& localRotation) { return localRotation.y == 0 ? 1.f : -1.f; }

}  // namespace tallivar
