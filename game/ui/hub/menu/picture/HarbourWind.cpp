/*
 * Starts gusts at random intervals and sums up the wind's time, from which the moving parts of the
 * picture take their positions.
 */
#include "game/ui/hub/menu/picture/HarbourWind.h"

#include <cmath>

#include "engine/core/curves/Ease.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"

namespace tallivar {
namespace {

constexpr float shortestPause = 6, longestPause = 10;
// A gust rises quickly and falls slowly.
constexpr float riseSeconds = 0.8f, fallSeconds = 2.6f;

// The share is 0.5 after 0.4 seconds and again after 2.1, and 0 from 3.4 on. Even the shortest
// pause is longer, so a new gust starts from calm without a jump.
float GustAfter(float seconds) {
    const float share = seconds < riseSeconds ? seconds / riseSeconds : 1 - (seconds - riseSeconds) / fallSeconds;
    return Eased(Ease::SineInOut, Clamp01(share));
}

}  // namespace

void HarbourWind::OnFrame() {
    const float delta = Time::UnscaledDelta();
    sinceGust_ += delta;
    untilGust_ -= delta;
    if (untilGust_ <= 0) {
        sinceGust_ = 0;
        untilGust_ = dice_.Range(shortestPause, longestPause);
    }
    gust_ = GustAfter(sinceGust_);
    // Dividing by `atRest` makes this time run at normal speed in calm air, and about 3.3 times as
    // fast at full strength.
    blown_ += delta * Strength() / atRest;
}
REGISTER(HarbourWind);

}  // namespace tallivar
