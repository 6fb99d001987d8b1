#pragma once

#include "engine/core/Math.h"

namespace tallivar {

class CharacterTotalController;

// Gets a walking character round a prop that stops it. There is no path finding, so it would press against the prop for as long as its
// goal lies behind.
class Detour {
public:
    // The way to go instead of the wished one. Both are directions in the world.
    Vec3 Around(const CharacterTotalController& total, Vec3 way);

private:
    void Look(const CharacterTotalController& total, Vec3 way);

    Vec3 place_, along_;  // where it last looked, and the way along the prop
    float side_ = 0;      // -1 or 1 while it goes round
    double looksAt_ = 0;
};

}  // namespace tallivar
