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

// The pool from which all shops and choices of a run draw. It contains a limited number of copies of each draw, so that nothing is offered
// more often than it exists, or than the hero can still hold. Copies of a unique draw never return. No function here throws for an invalid
// id or amount.
//
// The steps of a choice: BeginOfferContext, a Reserve or TryReserveRandom for each card, Commit. When the choice is resolved, call
// CommitReservedOfferToOwned for each card that the hero gets. For the others call ReleaseReservedOffer, and ReturnConsume if the copy
// returns to the pool.
class RandomPoolManager : public GameManagerBase<RandomPoolManager> {
public:
    using Source = RandomPoolReservationSource;
    static constexpr int noDraw = -1;

    // Filling the pool. `Initialize` reads the table, `Reset` refills the pool, and both invalidate all tickets. Without a set of eligible
    // ids, all draws are eligible
    void Initialize();
    void Reset();
    void ApplyEligibility(std::optional<std::set<int>> eligibleIds);
    // Returns how many copies of a draw the hero has. The run sets this function; until then the number is 0.
    std::function<int(int id)> ownedByHero;

    // Queries. "External" counts are copies that the caller itself has on offer, because tracked offers aren't counted against the hero
    int GetRemaining(int id) const;
    int GetRuntimeOwnedCount(int id) const;
    int GetHoldingRemainingCapacity(int id, int externalReservedCount = 0) const;
    bool CanOfferNew(int id, int externalReservedCount = 0) const;
    bool CanKeepReservedOffer(int id, int externalReservedCount = 0) const;
    bool CanRandom(int id) const { return CanOfferNew(id); }
    bool CanReturnToPool(int id) const;

    // Taking copies. All candidates are equally likely. `ManualConsume` ignores the eligibility and what the hero can hold
    bool TryRandom(int& selectedId) { return TryRandom(nullptr, selectedId); }
    bool TryRandom(const DrawCounts* externalReservedCounts, int& selectedId);
    bool TryConsume(int id);
    void Consume(int id) { TryConsume(id); }
    void ManualConsume(int id, int amount);

    // Returning copies. The pool is never filled beyond its initial number
    void ReturnConsume(int id) { GiveBack(id, 1); }
    void ReturnConsume(const DrawCounts& counts);

    // Tickets
    RandomPoolReservation BeginReservation(Source source = Source::Unknown) { return {*this, source}; }
    RandomPoolOfferContext BeginOfferContext(Source source) { return {*this, source}; }

    // Offers that are shown and not yet resolved. These functions only count offers: they neither take nor return copies
    void RegisterReservedOffer(int id, int amount, Source source);
    // Registers one offer, if more copies are missing from the pool than the hero and the tracked offers account for.
    bool EnsureReservedOfferTracked(int id, Source source);
    void ReleaseReservedOffer(int id, int amount = 1);
    void CommitReservedOfferToOwned(int id) { ReleaseReservedOffer(id, 1); }
    int GetTrackedReservedOfferCount(int id) const;
    DrawCounts CreateTrackedReservedOfferCountsSnapshot() const;

    // Debug records, sorted by ticket and by id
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
        std::optional<std::size_t> position;  // in the list of available ids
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
    std::vector<int> availableIds_;  // eligible, and with copies left
    std::optional<std::set<int>> eligibleIds_;

    std::map<int, RandomPoolReservationDebugRecord> records_;  // by ticket; together these are the tracked offers
    int nextTicketId_ = 1;
    int round_ = 0;  // the number of resets
};

}  // namespace tallivar
