#pragma once

#include <vector>

#include "engine/core/Math.h"

namespace tallivar {

// How far each bone of a figure is from its rest, and which drawing it shows.
struct Pose {
    static constexpr int nothing = -1;

    struct Bone {
        float turn = 0;  // Degrees, anticlockwise about the joint.
        Vec2 move{0};    // Metres, along the axes of what the bone hangs on.
        Vec2 scale{1};
    };

    std::vector<Bone> bones;
    std::vector<int> shown;  // For each bone a drawing of the skeleton, or nothing. A bone's own drawing has the bone's number.

    // Back to how the figure is drawn.
    void Rest(size_t boneCount);
    void RestBones();
    void RestDrawings();

    // Goes a share of the way to a newer pose: turns take the short way round, drawings change at once.
    void MixTowards(const Pose& newer, float share);
};

}  // namespace tallivar
