/*
 * Counts the copies of each item that are left, and draws from a list of the ids that are
 * available. A draw has two limits: the copies left in the pool, and the room that the hero has
 * for more. Every change of a count after a refill passes through `SetRemaining`, which also
 * updates the list. Tickets and offers are recorded separately in `records_`, and changing a
 * record alone never moves a copy.
 */
#include "game/state/progress/draws/RandomPoolManager.h"

#include <algorithm>

#include "engine/core/Random.h"
#include "game/common/SimplePool.h"
#include "game/config/rows/battle/DrawTables.h"

namespace tallivar {
namespace {

// Two parallel lists: `remaining[i]` belongs to the item `ids[i]`.
struct SavedPool {
    static void Describe(Fields<SavedPool>& f) {
        f("ids", &SavedPool::ids);
        f("remaining", &SavedPool::remaining);
    }

    std::vector<int> ids, remaining;
};

int CountOf(const DrawCounts* counts, int id) {
    if (!counts) return 0;
    const auto found = counts->find(id);
    return found == counts->end() ? 0 : found->second;
}

}  // namespace

// ---- Filling the pool

void RandomPoolManager::Initialize() {
    items_.clear();
    itemOfId_.clear();
    for (const RandomStuffDataVO* row : RandomStuffDataCfg::Instance().ConfigList()) {
        // The index is stored before the item is added, so it is the place that the item gets
        // next. If an id occurs twice in the table, the first row counts.
        if (!itemOfId_.try_emplace(row->id, items_.size()).second) continue;
        // A negative maximum becomes 0, because `SetRemaining` clamps to the range from 0 to
        // `initialCount`, which must not be reversed.
        items_.push_back({.id = row->id, .initialCount = std::max(row->maxCount, 0), .isUnique = row->isUnique});
    }
    Reset();
}

void RandomPoolManager::Reset() {
    for (RandomPoolItem& item : items_) item.remainingCount = item.initialCount;
    records_.clear();
    nextTicketId_ = 1;
    // Ticket numbers start at 1 again, so an old ticket can have the same number as a new one. The
    // changed round keeps the old one away from the new record.
    ++round_;
    RebuildAvailable();
}

void RandomPoolManager::ApplyEligibility(std::optional<std::set<int>> eligibleIds) {
    // No set makes all ids eligible, but an empty set makes none eligible. The counts stay as they
    // are.
    eligibleIds_ = std::move(eligibleIds);
    RebuildAvailable();
}

void RandomPoolManager::RebuildAvailable() {
    availableIds_.clear();
    for (RandomPoolItem& item : items_) {
        // The list was emptied, so the old position is void. Without this, `SetRemaining` would
        // take the item for listed and not add it.
        item.position.reset();
        SetRemaining(item, item.remainingCount);
    }
}

// The only function that changes a count, so that the list of available ids always matches the counts.
void RandomPoolManager::SetRemaining(RandomPoolItem& item, std::int64_t count) {
    // With 3 copies at the beginning and 2 left, returning 4 gives 3, not 6. The 64-bit argument
    // lets callers add without overflow.
    item.remainingCount = static_cast<int>(std::clamp<std::int64_t>(count, 0, item.initialCount));
    const bool isAvailable = item.remainingCount > 0 && IsEligible(item.id);
    if (isAvailable && !item.position) {
        item.position = availableIds_.size();
        availableIds_.push_back(item.id);
    } else if (!isAvailable && item.position) {
        // Fills the gap with the last id instead of moving all later ones. Removing 4 from [4, 7,
        // 9] gives [9, 7], and 9 gets position 0. If the item is itself the last, it is assigned
        // its own position, so `position` may only be reset at the end.
        const int last = availableIds_.back();
        availableIds_[*item.position] = last;
        Find(last)->position = item.position;
        availableIds_.pop_back();
        item.position.reset();
    }
}

// ---- Queries

const RandomPoolManager::RandomPoolItem* RandomPoolManager::Find(int id) const {
    const auto found = itemOfId_.find(id);
    return found == itemOfId_.end() ? nullptr : &items_[found->second];
}

RandomPoolManager::RandomPoolItem* RandomPoolManager::Find(int id) { return const_cast<RandomPoolItem*>(std::as_const(*this).Find(id)); }

int RandomPoolManager::GetRemaining(int id) const {
    const RandomPoolItem* item = Find(id);
    return item ? item->remainingCount : 0;
}

// Ids below 1 and negative answers count as 0 copies.
int RandomPoolManager::GetRuntimeOwnedCount(int id) const { return id >= 1 && ownedByHero ? std::max(ownedByHero(id), 0) : 0; }

int RandomPoolManager::GetHoldingRemainingCapacity(int id, int externalReservedCount) const {
    const RandomPoolItem* item = id >= 1 ? Find(id) : nullptr;
    if (!item) return 0;
    // With 3 copies in total, 1 owned and 1 reserved by the caller, the capacity is 1. If the hero
    // has more than the total, it is 0.
    const int room = std::max(item->initialCount - GetRuntimeOwnedCount(id), 0);
    return room - std::clamp(externalReservedCount, 0, room);
}

bool RandomPoolManager::CanOfferNew(int id, int externalReservedCount) const {
    // A new offer needs a copy that is still in the pool. An offer that already exists has taken
    // its copy, so `CanKeepReservedOffer` doesn't look at the pool.
    return GetRemaining(id) > 0 && CanKeepReservedOffer(id, externalReservedCount);
}

bool RandomPoolManager::CanKeepReservedOffer(int id, int externalReservedCount) const {
    return IsEligible(id) && GetHoldingRemainingCapacity(id, externalReservedCount) > 0;
}

bool RandomPoolManager::CanReturnToPool(int id) const {
    const RandomPoolItem* item = Find(id);
    return id >= 1 && item && !item->isUnique;
}

// ---- Taking and returning copies

int RandomPoolManager::PickCandidate(const DrawCounts* externalReservedCounts) const {
    Scratch<int> candidates;
    // The list already guarantees eligibility and a copy in the pool, so only the hero's room is
    // left to check. Nothing is taken here.
    for (const int id : availableIds_) {
        if (GetHoldingRemainingCapacity(id, CountOf(externalReservedCounts, id)) > 0) candidates->push_back(id);
    }
    return candidates->empty() ? noDraw : (*candidates)[The<Random>().Range(0, static_cast<int>(candidates->size()))];
}

bool RandomPoolManager::TryRandom(const DrawCounts* externalReservedCounts, int& selectedId) {
    selectedId = PickCandidate(externalReservedCounts);
    // If nothing could be picked, the id is -1, for which `TryConsume` fails.
    return TryConsume(selectedId);
}

bool RandomPoolManager::TryConsume(int id) {
    if (!CanOfferNew(id)) return false;
    ManualConsume(id, 1);
    return true;
}

void RandomPoolManager::ManualConsume(int id, int amount) {
    RandomPoolItem* item = Find(id);
    // Taking more than is left empties the item: 2 copies minus 5 gives 0.
    if (item && amount > 0) SetRemaining(*item, item->remainingCount - amount);
}

void RandomPoolManager::ReturnConsume(const DrawCounts& counts) {
    for (const auto& [id, amount] : counts) GiveBack(id, amount);
}

void RandomPoolManager::GiveBack(int id, int amount) {
    // `CanReturnToPool` has made sure that the item exists, so the result of `Find` can be used
    // without a check.
    if (amount > 0 && CanReturnToPool(id)) SetRemaining(*Find(id), std::int64_t{GetRemaining(id)} + amount);
}

// ---- Tracked offers

RandomPoolReservationDebugRecord& RandomPoolManager::OpenRecord(Source source) {
    const int ticketId = nextTicketId_++;
    return records_[ticketId] = {ticketId, source};
}

void RandomPoolManager::RegisterReservedOffer(int id, int amount, Source source) {
    if (id < 1 || amount < 1) return;
    RandomPoolReservationDebugRecord& record = OpenRecord(source);
    record.reservedCounts[id] = amount;
    // The offer gets a record of its own, which counts as committed at once because no ticket will
    // commit it.
    record.committed = true;
}

bool RandomPoolManager::EnsureReservedOfferTracked(int id, Source source) {
    const RandomPoolItem* item = id >= 1 ? Find(id) : nullptr;
    if (!item) return false;
    // With 3 copies at the beginning, 1 left and 1 owned, 1 copy must be on offer. The first call
    // records it, and a second call then returns false.
    const int onOffer = item->initialCount - item->remainingCount - GetRuntimeOwnedCount(id);
    if (GetTrackedReservedOfferCount(id) >= onOffer) return false;
    RegisterReservedOffer(id, 1, source);
    return true;
}

void RandomPoolManager::ReleaseReservedOffer(int id, int amount) {
    // Releases offers on the screen first. An open ticket subtracts its own copies if it is cancelled.
    for (const bool committed : {true, false}) {
        for (auto next = records_.begin(); next != records_.end() && amount > 0;) {
            // Moves on before the record may be erased, which would make its iterator invalid. If
            // two committed records hold 1 and 2 copies, releasing 2 erases the first and leaves 1
            // in the second.
            const auto record = next++;
            DrawCounts& counts = record->second.reservedCounts;
            if (record->second.committed != committed || !counts.contains(id)) continue;

            const int released = std::min(counts[id], amount);
            amount -= released;
            counts[id] -= released;
            if (counts[id] == 0) counts.erase(id);
            if (counts.empty()) records_.erase(record);
        }
    }
}

int RandomPoolManager::GetTrackedReservedOfferCount(int id) const {
    int count = 0;
    for (const auto& [ticketId, record] : records_) count += CountOf(&record.reservedCounts, id);
    return count;
}

DrawCounts RandomPoolManager::CreateTrackedReservedOfferCountsSnapshot() const {
    DrawCounts counts;
    // Includes open tickets as well as committed offers.
    for (const auto& [ticketId, record] : records_) {
        for (const auto& [id, count] : record.reservedCounts) counts[id] += count;
    }
    return counts;
}

// ---- Debug records

std::vector<RandomPoolReservationDebugRecord> RandomPoolManager::GetActiveReservationDebugRecords() const {
    std::vector<RandomPoolReservationDebugRecord> records;
    for (const auto& [ticketId, record] : records_) records.push_back(record);
    return records;
}

RandomPoolRuntimeDebugState RandomPoolManager::GetRuntimeDebugState(int id, int externalReservedCount) const {
    const RandomPoolItem* item = Find(id);
    const int copies = item ? item->initialCount : 0, remaining = GetRemaining(id);
    const int tracked = GetTrackedReservedOfferCount(id), external = std::max(externalReservedCount, 0);
    // Here tracked offers also use up room, while the plain queries subtract only what the caller
    // passes. `externalReservedCount` must therefore leave out tracked offers, or they count
    // twice.
    const int reserved = tracked + external;
    return {.id = id,
            .maxCount = copies,
            .ownedCount = GetRuntimeOwnedCount(id),
            .reservedCount = reserved,
            .trackedReservedCount = tracked,
            .externalReservedCount = external,
            .remainingCapacity = GetHoldingRemainingCapacity(id, reserved),
            .initialPoolCount = copies,
            .remainingPoolCount = remaining,
            .poolConsumedCount = copies - remaining,
            .isConfigured = item != nullptr,
            .isEligible = IsEligible(id),
            .isAvailableInPool = remaining > 0,
            .isInAvailableList = std::ranges::count(availableIds_, id) > 0,
            .canOfferNew = CanOfferNew(id, reserved),
            .canKeepReservedOffer = CanKeepReservedOffer(id, reserved)};
}

std::vector<RandomPoolRuntimeDebugState> RandomPoolManager::GetRuntimeDebugStates(const DrawCounts* externalReservedCounts,
                                                                                  bool includeUnavailable) const {
    std::vector<RandomPoolRuntimeDebugState> states;
    for (const RandomPoolItem& item : items_) {
        const RandomPoolRuntimeDebugState state = GetRuntimeDebugState(item.id, CountOf(externalReservedCounts, item.id));
        // An item with no copies left in the pool is still shown if the hero has room for it.
        if (includeUnavailable || state.isInAvailableList || state.remainingCapacity > 0) states.push_back(state);
    }
    std::ranges::sort(states, {}, &RandomPoolRuntimeDebugState::id);
    return states;
}

// ---- Saving

// Draws don't make the module dirty, because a start refills the pool anyway.
void RandomPoolManager::OnExpose(UserSaveData& leaf) {
    // Only the counts are saved, not the records or the set of eligible ids.
    SavedPool saved;
    for (const RandomPoolItem& item : items_) {
        saved.ids.push_back(item.id);
        saved.remaining.push_back(item.remainingCount);
    }
    WriteEntry(leaf, "Snapshot", saved);
}

void RandomPoolManager::OnDeExpose(const ISaveData& leaf) {
    SavedPool saved;
    ReadEntry(leaf, "Snapshot", saved);
    // Needs the items from `Initialize`. Unknown ids are skipped, counts are limited to the
    // current table, and items that the save lacks keep their count.
    for (std::size_t i = 0; i < std::min(saved.ids.size(), saved.remaining.size()); ++i) {
        if (RandomPoolItem* item = Find(saved.ids[i])) SetRemaining(*item, saved.remaining[i]);
    }
    // Puts the list back into the order of the table, which the removals above can change.
    RebuildAvailable();
}

}  // namespace tallivar
