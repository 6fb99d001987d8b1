#pragma once

// Angles in the plane of the picture, in degrees. Unless a function says otherwise, 0 is +x and positive angles turn towards +y.
//   wrapping        RotationBetween360, WrapAngle, GetNearestRotation, RotateTowards
//   to directions   Vector3FromAngle, Rotation2Point, RotateClockwise
//   from them       GetZRotationAngle2D, PointToAnger, GetZAngleByDirection, GetRotationZ
// Radians, Degrees, DeltaAngle and AngleBetween are the engine's.

#include "engine/core/Math.h"

namespace tallivar {

// Within [0, 360), and within [-180, 180].
float RotationBetween360(float rotation);
float WrapAngle(float angle);
// The goal as a positive or as a negative angle, whichever is nearer; on a tie the negative one.
float GetNearestRotation(float currentAngle, float goalAngle);
Vec3 GetNearestRotation(Vec3 currentAngles, Vec3 goalAngles);
// The short way round, by `maxAngle` at most. The result is not wrapped.
float RotateTowards(float from, float to, float maxAngle);

Vec3 Vector3FromAngle(float degrees, float magnitude);
// Both turn about the origin.
Vec2 Rotation2Point(Vec2 point, float rotation);
Vec3 RotateClockwise(Vec3 vector, float angle);

float GetZRotationAngle2D(Vec2 direction);
// Counts from the left: left is 0, down 90, right 180, up 270. Equal points give 0.
float PointToAnger(Vec2 fromPoint, Vec2 toPoint);
// Both are the turn that takes +y onto the direction: within [-270, 90], and within [180, 540).
float GetZAngleByDirection(Vec2 direction);
float GetRotationZ(Vec2 normal);

}  // namespace tallivar
