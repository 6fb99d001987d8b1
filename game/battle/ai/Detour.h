#pragma once

#include "engine/core/Math.h"

namespace tallivar {

class CharacterTotalController;

// Leads a walking character around a prop in its way. There is no path finding, so without this the character would push against the prop
// for as long as its goal is behind it.
class Detour {
public:
    // Returns the direction in which the character should walk to get past the prop. `way` is the direction to its goal. Both are in world
    // coordinates.
    Vec3 Around(const CharacterTotalController& total, Vec3 way);

private:
    void Look(const CharacterTotalController& total, Vec3 way);

    Vec3 place_, along_;  // where the character was last checked, and the direction along the prop
    float side_ = 0;      // side on which the character passes the prop: -1 or 1, or 0 without a prop
    double looksAt_ = 0;
};

}  // namespace tallivar
