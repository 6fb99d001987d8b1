#pragma once

#include "engine/core/Math.h"

namespace tallivar {

// From where the world is heard: The<SoundListener>(). It follows the main camera, and stands at the origin until there is one.
struct SoundListener {
    Vec3 position;
    Quat rotation;
};

}  // namespace tallivar
