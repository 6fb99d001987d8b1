// Debug records of the draw pool.
#pragma once

#include <string>

#include "game/state/progress/draws/RandomPoolTickets.h"

namespace tallivar {

// The copies of items that one `RandomPoolReservation` has taken from the draw pool. After its `Commit` they stand for offers on the
// screen, and the record remains until each of them was taken or refused.
struct RandomPoolReservationDebugRecord {
    std::string ToString() const;

    int ticketId = 0;
    RandomPoolReservationSource source{};
    bool committed = false;
    DrawCounts reservedCounts;
};

// The state of one item in the draw pool.
struct RandomPoolRuntimeDebugState {
    std::string ToString() const;

    int id = 0, maxCount = 0, ownedCount = 0;
    int reservedCount = 0, trackedReservedCount = 0, externalReservedCount = 0, remainingCapacity = 0;
    int initialPoolCount = 0, remainingPoolCount = 0, poolConsumedCount = 0;
    bool isConfigured = false, isEligible = false, isAvailableInPool = false, isInAvailableList = false;
    bool canOfferNew = false, canKeepReservedOffer = false;
};

}  // namespace tallivar
