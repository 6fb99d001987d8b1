#include "engine/core/curves/Ease.h"

#include <cmath>
#include <iterator>

#include "engine/core/Math.h"

namespace tallivar {
namespace {

// Each curve is written once, as "ease in". The other two forms are mirrored from it.
using Shape = float (*)(float);

template <Shape in>
float Out(float t) {
    return 1 - in(1 - t);
}

template <Shape in>
float InOut(float t) {
    return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2;
}

float Straight(float t) { return t; }
// 1 - cos(t * pi / 2) as a series, accurate to a millionth between 0 and 1. Most keys of all animations use it.
float Sine(float t) {
    const float xx = t * t * (pi * pi / 4);
    return xx * (1.f / 2 - xx * (1.f / 24 - xx * (1.f / 720 - xx * (1.f / 40320 - xx * (1.f / 3628800)))));
}
float Quad(float t) { return t * t; }
float Cubic(float t) { return t * t * t; }
float Quart(float t) { return t * t * t * t; }
float Quint(float t) { return t * t * t * t * t; }
float Expo(float t) { return std::exp2(10 * (t - 1)); }
float Circ(float t) { return 1 - std::sqrt(1 - t * t); }
float Elastic(float t) { return -Expo(t) * std::sin((t - 1.075f) * 2 * pi / 0.3f); }
float Back(float t) { return t * t * (2.70158f * t - 1.70158f); }
// In an "in and out" curve each half covers half the distance, so it needs a larger factor to overshoot as far.
float WideBack(float t) { return t * t * (3.5949094f * t - 2.5949094f); }

float Bounce(float t) {
    const float fallen = (1 - t) * 2.75f;
    if (fallen < 1) return 1 - Quad(fallen);
    if (fallen < 2) return 0.25f - Quad(fallen - 1.5f);
    if (fallen < 2.5f) return 0.0625f - Quad(fallen - 2.25f);
    return 0.015625f - Quad(fallen - 2.625f);
}

float Spring(float t) {
    const float wobble = std::sin(t * pi * (0.2f + 2.5f * Cubic(t))) * std::pow(1 - t, 2.2f);
    return (wobble + t) * (1 + 1.2f * (1 - t));
}

struct Row {
    std::string_view name;
    Shape shape;
};

// clang-format off
constexpr Row rows[] = {
    {"unset", Straight},
    {"linear", Straight},
    {"sineIn", Sine}, {"sineOut", Out<Sine>}, {"sineInOut", InOut<Sine>},
    {"quadIn", Quad}, {"quadOut", Out<Quad>}, {"quadInOut", InOut<Quad>},
    {"cubicIn", Cubic}, {"cubicOut", Out<Cubic>}, {"cubicInOut", InOut<Cubic>},
    {"quartIn", Quart}, {"quartOut", Out<Quart>}, {"quartInOut", InOut<Quart>},
    {"quintIn", Quint}, {"quintOut", Out<Quint>}, {"quintInOut", InOut<Quint>},
    {"expoIn", Expo}, {"expoOut", Out<Expo>}, {"expoInOut", InOut<Expo>},
    {"circIn", Circ}, {"circOut", Out<Circ>}, {"circInOut", InOut<Circ>},
    {"elasticIn", Elastic}, {"elasticOut", Out<Elastic>}, {"elasticInOut", InOut<Elastic>},
    {"backIn", Back}, {"backOut", Out<Back>}, {"backInOut", InOut<WideBack>},
    {"bounceIn", Bounce}, {"bounceOut", Out<Bounce>}, {"bounceInOut", InOut<Bounce>},
    {"flash", Straight}, {"flashIn", Quad}, {"flashOut", Out<Quad>}, {"flashInOut", InOut<Quad>},
    {"spring", Spring},
};
// clang-format on
static_assert(std::size(rows) == easeCount);

const Row& RowOf(Ease ease) {
    const int number = static_cast<int>(ease);
    return rows[number >= 0 && number < easeCount ? number : 0];
}

}  // namespace

float Eased(Ease ease, float t) { return t <= 0 ? 0 : t >= 1 ? 1 : RowOf(ease).shape(t); }

std::string_view EaseName(Ease ease) { return RowOf(ease).name; }

std::optional<Ease> EaseNamed(std::string_view name) {
    for (int number = 0; number < easeCount; ++number) {
        if (rows[number].name == name) return static_cast<Ease>(number);
    }
    return std::nullopt;
}

}  // namespace tallivar
