// Helpers for everything that the player owns in numbers.
#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

#include "engine/core/Log.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"

namespace tallivar {

// Limits an amount to the range of int.
constexpr int ClampedAmount(std::int64_t amount) {
    return static_cast<int>(std::clamp<std::int64_t>(amount, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}

// Reports the change of an amount by calling `tell`. A change that is too large for an int is reported in several parts.
template <class Tell>
void TellChange(std::int64_t change, Tell tell) {
    do {
        const int piece = ClampedAmount(change);
        tell(piece);
        change -= piece;
    } while (change != 0);
}

// Posts an event and catches exceptions, because a listener must not interrupt a purchase between payment and delivery.
template <class... Args>
void PostGuarded(const EventKey<Args...>& key, const std::type_identity_t<Args>&... args) {
    Guarded(key.name, [&] { Visitor::EventCenter()->PostEvent(key, args...); });
}

}  // namespace tallivar
