#pragma once

#include "engine/core/Math.h"
#include "engine/core/Object.h"

namespace tallivar {

// A part of an animation, given by its start and end as fractions of the animation's length.
struct ValidRange {
    float validStart = 0;
    float validEnd = 1;

    bool Valid(float time) const { return validStart <= time && time <= validEnd; }
    // Returns how much of the range has passed: 0 at its start, 1 at its end. The time is a fraction of the animation's length. A range
    // without length gives 0.
    float Progress(float time) const { return InverseLerp(validStart, validEnd, time); }

    static void Describe(Fields<ValidRange>& f);
};

}  // namespace tallivar
