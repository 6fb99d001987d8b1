/*
 * Blends linearly between colour keys sorted by time, and holds the end colours outside them.
 */
#include "engine/core/Gradient.h"

#include <algorithm>

namespace tallivar {

Gradient::Gradient(std::vector<Key> keys) : keys_(std::move(keys)) { std::ranges::stable_sort(keys_, {}, &Key::time); }

Colour Gradient::Evaluate(float time) const {
    if (keys_.empty()) return Colour::white;

    // Of several keys at exactly this time, the last one passed in wins, because sorting keeps
    // their order.
    const auto next = std::ranges::upper_bound(keys_, time, {}, &Key::time);
    if (next == keys_.begin()) return keys_.front().colour;
    if (next == keys_.end()) return keys_.back().colour;
    const Key& previous = next[-1];
    return Lerp(previous.colour, next->colour, InverseLerp(previous.time, next->time, time));
}

}  // namespace tallivar
