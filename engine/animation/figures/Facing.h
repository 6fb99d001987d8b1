// The direction that a character faces is stored in the local rotation of its model: identity is right, a fixed half turn about y is left.
// This also rotates everything attached to the model: attack volumes, points, followers. The drawing ignores the rotation and is mirrored
// instead.
#pragma once

#include "engine/core/Math.h"

namespace tallivar {

// The two possible rotations of a character's model. They are constants, because they are compared exactly.
inline const Quat facingRight{1, 0, 0, 0};
inline const Quat facingLeft{0, 0, 1, 0};

// Returns 1 for a character that faces right, and -1 for one that faces left.
inline float FacingSign(const Quat& localRotation) { return localRotation.y == 0 ? 1.f : -1.f; }

}  // namespace tallivar
