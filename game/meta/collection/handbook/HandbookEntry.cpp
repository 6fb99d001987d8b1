/*
 * Picks what is shown for an entry or achievement from its stored fields; the lock is tested
 * first, so a purchased entry that is locked still counts as Locked.
 */
#include "game/meta/collection/handbook/HandbookEntry.h"

namespace tallivar {

HandbookEntryState HandbookEntry::State() const {
    if (!IsUnlocked) return HandbookEntryState::Locked;
    return IsPurchased ? HandbookEntryState::Owned : HandbookEntryState::ForSale;
}

const std::string& HandbookAchievementVM::CurrentDemandText() const {
    if (claimState == AchievementClaimState::InProgress) return lockDesc;
    return claimState == AchievementClaimState::CompletedUnclaimed ? unlockDesc : completeDesc;
}

}  // namespace tallivar
