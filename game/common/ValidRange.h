#pragma once

#include "engine/core/Math.h"
#include "engine/core/Object.h"

namespace tallivar {

// A stretch of an animation, in normalised time.
struct ValidRange {
    float validStart = 0;
    float validEnd = 1;

    bool Valid(float time) const { return validStart <= time && time <= validEnd; }
    // From 0 at the start to 1 at the end; 0 for a range without length.
    float Progress(float time) const { return InverseLerp(validStart, validEnd, time); }

    static void Describe(Fields<ValidRange>& f);
};

}  // namespace tallivar
