#pragma once

#include "engine/core/Math.h"

namespace tallivar {

// Attack ranges, each with a speed, for AI files that need them as one value. The game itself doesn't read them.
struct AttackRangeBox {
    Vec3 offset, size;
    float speed = 1;
};
struct AttackRangeSphere {
    Vec3 offset;
    float radius = 0, speed = 1;
};
struct RangeBox {
    Vec3 maxRange, minRange;
    float speed = 1;
};
struct RangeSphere {
    float maxRadius = 0, minRadius = 0, speed = 1;
};

struct FSMObjGetter {
    static AttackRangeBox GetAttackRangeBox(Vec3 offset, Vec3 size, float speed = 1) { return {offset, size, speed}; }
    static AttackRangeSphere GetAttackRangeSphere(Vec3 offset, float radius, float speed = 1) { return {offset, radius, speed}; }
    static RangeBox GetRangeBox(Vec3 min, Vec3 max, float speed = 1) { return {max, min, speed}; }
    static RangeSphere GetRangeSphere(float min, float max, float speed = 1) { return {max, min, speed}; }
};

}  // namespace tallivar
