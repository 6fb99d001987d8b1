#pragma once

#include "tests/screens/run/pilot/Glance.h"

namespace tallivar {

// Where to walk in the next moment.
struct Course {
    Vec2 direction;      // zero for standing still
    bool isHit = false;  // every way is
};

// Weighs sixteen directions and standing still by where each leads. The glance is `age` seconds old and is carried forward in straight
// lines; `place` is where the hero stands now, and `heading` the last direction.
Course ChooseCourse(const Glance& glance, float age, Vec2 place, Vec2 heading, int threatsMinded);
// The direction that leads farthest round the room, close to its walls.
Vec2 AlongTheWall(const Glance& glance, Vec2 place);

}  // namespace tallivar
