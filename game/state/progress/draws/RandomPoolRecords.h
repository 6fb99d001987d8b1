// Debug records of the draw pool.
#pragma once

#include <string>

#include "game/state/progress/draws/RandomPoolTickets.h"

namespace tallivar {

// The copies that one ticket has reserved. After a commit they stand for offers on the screen, and the record remains until these are
// resolved.
struct RandomPoolReservationDebugRecord {
    std::string ToString() const;

    int ticketId = 0;
    RandomPoolReservationSource source{};
    bool committed = false;
    DrawCounts reservedCounts;
};

// The state of one draw in the pool.
struct RandomPoolRuntimeDebugState {
    std::string ToString() const;

    int id = 0, maxCount = 0, ownedCount = 0;
    int reservedCount = 0, trackedReservedCount = 0, externalReservedCount = 0, remainingCapacity = 0;
    int initialPoolCount = 0, remainingPoolCount = 0, poolConsumedCount = 0;
    bool isConfigured = false, isEligible = false, isAvailableInPool = false, isInAvailableList = false;
    bool canOfferNew = false, canKeepReservedOffer = false;
};

}  // namespace tallivar
