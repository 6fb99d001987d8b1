#pragma once

#include <cstdint>

#include "engine/audio/Sound.h"
#include "engine/core/Math.h"

namespace tallivar {

// A sound as it should be heard in the current frame. The device gets no other information on voices.
struct Sounding {
    // Identifies an uninterrupted period of playing. It changes after a pause or a jump in time, and is never 0.
    std::uint64_t stretch = 0;
    bool begins = false;  // the first frame since the start, a pause or a jump in time
    bool ends = false;    // the sound ends within this frame

    AssetRef<Sound> sound;
    double time = 0;
    float gain = 1;
    float pitch = 1;
    bool loop = false;

    bool inWorld = false;
    Vec3 position;
    float nearest = 0;
    float farthest = 0;
};

}  // namespace tallivar
