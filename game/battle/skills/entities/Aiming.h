#pragma once

#include "engine/core/Math.h"
#include "engine/core/scene/SceneObject.h"
#include "game/common/geometry/Ground.h"

namespace tallivar {

// Returns a rotation that turns +x to the direction and keeps +z horizontal.
inline Quat RotationWithRight(Vec3 direction) {
    const float level = std::hypot(direction.x, direction.z);
    return FromAngles({0, Degrees(std::atan2(-direction.z, direction.x)), Degrees(std::atan2(direction.y, level))});
}

// Rotates an attachment point of a character, and restores its rotation at the end of the scope.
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
    // Rotates the attachment point, at which the character releases skill entities, by these angles relative to its original rotation.
    void TurnBy(Vec3 angles) const { point_->SetLocalAngles(ToAngles(before_) + angles); }

private:
    Ref<SceneObject> point_;
    Quat before_;
};

// Returns one of `count` directions, which are `angle` degrees apart and centred on `middle`.
inline Vec3 FanDirection(Vec3 middle, float angle, int count, int index) {
    return RotateAroundYAxis(middle, angle * (index - (count - 1) / 2.f));
}

}  // namespace tallivar
