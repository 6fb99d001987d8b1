#pragma once

#include <vector>

#include "engine/core/Math.h"

namespace tallivar {

// For each bone of a figure, its offset from the rest pose and the drawing that it shows.
struct Pose {
    static constexpr int nothing = -1;

    struct Bone {
        float turn = 0;  // degrees anticlockwise around the joint
        Vec2 move{0};    // metres, along the axes of the parent
        Vec2 scale{1};
    };

    std::vector<Bone> bones;
    std::vector<int> shown;  // for each bone the drawing that it shows: an index into Skeleton::Drawings(), or "nothing"

    // Resets all bones to the rest pose.
    void Rest(size_t boneCount);
    void RestBones();
    void RestDrawings();

    // Blends this pose with a newer one, whose share is from 0 to 1. Rotations take the shorter way. The drawings are always those of the
    // newer pose.
    void MixTowards(const Pose& newer, float share);
};

}  // namespace tallivar
