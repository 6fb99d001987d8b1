/*
 * Turns a tweener's settings and progress into values: which engine easing to use, a point on a
 * curve, a fading oscillation.
 */
#include "game/presentation/tweens/KeshTweenMath.h"

#include "game/common/geometry/Bezier.h"

namespace tallivar {

// The number of the method is the index, so the table must keep the order of `EaseMethod`:
// `easeInOutQuad` is 2 and gives `QuadInOut`.
Ease KeshTweenMath::EaseOf(EaseMethod method) {
    using enum Ease;
    // clang-format off
    static constexpr Ease eases[easeMethodCount] = {
        QuadIn, QuadOut, QuadInOut,
        CubicIn, CubicOut, CubicInOut,
        QuartIn, QuartOut, QuartInOut,
        QuintIn, QuintOut, QuintInOut,
        SineIn, SineOut, SineInOut,
        ExpoIn, ExpoOut, ExpoInOut,
        CircIn, CircOut, CircInOut,
        Linear, Spring,
        BounceIn, BounceOut, BounceInOut,
        BackIn, BackOut, BackInOut,
        ElasticIn, ElasticOut, ElasticInOut,
    };
    // clang-format on
    const int number = static_cast<int>(method);
    return number >= 0 && number < easeMethodCount ? eases[number] : Linear;
}

Vec3 KeshTweenMath::GetFromBezierFactor(Vec3 from, Vec3 middle1, Vec3 middle2, Vec3 to, float factor) {
    return BezierPoint({from, from + middle1, to + middle2, to}, factor);
}

float KeshTweenMath::punch(float amplitude, float value) {
    constexpr float period = 0.3f;
    // At 0.075, a quarter of the period, the result is about 0.59 * amplitude. The formula doesn't
    // quite reach 0 at 1, hence the explicit case.
    return value == 0 || value == 1 ? 0 : std::exp2(-10 * value) * amplitude * std::sin(value * 2 * pi / period);
}

}  // namespace tallivar
