#pragma once

#include <functional>
#include <map>
#include <optional>
#include <set>
#include <unordered_map>
#include <vector>

#include "game/state/progress/draws/RandomPoolRecords.h"
#include "game/state/progress/draws/RandomPoolTickets.h"
#include "game/state/saving/GameManagerBase.h"

namespace tallivar {

// The pool of items from which all shops and choices of a run draw. It contains a limited number of copies of each item, so that nothing is
// offered more often than it exists, or than the hero can still hold. Copies of a unique item never return. No function here throws for an
// invalid id or amount.
//
// The steps of a choice: BeginOfferContext, a Reserve or TryReserveRandom for each card, Commit. When the choice is resolved, call
// CommitReservedOfferToOwned for each card that the hero gets. For the others call ReleaseReservedOffer, and ReturnConsume if the copy
// returns to the pool.
class RandomPoolManager : public GameManagerBase<RandomPoolManager> {
public:
    using Source = RandomPoolReservationSource;
    static constexpr int noDraw = -1;

    // Fill the pool. `Initialize` reads the table, `Reset` refills the pool, and both invalidate all tickets, which reserve copies.
    // `ApplyEligibility` sets which ids can be drawn. Without a set, all can
    void Initialize();
    void Reset();
    void ApplyEligibility(std::optional<std::set<int>> eligibleIds);
    // Returns how many copies of an item the hero has. The run sets this function; until then the number counts as 0.
    std::function<int(int id)> ownedByHero;

    // Functions that only ask. `externalReservedCount` is the number of copies that the caller itself offers at this moment. They count as
    // if the hero already had them
    int GetRemaining(int id) const;
    int GetRuntimeOwnedCount(int id) const;
    int GetHoldingRemainingCapacity(int id, int externalReservedCount = 0) const;
    bool CanOfferNew(int id, int externalReservedCount = 0) const;
    bool CanKeepReservedOffer(int id, int externalReservedCount = 0) const;
    bool CanRandom(int id) const { return CanOfferNew(id); }
    bool CanReturnToPool(int id) const;

    // Take copies from the pool. All items that can be drawn are equally likely. `ManualConsume` also takes items that aren't eligible, and
    // more than the hero can hold
    bool TryRandom(int& selectedId) { return TryRandom(nullptr, selectedId); }
    bool TryRandom(const DrawCounts* externalReservedCounts, int& selectedId);
    bool TryConsume(int id);
    void Consume(int id) { TryConsume(id); }
    void ManualConsume(int id, int amount);

    // Return copies to the pool. It never contains more copies of an item than at the beginning
    void ReturnConsume(int id) { GiveBack(id, 1); }
    void ReturnConsume(const DrawCounts& counts);

    // Create a ticket, which reserves copies while a choice is being prepared
    RandomPoolReservation BeginReservation(Source source = Source::Unknown) { return {*this, source}; }
    RandomPoolOfferContext BeginOfferContext(Source source) { return {*this, source}; }

    // Count the copies that are offered to the player at this moment. These functions neither take copies from the pool nor return any
    void RegisterReservedOffer(int id, int amount, Source source);
    // Counts one more offer of this item if copies are missing from the pool that the hero doesn't have and no counted offer explains.
    // Returns whether it did.
    bool EnsureReservedOfferTracked(int id, Source source);
    void ReleaseReservedOffer(int id, int amount = 1);
    void CommitReservedOfferToOwned(int id) { ReleaseReservedOffer(id, 1); }
    int GetTrackedReservedOfferCount(int id) const;
    DrawCounts CreateTrackedReservedOfferCountsSnapshot() const;

    // Information for developers: on reservations and offers, sorted by their numbers, and on the items of the pool, sorted by their ids
    std::vector<RandomPoolReservationDebugRecord> GetActiveReservationDebugRecords() const;
    RandomPoolRuntimeDebugState GetRuntimeDebugState(int id, int externalReservedCount = 0) const;
    std::vector<RandomPoolRuntimeDebugState> GetRuntimeDebugStates(const DrawCounts* externalReservedCounts, bool includeUnavailable) const;

    void Init() override { Initialize(); }

private:
    friend class RandomPoolReservation;
    friend class RandomPoolOfferContext;

    struct RandomPoolItem {
        int id = 0;
        int initialCount = 0, remainingCount = 0;
        bool isUnique = false;
        std::optional<std::size_t> position;  // in `availableIds_`
    };

    void OnExpose(UserSaveData& leaf) override;
    void OnDeExpose(const ISaveData& leaf) override;

    const RandomPoolItem* Find(int id) const;
    RandomPoolItem* Find(int id);
    bool IsEligible(int id) const { return !eligibleIds_ || eligibleIds_->contains(id); }
    int PickCandidate(const DrawCounts* externalReservedCounts) const;
    void GiveBack(int id, int amount);
    void SetRemaining(RandomPoolItem& item, std::int64_t count);
    void RebuildAvailable();
    RandomPoolReservationDebugRecord& OpenRecord(Source source);

    std::vector<RandomPoolItem> items_;  // in the order of the table
    std::unordered_map<int, std::size_t> itemOfId_;
    std::vector<int> availableIds_;  // ids that are eligible and of which copies are left
    std::optional<std::set<int>> eligibleIds_;

    std::map<int, RandomPoolReservationDebugRecord> records_;  // reservations and offers, by their numbers from `nextTicketId_`
    int nextTicketId_ = 1;
    int round_ = 0;  // the number of resets
};

}  // namespace tallivar
