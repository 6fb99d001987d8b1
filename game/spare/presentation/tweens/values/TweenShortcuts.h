#pragma once

// Value tweens for common properties by name:
//
//     TweenToValue(card, "TweenLocalMoveY", 0.2f, 40);
//     TweenBetween(*camera, "TweenFieldOfView", 1, 35, 20)->SetEasyType(EaseMethod::easeInOutSine);
//
// The target is a scene object for its transform, otherwise a component. The source file lists the names. Throws if the target doesn't have
// the property. For shakes and punches, the end is their strength.

#include <string_view>

#include "game/spare/presentation/tweens/values/KeshTweenPro.h"

namespace tallivar {

class Line;

// Up to four numbers. A single one is used for all axes. Rotations are angles in degrees. The visible part of a picture is x, y, width,
// height, as fractions of the whole.
struct ShortcutValue {
    ShortcutValue(double number = 0) : numbers(static_cast<float>(number)) {}
    ShortcutValue(Vec2 vector) : numbers(vector, 0, 0) {}
    ShortcutValue(Vec3 vector) : numbers(vector, 0) {}
    ShortcutValue(Vec4 vector) : numbers(vector) {}
    ShortcutValue(Quat rotation) : ShortcutValue(ToAngles(rotation)) {}
    ShortcutValue(Colour colour) : numbers(colour.ToVec4()) {}

    Vec4 numbers;
};

// Options for a tween of a property. Each property uses those that apply to it.
struct ShortcutOptions {
    bool snapping = false;        // rounds the value to whole numbers
    KeshTweenPro::Rattle rattle;  // for a shake; `vibrato` is also the number of swings of a punch
    float elasticity = 1;         // how far a punch swings back: 0 not at all, 1 as far as forwards
};

// A complete tween as a record.
struct TweenParam {
    ShortcutValue fromValue, toValue;
    float duration = 1, delay = 0;
    EaseMethod easeMethod = EaseMethod::linear;
    KeshTweener::Style style = KeshTweener::Style::Once;
    Curve animationCurve = Curve::Linear();
    bool ignoreTimeScale = true, useFixedTime = false;
};

KeshTweener* TweenBetween(Object& target, std::string_view name, float duration, ShortcutValue start, ShortcutValue end,
                          const ShortcutOptions& options = {});
// Tween from the given value to the current one, from the current one to the given, or as the `TweenParam` says
KeshTweener* TweenFromValue(Object& target, std::string_view name, float duration, ShortcutValue start);
KeshTweener* TweenToValue(Object& target, std::string_view name, float duration, ShortcutValue end);
KeshTweener* TweenWith(Object& target, std::string_view name, const TweenParam& param);

// Properties that need more than four numbers
KeshTweener* TweenBezierPosition(SceneObject& target, float duration, Vec3 start, const BezierEnd& end);
KeshTweener* TweenBezierLocalPosition(SceneObject& target, float duration, Vec3 start, const BezierEnd& end);
KeshTweener* TweenLineColours(Line& line, float duration, const Color2& start, const Color2& end);

}  // namespace tallivar
