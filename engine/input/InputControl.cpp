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

void InputControl::Renew() {
    wasHeld_ = held_;
    if (changesToShow_ > 0) {
        held_ = !held_;
        --changesToShow_;
    }
    value_ = held_ == reportedDown_ ? reportedValue_ : held_ ? 1 : 0;
}

}  // namespace tallivar
