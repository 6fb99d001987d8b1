#pragma once

#include <optional>
#include <string_view>

namespace tallivar {

// The manner in which something gets from 0 to 1. Data files hold these numbers, so they stay as they are.
// clang-format off
enum class Ease {
    Unset,  // Its owner uses a curve instead; taken by itself, it is linear.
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
    Flash, FlashIn, FlashOut, FlashInOut,  // One flash each: linear, and the three quads.
    Spring,
};
// clang-format on
constexpr int easeCount = static_cast<int>(Ease::Spring) + 1;

// Exactly 0 up to t = 0 and exactly 1 from t = 1. In between, elastic, back and spring overshoot.
float Eased(Ease ease, float t);

// In files they are called "linear", "sineIn", "backOut", "quadInOut".
std::string_view EaseName(Ease ease);
std::optional<Ease> EaseNamed(std::string_view name);

}  // namespace tallivar
