#include "engine/input/InputControl.h"

namespace tallivar {

void InputControl::Report(float value) {
    reportedValue_ = value;
    const bool down = reportedDown_ ? value > letsGoAt : value >= pressesAt;
    if (down == reportedDown_) return;
    reportedDown_ = down;

    // Who hammers on a key through a long frame doesn't want to watch it being played back afterwards.
    constexpr int longestBacklog = 3;
    if (++changesToShow_ > longestBacklog) changesToShow_ -= 2;
}

}  // namespace tallivar
