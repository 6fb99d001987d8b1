#pragma once

#include "engine/core/Math.h"

namespace tallivar {

// From where the world is heard: The<Ears>(). They go with the main camera, and stand at the origin until there is one.
struct Ears {
    Vec3 position;
    Quat rotation;
};

}  // namespace tallivar
