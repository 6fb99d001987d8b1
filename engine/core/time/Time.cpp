/*
 * Moves the clocks on by one frame, then deals out physics steps at multiples of 1/60 s of scaled
 * time; BeginStep must be called until it returns false, which also clears inStep.
 */
#include "engine/core/time/Time.h"

#include <algorithm>

namespace tallivar {

void Clocks::BeginFrame(double seconds) {
    ++frame;
    scaleOfFrame = scale;
    const double played = std::min<double>(seconds, Time::longestDelta) * scale;
    unscaled = {unscaled.now + seconds, static_cast<float>(seconds)};
    scaled = {scaled.now + played, static_cast<float>(played)};
}

bool Clocks::BeginStep() {
    const double due = static_cast<double>(steps + 1) / 60;
    inStep = scaleOfFrame > 0 && due <= scaled.now + Time::tolerance;
    if (!inStep) return false;
    ++steps;
    step = {due, Time::step};
    // At scale 0.5, a step due 0.01 s of scaled time ago lies 0.02 s back in real time. The check
    // of inStep keeps a scale of 0 away from these divisions.
    unscaledStep = {unscaled.now - (scaled.now - due) / scaleOfFrame, Time::step / scaleOfFrame};
    return true;
}

}  // namespace tallivar
