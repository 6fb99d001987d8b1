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

// The pool that every shop and choice of a run draws from. It holds so many copies of each draw, so that nothing is offered more often than
// it exists, or than the hero can still hold. Copies of a unique draw never come back. Nothing here throws on a bad id or amount.
//
// A choice goes: BeginOfferContext, a Reserve or TryReserveRandom for each card, Commit. When it is resolved, each card gets either
// CommitReservedOfferToOwned, or ReleaseReservedOffer and, if its copy goes back into the pool, ReturnConsume.
class RandomPoolManager : public GameManagerBase<RandomPoolManager> {
public:
    using Source = RandomPoolReservationSource;
    static constexpr int noDraw = -1;

    // Filling it. `Initialize` reads the table and `Reset` refills; both make every ticket void. With none, all draws are eligible
    void Initialize();
    void Reset();
    void ApplyEligibility(std::optional<std::set<int>> eligibleIds);
    // How many of a draw the hero has. The run sets this; until then the count is 0.
    std::function<int(int id)> ownedByHero;

    // Questions. "External" are copies that the caller itself has on offer: the tracked ones aren't counted against the hero
    int GetRemaining(int id) const;
    int GetRuntimeOwnedCount(int id) const;
    int GetHoldingRemainingCapacity(int id, int externalReservedCount = 0) const;
    bool CanOfferNew(int id, int externalReservedCount = 0) const;
    bool CanKeepReservedOffer(int id, int externalReservedCount = 0) const;
    bool CanRandom(int id) const { return CanOfferNew(id); }
    bool CanReturnToPool(int id) const;

    // Taking copies. All candidates are equally likely. `ManualConsume` asks neither for eligibility nor for the hero's room
    bool TryRandom(int& selectedId) { return TryRandom(nullptr, selectedId); }
    bool TryRandom(const DrawCounts* externalReservedCounts, int& selectedId);
    bool TryConsume(int id);
    void Consume(int id) { TryConsume(id); }
    void ManualConsume(int id, int amount);

    // Giving them back, up to a full pool
    void ReturnConsume(int id) { GiveBack(id, 1); }
    void ReturnConsume(const DrawCounts& counts);

    // Tickets
    RandomPoolReservation BeginReservation(Source source = Source::Unknown) { return {*this, source}; }
    RandomPoolOfferContext BeginOfferContext(Source source) { return {*this, source}; }

    // Offers that are shown and not resolved. These only keep count: none of them takes a copy or gives one back
    void RegisterReservedOffer(int id, int amount, Source source);
    // Registers one, if more copies are out of the pool than the hero and the tracked offers account for.
    bool EnsureReservedOfferTracked(int id, Source source);
    void ReleaseReservedOffer(int id, int amount = 1);
    void CommitReservedOfferToOwned(int id) { ReleaseReservedOffer(id, 1); }
    int GetTrackedReservedOfferCount(int id) const;
    DrawCounts CreateTrackedReservedOfferCountsSnapshot() const;

    // For developers, sorted by ticket and by id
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

    std::map<int, RandomPoolReservationDebugRecord> records_;  // by ticket; together they are the tracked offers
    int nextTicketId_ = 1;
    int round_ = 0;  // counts the resets
};

}  // namespace tallivar
