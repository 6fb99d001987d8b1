/*
 * Turns the debug records of the draw pool into single lines of text.
 */
#include "game/state/progress/draws/RandomPoolRecords.h"

#include "engine/core/text/Format.h"

namespace tallivar {

std::string RandomPoolReservationDebugRecord::ToString() const {
    std::string counts;
    // Only the first entry has no comma before it: 1 copy of item 3 and 2 of item 7 give
    // "3:1,7:2".
    for (const auto& [id, count] : reservedCounts) counts += Format(counts.empty() ? "{0}:{1}" : ",{0}:{1}", id, count);
    return Format("ticket={0}, source={1}, committed={2}, counts=[{3}]", ticketId, NameOfMember(source), committed, counts);
}

std::string RandomPoolRuntimeDebugState::ToString() const {
    // The arguments must keep the order of the placeholders. `pool` shows what is left of the
    // initial copies, such as 1/3.
    return Format(
        "id={0}, max={1}, owned={2}, reserved={3}, trackedReserved={4}, externalReserved={5}, capacity={6}, pool={7}/{8}, "
        "poolConsumed={9}, configured={10}, eligible={11}, available={12}, inAvailableList={13}, canOffer={14}, canKeepReserved={15}",
        id, maxCount, ownedCount, reservedCount, trackedReservedCount, externalReservedCount, remainingCapacity, remainingPoolCount,
        initialPoolCount, poolConsumedCount, isConfigured, isEligible, isAvailableInPool, isInAvailableList, canOfferNew,
        canKeepReservedOffer);
}

}  // namespace tallivar
