/*
 * Takes copies from the pool for a ticket and notes them twice: in the ticket, so that `Cancel`
 * can return them, and in the pool's record, so that they count as offered. Each operation first
 * asks `Pool`, which gives null after a reset or a move. Destroying a ticket without a commit
 * returns its copies.
 */
#include "game/state/progress/draws/RandomPoolTickets.h"

#include <utility>

#include "game/state/progress/draws/RandomPoolManager.h"

namespace tallivar {

// Opens the record at once, even before anything is reserved, and remembers the round in which it
// is valid.
RandomPoolReservation::RandomPoolReservation(RandomPoolManager& pool, RandomPoolReservationSource source)
    : pool_(&pool), source_(source), round_(pool.round_), ticketId_(pool.OpenRecord(source).ticketId) {}

RandomPoolReservation::RandomPoolReservation(RandomPoolReservation&& other) noexcept
    : pool_(std::exchange(other.pool_, {})),
      source_(other.source_),
      round_(other.round_),
      ticketId_(other.ticketId_),
      reserved_(std::move(other.reserved_)),
      committed_(other.committed_) {}

// An amount of 0 or less succeeds without taking anything, even if the ticket is invalid.
bool RandomPoolReservation::Reserve(int id, int amount) { return amount <= 0 || Take({&id, 1}, amount); }

bool RandomPoolReservation::ReserveAll(std::span<const int> ids) { return Take(ids, 1); }

bool RandomPoolReservation::Take(std::span<const int> ids, int amountOfEach) {
    RandomPoolManager* pool = Pool();
    if (!pool) return false;

    DrawCounts taken;
    for (const int id : ids) {
        // `taken` grows only after a success, so a failure returns exactly what this call took. An
        // id that occurs twice in `ids` takes two copies.
        for (int count = 0; count < amountOfEach; ++count, ++taken[id]) {
            if (pool->TryConsume(id)) continue;
            pool->ReturnConsume(taken);
            return false;
        }
    }

    // A cancelled ticket has no record, so this may have to create a new one.
    const RandomPoolReservationDebugRecord blank{ticketId_, source_, committed_};
    DrawCounts& recorded = pool->records_.try_emplace(ticketId_, blank).first->second.reservedCounts;
    for (const auto& [id, amount] : taken) {
        reserved_[id] += amount;
        recorded[id] += amount;
    }
    return true;
}

void RandomPoolReservation::Commit() {
    RandomPoolManager* pool = Pool();
    if (!pool) return;
    committed_ = true;
    if (const auto record = pool->records_.find(ticketId_); record != pool->records_.end()) record->second.committed = true;
}

void RandomPoolReservation::Cancel() {
    RandomPoolManager* pool = Pool();
    if (!pool || committed_) return;
    // Empties `reserved_` too, so a second `Cancel` returns nothing.
    pool->ReturnConsume(std::exchange(reserved_, {}));
    pool->records_.erase(ticketId_);
}

void RandomPoolReservation::Dispose() {
    Cancel();
    pool_ = {};
}

RandomPoolManager* RandomPoolReservation::Pool() const { return pool_ && pool_->round_ == round_ ? pool_.Get() : nullptr; }

bool RandomPoolOfferContext::Reserve(int id, DrawCounts* currentOfferCounts) {
    if (!RandomPoolReservation::Reserve(id, 1)) return false;
    if (currentOfferCounts) ++(*currentOfferCounts)[id];
    return true;
}

bool RandomPoolOfferContext::TryReserveRandom(DrawCounts* currentOfferCounts, int& selectedId) {
    // Picking takes no copy yet; `Reserve` does that and adds it to `currentOfferCounts`.
    selectedId = Pool() ? Pool()->PickCandidate(currentOfferCounts) : RandomPoolManager::noDraw;
    return selectedId != RandomPoolManager::noDraw && Reserve(selectedId, currentOfferCounts);
}

}  // namespace tallivar
