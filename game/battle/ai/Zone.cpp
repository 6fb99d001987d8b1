/*
 * Picks random offsets in the space between two boxes or two spheres with a common centre.
 */
#include "game/battle/ai/Zone.h"

#include "engine/core/Random.h"
#include "engine/core/The.h"
#include "game/common/RandomValues.h"

namespace tallivar {

// Sizes of 2 and 6 put each coordinate 1 to 3 away from the centre, on a random side.
Vec3 RandomPointBetween(Vec3 smallestSize, Vec3 largestSize) {
    Vec3 point;
    for (int axis = 0; axis < 3; ++axis) {
        const float sign = Range(0, 2) == 1 ? -1 : 1;
        point[axis] = sign * Range(smallestSize[axis] / 2, largestSize[axis] / 2);
    }
    return point;
}

Vec3 RandomPointBetween(float smallestRadius, float largestRadius) {
    const float radius = Range(smallestRadius, largestRadius);
    return radius * The<Random>().OnUnitSphere();
}

}  // namespace tallivar
