#pragma once

#include <cstdint>

#include "engine/core/Random.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

// The wind over the title picture: one number that all below its object follow, so that a gust runs through everything at once. Like the
// whole picture it lives on real time, for the menu pauses the game.
class HarbourWind : public Component {
public:
    // Before those who follow it.
    static constexpr int order = -1;
    static constexpr float atRest = 0.3f;

    // From `atRest` to 1 at the height of a gust; and that as a share, from 0 to 1.
    float Strength() const { return Lerp(atRest, 1.f, gust_); }
    float Gust() const { return gust_; }
    // Seconds, counted faster in a gust: the clock of whatever drifts or flutters.
    double Blown() const { return blown_; }

    void OnFrame() override;

private:
    Random dice_{7};
    float gust_ = 0;
    // Seconds since the latest gust began, and until the next does.
    float sinceGust_ = 100, untilGust_ = 3;
    double blown_ = 0;
};

// What is left over after the whole turns, from 0 to 1.
inline float Fraction(double turns) {
    const auto rest = static_cast<float>(turns - static_cast<double>(static_cast<std::int64_t>(turns)));
    return rest < 0 ? rest + 1 : rest;
}

// Between -1 and 1 and back, once a period; `offset` is a share of that. It stays smooth however long the menu has stood.
inline float Swing(double seconds, float period, float offset = 0) {
    // Two parabolas: as smooth as a sine to the eye, and the stars alone ask a hundred times a frame.
    const float x = 2 * Fraction(seconds / period + offset) - 1;
    return 4 * x * (std::abs(x) - 1);
}

}  // namespace tallivar
