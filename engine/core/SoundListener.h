#pragma once

#include "engine/core/Math.h"

namespace tallivar {

// The position from which the world is heard: The<SoundListener>(). It follows the main camera. Without one it is at the origin.
struct SoundListener {
    Vec3 position;
    Quat rotation;
};

}  // namespace tallivar
