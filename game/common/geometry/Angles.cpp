/*
 * Converts between angles and directions, and brings angles into a fixed range. The wrapping rests
 * on std::fmod, whose result keeps the sign of its first argument, so a correction by a full turn
 * follows it. RotateTowards limits the difference that WrapAngle returns, and the functions that
 * turn vectors go through Rotation2Point.
 */
#include "game/common/geometry/Angles.h"

namespace tallivar {

float RotationBetween360(float rotation) {
    const float rest = std::fmod(rotation, 360.f);
    // A tiny negative angle plus 360 is rounded to 360.
    return rest < 0 ? std::fmod(rest + 360, 360.f) : rest;
}

float WrapAngle(float angle) {
    const float rest = std::fmod(angle, 360.f);
    if (rest > 180) return rest - 360;
    return rest < -180 ? rest + 360 : rest;
}

float GetNearestRotation(float currentAngle, float goalAngle) {
    const float goal = std::fmod(goalAngle, 360.f);
    // A goal of 0 becomes the pair 360 and 0: from 350 the result is 360, from 10 it is 0.
    const float positive = goal > 0 ? goal : goal + 360;
    const float negative = goal > 0 ? goal - 360 : goal;
    return std::abs(positive - currentAngle) < std::abs(negative - currentAngle) ? positive : negative;
}

Vec3 GetNearestRotation(Vec3 currentAngles, Vec3 goalAngles) {
    for (int axis = 0; axis < 3; ++axis) goalAngles[axis] = GetNearestRotation(currentAngles[axis], goalAngles[axis]);
    return goalAngles;
}

// From 350 to 10 with a limit of 5, the difference of -340 wraps to 20 and is cut to 5, which
// gives 355.
float RotateTowards(float from, float to, float maxAngle) { return from + Clamp(WrapAngle(to - from), -maxAngle, maxAngle); }

Vec3 Vector3FromAngle(float degrees, float magnitude) { return {Rotation2Point({magnitude, 0}, degrees), 0}; }

Vec2 Rotation2Point(Vec2 point, float rotation) {
    const float cos = std::cos(Radians(rotation)), sin = std::sin(Radians(rotation));
    return {point.x * cos - point.y * sin, point.y * cos + point.x * sin};
}

Vec3 RotateClockwise(Vec3 vector, float angle) { return {Rotation2Point(vector, -angle), vector.z}; }

float GetZRotationAngle2D(Vec2 direction) { return Degrees(std::atan2(direction.y, direction.x)); }

float PointToAnger(Vec2 fromPoint, Vec2 toPoint) { return RotationBetween360(GetZRotationAngle2D(fromPoint - toPoint)); }

float GetZAngleByDirection(Vec2 direction) {
    if (direction.y == 0) return direction.x == 0 ? 0 : std::copysign(90.f, -direction.x);
    // std::atan can't tell opposite directions apart, so a downward one gets another half turn:
    // (1, 1) gives -45, but (-1, -1) gives -225.
    return -Degrees(std::atan(direction.x / direction.y)) - (direction.y < 0 ? 180 : 0);
}

float GetRotationZ(Vec2 normal) { return 360 - Degrees(std::atan2(normal.x, normal.y)); }

}  // namespace tallivar
