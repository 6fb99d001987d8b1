#pragma once

#include "engine/core/Math.h"

namespace tallivar {

class CharacterTotalController;

// Leads a walking character around props and standing creatures. There is no path finding, so without this the character would push against
// them for as long as its goal is behind them.
class Detour {
public:
    // Returns the direction in which the character should walk to get past an obstacle. `way` is the direction to its goal. Both are in
    // world coordinates.
    Vec3 Around(const CharacterTotalController& total, Vec3 way);

private:
    void Look(const CharacterTotalController& total, Vec3 way);

    Vec3 place_, along_;  // where the character last looked for an obstacle, and the direction along the obstacle that it found
    float side_ = 0;      // the character passes the obstacle on the left (1) or right (-1), as seen facing its goal; 0 without one
    double looksAt_ = 0;
};

}  // namespace tallivar
