// Ready-made tweens for scene objects and their components. Those for rectangles, groups and graphics are in engine/ui/UiTweens.h.
#pragma once

#include <string_view>

#include "engine/tween/Tween.h"

namespace tallivar {

class Component;
class SceneObject;

Tween Move(SceneObject& object, const TweenedValue& worldPosition, float seconds);
Tween MoveLocal(SceneObject& object, const TweenedValue& localPosition, float seconds);
Tween Scale(SceneObject& object, Vec3 localScale, float seconds);

// Rotates an object to these local angles. It turns by the full difference from its current angles, which are within [0, 360): a turn to
// {0, 0, 720} goes round twice.
Tween Turn(SceneObject& object, Vec3 localAngles, float seconds);

// A punch swings along one direction and fades out. A shake moves along all axes, with a strength for each. Both use local values and end
// exactly at the start.
enum class Jolted { Position, Angles, Scale };
Tween Punch(SceneObject& object, Jolted what, Vec3 strength, float seconds, int swings = 4);
Tween Shake(SceneObject& object, Jolted what, Vec3 strength, float seconds, float swingsASecond = 20);

// Tweens a described field by its name: a number, vector, colour, rotation (as angles) or text. For other fields it returns an empty tween.
Tween TweenField(Component& component, std::string_view field, const TweenedValue& end, float seconds);

}  // namespace tallivar
