#pragma once

#include <cstdint>

#include "engine/core/Random.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

// The wind in the title picture. Everything below its object uses the same strength, so that a gust affects all parts at once. Like the
// whole picture it uses unscaled time, because the menu pauses the game.
class HarbourWind : public Component {
public:
    // The order of updates: before the objects that use the wind.
    static constexpr int order = -1;
    static constexpr float atRest = 0.3f;

    // The wind's strength from `atRest` to 1, and the strength of the current gust from 0 to 1.
    float Strength() const { return Lerp(atRest, 1.f, gust_); }
    float Gust() const { return gust_; }
    // The wind's time in seconds, which runs faster during a gust. Used for everything that drifts or flutters.
    double Blown() const { return blown_; }

    void OnFrame() override;

private:
    Random dice_{7};
    float gust_ = 0;
    // Seconds since the last gust began, and until the next one.
    float sinceGust_ = 100, untilGust_ = 3;
    double blown_ = 0;
};

// The fractional part of a number, from 0 to 1.
inline float Fraction(double turns) {
    const auto rest = static_cast<float>(turns - static_cast<double>(static_cast<std::int64_t>(turns)));
    return rest < 0 ? rest + 1 : rest;
}

// Swings between -1 and 1 once per period. `offset` is a share of the period. The result stays precise however long the menu is open.
inline float Swing(double seconds, float period, float offset = 0) {
    // Two parabolas are a fast approximation of a sine. The stars alone call this a hundred times per frame.
    const float x = 2 * Fraction(seconds / period + offset) - 1;
    return 4 * x * (std::abs(x) - 1);
}

}  // namespace tallivar
