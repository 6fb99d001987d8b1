#pragma once

#include <cstdint>

#include "engine/audio/Sound.h"
#include "engine/core/Math.h"

namespace tallivar {

// One sound as it should be heard during this frame: all that the device learns of voices.
struct Sounding {
    // Names one unbroken stretch of playing: after a pause or a jump in time there is a new one. Never 0.
    std::uint64_t stretch = 0;
    bool begins = false;  // this is the stretch's first frame
    bool ends = false;    // the sound reaches its end within this frame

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
