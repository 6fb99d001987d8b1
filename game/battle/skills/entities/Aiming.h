#pragma once

#include "engine/core/Math.h"
#include "engine/core/scene/SceneObject.h"
#include "game/common/geometry/Ground.h"

namespace tallivar {

// The rotation that takes +x to the direction, and keeps +z level.
inline Quat RotationWithRight(Vec3 direction) {
    const float level = std::hypot(direction.x, direction.z);
    return FromAngles({0, Degrees(std::atan2(-direction.z, direction.x)), Degrees(std::atan2(direction.y, level))});
}

// Turns one of a character's points for the length of a block.
class TurnedPoint {
public:
    explicit TurnedPoint(SceneObject& point) : point_(point), before_(point.LocalRotation()) {}
    TurnedPoint(const TurnedPoint&) = delete;
    ~TurnedPoint() {
        if (point_) point_->SetLocalRotation(before_);
    }

    void PointAlong(Vec3 direction) const {
        if (!Equal(direction, {})) point_->SetRotation(RotationWithRight(direction));
    }
    // From where it pointed at first.
    void TurnBy(Vec3 angles) const { point_->SetLocalAngles(ToAngles(before_) + angles); }

private:
    Ref<SceneObject> point_;
    Quat before_;
};

// One of `count` directions that lie `angle` apart, with `middle` in their middle.
inline Vec3 FanDirection(Vec3 middle, float angle, int count, int index) {
    return RotateAroundYAxis(middle, angle * (index - (count - 1) / 2.f));
}

}  // namespace tallivar
