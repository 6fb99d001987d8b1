#pragma once

#include <type_traits>

#include "engine/core/Colour.h"
#include "engine/core/Math.h"
#include "engine/core/curves/Ease.h"
#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// The tweeners' own numbers for the curves of `Ease`. With `linear` a tweener uses its drawn curve.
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
    // Linear for an invalid number.
    static Ease EaseOf(EaseMethod method);

    // The factor isn't limited. Whole numbers are truncated
    template <class T>
    static T GetValueFromFactor(const T& from, const T& to, float factor) {
        if constexpr (std::is_same_v<T, Colour>) {
            const Vec4 mixed = GetValueFromFactor(from.ToVec4(), to.ToVec4(), factor);
            return {mixed.x, mixed.y, mixed.z, mixed.w};
        } else {
            return static_cast<T>(to * factor + from * (1 - factor));
        }
    }
    // A cubic curve whose handles are offsets from its start and its end.
    static Vec3 GetFromBezierFactor(Vec3 from, Vec3 middle1, Vec3 middle2, Vec3 to, float factor);

    // Interpolates between two angles along the shorter way.
    static float clerp(float start, float end, float value) { return start + DeltaAngle(start, end) * value; }
    // An oscillation around 0 that fades out.
    static float punch(float amplitude, float value);
};

}  // namespace tallivar
