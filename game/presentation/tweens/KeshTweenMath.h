#pragma once

#include <type_traits>

#include "engine/core/Colour.h"
#include "engine/core/Math.h"
#include "engine/core/curves/Ease.h"
#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// The tweeners' own names and numbers for the engine's easings. With `linear`, a tweener uses its `animationCurve`.
// clang-format off
enum class EaseMethod {
    easeInQuad, easeOutQuad, easeInOutQuad,
    easeInCubic, easeOutCubic, easeInOutCubic,
    easeInQuart, easeOutQuart, easeInOutQuart,
    easeInQuint, easeOutQuint, easeInOutQuint,
    easeInSine, easeOutSine, easeInOutSine,
    easeInExpo, easeOutExpo, easeInOutExpo,
    easeInCirc, easeOutCirc, easeInOutCirc,
    linear, spring,
    easeInBounce, easeOutBounce, easeInOutBounce,
    easeInBack, easeOutBack, easeInOutBack,
    easeInElastic, easeOutElastic, easeInOutElastic,
};
// clang-format on
ENUM_NAMES(EaseMethod, easeInQuad, easeOutQuad, easeInOutQuad, easeInCubic, easeOutCubic, easeInOutCubic, easeInQuart, easeOutQuart,
           easeInOutQuart, easeInQuint, easeOutQuint, easeInOutQuint, easeInSine, easeOutSine, easeInOutSine, easeInExpo, easeOutExpo,
           easeInOutExpo, easeInCirc, easeOutCirc, easeInOutCirc, linear, spring, easeInBounce, easeOutBounce, easeInOutBounce, easeInBack,
           easeOutBack, easeInOutBack, easeInElastic, easeOutElastic, easeInOutElastic);
constexpr int easeMethodCount = static_cast<int>(EaseMethod::easeInOutElastic) + 1;

// Calculations for tweeners.
class KeshTweenMath {
public:
    // Returns the engine's easing for a tweener's. Linear if the number is invalid.
    static Ease EaseOf(EaseMethod method);

    // Interpolates between two values, or extrapolates if `factor` is below 0 or above 1. Results of whole-number types are truncated
    template <class T>
    static T GetValueFromFactor(const T& from, const T& to, float factor) {
        if constexpr (std::is_same_v<T, Colour>) {
            const Vec4 mixed = GetValueFromFactor(from.ToVec4(), to.ToVec4(), factor);
            return {mixed.x, mixed.y, mixed.z, mixed.w};
        } else {
            return static_cast<T>(to * factor + from * (1 - factor));
        }
    }
    // Returns a point on a cubic Bézier curve. `middle1` is an offset from its start, `middle2` one from its end.
    static Vec3 GetFromBezierFactor(Vec3 from, Vec3 middle1, Vec3 middle2, Vec3 to, float factor);

    // Interpolates between two angles along the shorter way.
    static float clerp(float start, float end, float value) { return start + DeltaAngle(start, end) * value; }
    // Returns the value of an oscillation around 0 that fades out while `value` goes from 0 to 1.
    static float punch(float amplitude, float value);
};

}  // namespace tallivar
