// Ready-made tweens of scene objects and their components. Those of rectangles, groups and graphics stand in engine/ui/UiTweens.h.
#pragma once

#include <string_view>

#include "engine/tween/Tween.h"

namespace tallivar {

class Component;
class SceneObject;

Tween Move(SceneObject& object, const TweenedValue& worldPosition, float seconds);
Tween MoveLocal(SceneObject& object, const TweenedValue& localPosition, float seconds);
Tween Scale(SceneObject& object, Vec3 localScale, float seconds);

// Through the full angle, from local angles within [0, 360): a turn to {0, 0, 720} goes round twice.
Tween Turn(SceneObject& object, Vec3 localAngles, float seconds);

// A punch swings out along one direction and dies down; a shake rattles along all axes, each as far as its strength says.
// Both work on local values and end exactly where they began.
enum class Jolted { Position, Angles, Scale };
Tween Punch(SceneObject& object, Jolted what, Vec3 strength, float seconds, int swings = 4);
Tween Shake(SceneObject& object, Jolted what, Vec3 strength, float seconds, float swingsASecond = 20);

// A described field by its name: a number, vector, colour, rotation (as angles) or text. Any other gives no tween.
Tween TweenField(Component& component, std::string_view field, const TweenedValue& end, float seconds);

}  // namespace tallivar
