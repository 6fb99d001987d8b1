#pragma once

// Angles in the x-y plane, in degrees. Unless stated otherwise, 0 is +x and positive angles turn towards +y.
//   wrapping          RotationBetween360, WrapAngle, GetNearestRotation, RotateTowards
//   to directions     Vector3FromAngle, Rotation2Point, RotateClockwise
//   from directions   GetZRotationAngle2D, PointToAnger, GetZAngleByDirection, GetRotationZ
// Radians, Degrees, DeltaAngle and AngleBetween belong to the engine.

#include "engine/core/Math.h"

namespace tallivar {

// Wrap an angle into [0, 360), and into [-180, 180].
float RotationBetween360(float rotation);
float WrapAngle(float angle);
// Returns the goal angle, or the same direction as a turn the other way (90 and -270), whichever is nearer to the current angle. If both
// are equally near, the negative one.
float GetNearestRotation(float currentAngle, float goalAngle);
Vec3 GetNearestRotation(Vec3 currentAngles, Vec3 goalAngles);
// Returns `from`, turned towards `to` the shorter way by `maxAngle` at most. The result may lie outside 0 to 360.
float RotateTowards(float from, float to, float maxAngle);

Vec3 Vector3FromAngle(float degrees, float magnitude);
// Rotate a point or a vector around the origin by an angle in degrees: `Rotation2Point` counterclockwise, `RotateClockwise` clockwise.
Vec2 Rotation2Point(Vec2 point, float rotation);
Vec3 RotateClockwise(Vec3 vector, float angle);

float GetZRotationAngle2D(Vec2 direction);
// Returns the direction from one point to another, as an angle that counts from the left: left is 0, down 90, right 180, up 270. Equal
// points give 0.
float PointToAnger(Vec2 fromPoint, Vec2 toPoint);
// Return the angle by which +y must be turned to point in the direction. The first result is in [-270, 90], the second in [180, 540).
float GetZAngleByDirection(Vec2 direction);
float GetRotationZ(Vec2 normal);

}  // namespace tallivar
