// The direction that a character faces is stored in the local rotation of its model: identity is right, a fixed half turn about y is left.
// This also rotates everything attached to the model: attack volumes, points, followers. The drawing ignores the rotation and is mirrored
// instead.
#pragma once

#include "engine/core/Math.h"

namespace tallivar {

// Constants, because they are compared exactly.
inline const Quat facingRight{1, 0, 0, 0};
inline const Quat facingLeft{0, 0, 1, 0};

// 1 for right, -1 for left.
inline float FacingSign(const Quat& localRotation) { return localRotation.y == 0 ? 1.f : -1.f; }

}  // namespace tallivar
