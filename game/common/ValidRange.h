#pragma once

#include "engine/core/Math.h"
#include "engine/core/Object.h"

namespace tallivar {

// A part of an animation, in normalised time.
struct ValidRange {
    float validStart = 0;
    float validEnd = 1;

    bool Valid(float time) const { return validStart <= time && time <= validEnd; }
    // Returns 0 at the start and 1 at the end. A range without length gives 0.
    float Progress(float time) const { return InverseLerp(validStart, validEnd, time); }

    static void Describe(Fields<ValidRange>& f);
};

}  // namespace tallivar
