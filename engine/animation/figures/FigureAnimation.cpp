/*
 * Writes the values of an animation into a pose and takes them back. Both methods go through the
 * same tracks, so Release resets whatever Apply may have changed.
 */
#include "engine/animation/figures/FigureAnimation.h"

#include "engine/animation/figures/Pose.h"

namespace tallivar {

void FigureAnimation::Apply(float time, Pose& pose) const {
    for (const BoneLine& line : turns) pose.bones[line.bone].turn = line.keys.At(time).x;
    for (const BoneLine& line : moves) pose.bones[line.bone].move = Vec2(line.keys.At(time));
    for (const BoneLine& line : scales) pose.bones[line.bone].scale = Vec2(line.keys.At(time));
    // The last key that isn't later than the time wins, which relies on their order: with keys at
    // 0 and 0.2, time 0.25 writes both and the second remains. The small tolerance allows for
    // rounding. Before its first key, a bone keeps its drawing.
    for (const ShowKey& key : shows) {
        if (key.time <= time + 1e-6f) pose.shown[key.bone] = key.drawing;
    }
}

void FigureAnimation::Release(Pose& pose) const {
    const Pose::Bone rest;
    for (const BoneLine& line : turns) pose.bones[line.bone].turn = rest.turn;
    for (const BoneLine& line : moves) pose.bones[line.bone].move = rest.move;
    for (const BoneLine& line : scales) pose.bones[line.bone].scale = rest.scale;
    // At rest, a bone shows the drawing with its own number.
    for (const ShowKey& key : shows) pose.shown[key.bone] = key.bone;
}

}  // namespace tallivar
