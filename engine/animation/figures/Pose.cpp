/*
 * Resets poses and blends them bone by bone. At rest, bone 3 shows drawing 3, and so on.
 */
#include "engine/animation/figures/Pose.h"

#include <algorithm>
#include <numeric>

namespace tallivar {

void Pose::Rest(size_t boneCount) {
    bones.resize(boneCount);
    shown.resize(boneCount);
    RestBones();
    RestDrawings();
}

void Pose::RestBones() { std::ranges::fill(bones, Bone{}); }

void Pose::RestDrawings() { std::iota(shown.begin(), shown.end(), 0); }

// The newer pose needs at least as many bones as this one.
void Pose::MixTowards(const Pose& newer, float share) {
    for (size_t i = 0; i < bones.size(); ++i) {
        Bone& bone = bones[i];
        const Bone& goal = newer.bones[i];
        // From 350 to 10 degrees the difference is 20, so a share of 0.5 gives 360, not 180.
        bone.turn += DeltaAngle(bone.turn, goal.turn) * share;
        bone.move += (goal.move - bone.move) * share;
        bone.scale += (goal.scale - bone.scale) * share;
    }
    shown = newer.shown;
}

}  // namespace tallivar
