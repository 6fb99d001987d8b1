#include "engine/input/InputControl.h"

namespace tallivar {

void InputControl::Report(float value) {
    reportedValue_ = value;
    const bool down = reportedDown_ ? value > letsGoAt : value >= pressesAt;
    if (down == reportedDown_) return;
    reportedDown_ = down;

    // Limits how many presses are remembered, because a player who presses a key repeatedly during a long frame doesn't want all of them
    // played back.
    constexpr int longestBacklog = 3;
    if (++changesToShow_ > longestBacklog) changesToShow_ -= 2;
}

}  // namespace tallivar
