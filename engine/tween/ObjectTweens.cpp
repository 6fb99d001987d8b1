/*
 * Builds tweens for scene objects and described component fields from pairs of a getter and a
 * setter. Move, Scale and Turn name member functions directly; Punch and Shake sway around the
 * value that AccessToJolted reads; TweenField finds a field by its name. The accesses hold raw
 * addresses, so each tween gets the object or component as its target and ends with it.
 */
#include "engine/tween/ObjectTweens.h"

#include <cmath>

#include "engine/core/fields/FieldPath.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {
namespace {

// Relative to the start rotation, because converting a rotation to angles and back isn't exact.
TweenAccess ExtraAngles(SceneObject& object) {
    // The getter stores the rotation here and the setter turns from it, so the getter must run
    // first. The shared pointer lets both functions, and copies of them, use the same rotation.
    const auto rest = std::make_shared<Quat>();
    return {[&object, rest] {
                *rest = object.LocalRotation();
                return TweenedValue();
            },
            [&object, rest](const TweenedValue& angles) { object.SetLocalRotation(*rest * FromAngles(angles.As<Vec3>())); }};
}

TweenAccess AccessToJolted(SceneObject& object, Jolted what) {
    if (what == Jolted::Position) return AccessTo(object, &SceneObject::LocalPosition, &SceneObject::SetLocalPosition);
    if (what == Jolted::Scale) return AccessTo(object, &SceneObject::LocalScale, &SceneObject::SetLocalScale);
    return ExtraAngles(object);
}

TweenAccess AccessToText(void* object, const FieldPath& field) {
    return {[=] { return TweenedValue(field.Get<std::string>(object)); },
            [=](const TweenedValue& value) { field.Set(object, value.As<std::string>()); }};
}

TweenAccess AccessToNumbers(void* object, const FieldPath& field) {
    // The spans below start at x and cover this many floats, so a field may have four numbers at
    // most. Components beyond the count aren't written to the field.
    const auto count = static_cast<size_t>(field.NumberCount());
    return {[=] {
                Vec4 numbers;
                field.GetNumbers(object, {&numbers.x, count});
                return TweenedValue(numbers);
            },
            [=](const TweenedValue& value) {
                const Vec4 numbers = value.As<Vec4>();
                field.SetNumbers(object, {&numbers.x, count});
            }};
}

}  // namespace

Tween Move(SceneObject& object, const TweenedValue& worldPosition, float seconds) {
    return TweenTo(object, &SceneObject::Position, &SceneObject::SetPosition, worldPosition, seconds);
}

Tween MoveLocal(SceneObject& object, const TweenedValue& localPosition, float seconds) {
    return TweenTo(object, &SceneObject::LocalPosition, &SceneObject::SetLocalPosition, localPosition, seconds);
}

Tween Scale(SceneObject& object, Vec3 localScale, float seconds) {
    return TweenTo(object, &SceneObject::LocalScale, &SceneObject::SetLocalScale, localScale, seconds);
}

Tween Turn(SceneObject& object, Vec3 localAngles, float seconds) {
    return TweenTo(object, &SceneObject::LocalAngles, &SceneObject::SetLocalAngles, localAngles, seconds);
}

Tween Punch(SceneObject& object, Jolted what, Vec3 strength, float seconds, int swings) {
    // Each swing is half a sine wave, and the last factor fades it to zero at share 1. With 4
    // swings, the offset is 0.875 of the strength at share 0.125 and -0.625 at share 0.375.
    const auto sway = [=](float share) { return strength * std::sin(share * pi * static_cast<float>(swings)) * (1 - share); };
    return TweenAround(object, AccessToJolted(object, what), sway, seconds);
}

// Three waves with unrelated frequencies look random, without taking numbers from the game's random generator.
Tween Shake(SceneObject& object, Jolted what, Vec3 strength, float seconds, float swingsASecond) {
    // Multiplying by the seconds keeps the pace independent of the length: 20 swings a second over
    // 0.5 s make 10 half waves on x, 13.7 on y and 7.9 on z.
    const Vec3 waves = Vec3(1, 1.37f, 0.79f) * (pi * swingsASecond * seconds);
    const auto sway = [=](float share) { return strength * glm::sin(waves * share) * (1 - share); };
    return TweenAround(object, AccessToJolted(object, what), sway, seconds);
}

Tween TweenField(Component& component, std::string_view field, const TweenedValue& end, float seconds) {
    const ValueView whole = ViewOf(component);
    const std::optional<FieldPath> path = FieldPath::Find(*whole.type, field);
    // The access keeps its own copy of the path, because this one ends with the function. An
    // unknown name leaves the path empty and leads to the empty tween below.
    if (path && path->Type().Is<std::string>()) return TweenTo(component, AccessToText(whole.address, *path), end, seconds);
    if (path && path->NumberCount() > 0) return TweenTo(component, AccessToNumbers(whole.address, *path), end, seconds);
    return {};
}

}  // namespace tallivar
