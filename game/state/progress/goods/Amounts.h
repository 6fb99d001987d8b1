// What is the same for everything that the player owns by number.
#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

#include "engine/core/Log.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"

namespace tallivar {

// Amounts stop at the ends of int.
constexpr int ClampedAmount(std::int64_t amount) {
    return static_cast<int>(std::clamp<std::int64_t>(amount, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}

// Tells a change in as many pieces as it needs, which is one unless an amount jumps from one end of int to the other.
template <class Tell>
void TellChange(std::int64_t change, Tell tell) {
    do {
        const int piece = ClampedAmount(change);
        tell(piece);
        change -= piece;
    } while (change != 0);
}

// A listener that throws must not come between a payment and its delivery.
template <class... Args>
void PostGuarded(const EventKey<Args...>& key, const std::type_identity_t<Args>&... args) {
    Guarded(key.name, [&] { Visitor::EventCenter()->PostEvent(key, args...); });
}

}  // namespace tallivar
