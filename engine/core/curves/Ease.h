#pragma once

#include <optional>
#include <string_view>

namespace tallivar {

// How a value gets from 0 to 1. Data files store these numbers, so they must never change.
// clang-format off
enum class Ease {
    Unset,  // Unset: the owner uses a curve instead. Eased() takes it as linear.
    Linear,
    SineIn, SineOut, SineInOut,
    QuadIn, QuadOut, QuadInOut,
    CubicIn, CubicOut, CubicInOut,
    QuartIn, QuartOut, QuartInOut,
    QuintIn, QuintOut, QuintInOut,
    ExpoIn, ExpoOut, ExpoInOut,
    CircIn, CircOut, CircInOut,
    ElasticIn, ElasticOut, ElasticInOut,
    BackIn, BackOut, BackInOut,
    BounceIn, BounceOut, BounceInOut,
    Flash, FlashIn, FlashOut, FlashInOut,  // For flashes. They equal Linear, QuadIn, QuadOut and QuadInOut.
    Spring,
};
// clang-format on
constexpr int easeCount = static_cast<int>(Ease::Spring) + 1;

// Converts linear progress t into eased progress. Returns exactly 0 for t <= 0 and exactly 1 for t >= 1. In between, elastic, back and
// spring curves overshoot.
float Eased(Ease ease, float t);

// The name of an easing in data files, for example "linear", "sineIn", "backOut" or "quadInOut".
std::string_view EaseName(Ease ease);
std::optional<Ease> EaseNamed(std::string_view name);

}  // namespace tallivar
