#pragma once

// Helpers that move, turn and scale scene objects:
//   moving      SetPosition, DoMoveForSpeed
//   one axis    GetX, SetX, GetLocalX, SetLocalX, SetAngleX, SetLocalAngleX, SetLocalScaleX, and the same for y and z
//   turning     LookAtTarget, LookAtDirection
//   resetting   ResetTransform, ResetRectTransformOffset

#include <limits>

#include "engine/core/scene/SceneObject.h"
#include "engine/tween/Tween.h"

namespace tallivar {

// Moves the object and its physics body in the world at once.
void SetPosition(SceneObject& object, Vec3 position);
// Moves the object to `endValue` in the world at this speed, or faster if that would take longer than `maxTime`. With `snapping` the
// positions on the way are whole numbers.
Tween DoMoveForSpeed(SceneObject& object, Vec3 endValue, float speed, float maxTime = std::numeric_limits<float>::max(),
                     bool snapping = false);

inline Vec3 WithX(Vec3 vector, float x) { return {x, vector.y, vector.z}; }
inline Vec3 WithY(Vec3 vector, float y) { return {vector.x, y, vector.z}; }
inline Vec3 WithZ(Vec3 vector, float z) { return {vector.x, vector.y, z}; }

inline float GetX(const SceneObject& object) { return object.Position().x; }
inline float GetY(const SceneObject& object) { return object.Position().y; }
inline float GetZ(const SceneObject& object) { return object.Position().z; }
inline void SetX(SceneObject& object, float x) { object.SetPosition(WithX(object.Position(), x)); }
inline void SetY(SceneObject& object, float y) { object.SetPosition(WithY(object.Position(), y)); }
inline void SetZ(SceneObject& object, float z) { object.SetPosition(WithZ(object.Position(), z)); }

inline float GetLocalX(const SceneObject& object) { return object.LocalPosition().x; }
inline float GetLocalY(const SceneObject& object) { return object.LocalPosition().y; }
inline float GetLocalZ(const SceneObject& object) { return object.LocalPosition().z; }
inline void SetLocalX(SceneObject& object, float x) { object.SetLocalPosition(WithX(object.LocalPosition(), x)); }
inline void SetLocalY(SceneObject& object, float y) { object.SetLocalPosition(WithY(object.LocalPosition(), y)); }
inline void SetLocalZ(SceneObject& object, float z) { object.SetLocalPosition(WithZ(object.LocalPosition(), z)); }

inline void SetAngleX(SceneObject& object, float x) { object.SetAngles(WithX(object.Angles(), x)); }
inline void SetAngleY(SceneObject& object, float y) { object.SetAngles(WithY(object.Angles(), y)); }
inline void SetAngleZ(SceneObject& object, float z) { object.SetAngles(WithZ(object.Angles(), z)); }
inline void SetLocalAngleX(SceneObject& object, float x) { object.SetLocalAngles(WithX(object.LocalAngles(), x)); }
inline void SetLocalAngleY(SceneObject& object, float y) { object.SetLocalAngles(WithY(object.LocalAngles(), y)); }
inline void SetLocalAngleZ(SceneObject& object, float z) { object.SetLocalAngles(WithZ(object.LocalAngles(), z)); }

inline void SetLocalScaleX(SceneObject& object, float x) { object.SetLocalScale(WithX(object.LocalScale(), x)); }
inline void SetLocalScaleY(SceneObject& object, float y) { object.SetLocalScale(WithY(object.LocalScale(), y)); }
inline void SetLocalScaleZ(SceneObject& object, float z) { object.SetLocalScale(WithZ(object.LocalScale(), z)); }

// Turns the object's +z axis towards a direction. `rotationSpeed` is the fraction of the angle to turn by, from 0 to 1.
void LookAtTarget(Vec3 targetDirection, SceneObject& object, float rotationSpeed);
// Turns the object's +y axis to a direction in the x-y plane, and then by `zAngleOffset` degrees. If the direction is zero, only the offset
// is added.
void LookAtDirection(SceneObject& object, Vec2 direction, float zAngleOffset = 0);

// Copies the other object's local position, rotation and scale, and the offsets of its rectangle if both have one.
void ResetTransform(SceneObject& current, const SceneObject& other);
// Sets the offsets of the object's rectangle to zero, so that it fills its anchors exactly.
void ResetRectTransformOffset(SceneObject& child);

}  // namespace tallivar
