/*
 * Places, turns and resets scene objects, mostly at once; only DoMoveForSpeed returns a tween that
 * does its work over time. Rectangles and physics bodies are optional, and objects without them
 * skip those steps.
 */
#include "game/common/Transforms.h"

#include "engine/physics/Body.h"
#include "engine/ui/places/Rect.h"
#include "game/common/geometry/Angles.h"

namespace tallivar {

void SetPosition(SceneObject& object, Vec3 position) {
    if (Body* body = object.Get<Body>()) body->MoveTo(position);
    object.SetPosition(position);
}

Tween DoMoveForSpeed(SceneObject& object, Vec3 endValue, float speed, float maxTime, bool snapping) {
    const float needed = glm::distance(object.Position(), endValue) / speed;
    const auto put = [snapping](SceneObject& moved, Vec3 position) { moved.SetPosition(snapping ? glm::roundEven(position) : position); };
    // 10 units at speed 2 take 5, or 3 if `maxTime` is 3. At speed 0 the quotient is infinite or
    // NaN, the comparison fails and `maxTime` is used.
    return TweenTo(object, &SceneObject::Position, put, endValue, needed < maxTime ? needed : maxTime);
}

void LookAtTarget(Vec3 targetDirection, SceneObject& object, float rotationSpeed) {
    if (Equal(targetDirection, Vec3(0))) return;
    const Quat from = object.Rotation(), to = LookRotation(targetDirection);
    // A quaternion and its negative are the same rotation, but blending towards the one with a
    // negative dot product would go the long way round.
    const Quat theShortWay = glm::dot(from, to) < 0 ? -to : to;
    object.SetRotation(glm::normalize(Lerp(from, theShortWay, rotationSpeed)));
}

void LookAtDirection(SceneObject& object, Vec2 direction, float zAngleOffset) {
    SetAngleZ(object, (direction == Vec2(0) ? object.Angles().z : GetZAngleByDirection(direction)) + zAngleOffset);
}

void ResetTransform(SceneObject& current, const SceneObject& other) {
    current.SetLocalPosition(other.LocalPosition());
    current.SetLocalRotation(other.LocalRotation());
    current.SetLocalScale(other.LocalScale());

    Rect* rect = Rect::Of(&current);
    const Rect* model = Rect::Of(&other);
    if (rect && model) rect->SetOffsets(model->OffsetMin(), model->OffsetMax());
}

void ResetRectTransformOffset(SceneObject& child) {
    if (Rect* rect = Rect::Of(&child)) rect->SetOffsets({}, {});
}

}  // namespace tallivar
