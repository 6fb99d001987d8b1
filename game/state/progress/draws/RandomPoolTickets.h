// A ticket reserves copies of items in the draw pool while a choice is being prepared. After a commit the copies remain taken. If the
// ticket is cancelled or goes out of scope, they return to the pool. A ticket from before the pool's last reset does nothing.
#pragma once

#include <map>
#include <span>

#include "engine/core/Ref.h"
#include "engine/core/fields/EnumNames.h"

namespace tallivar {

class RandomPoolManager;

// The number of copies of each item, by the item's id.
using DrawCounts = std::map<int, int>;

// What a ticket reserves items for. This is only a label: the draw pool treats all tickets alike.
enum class RandomPoolReservationSource {
    Unknown,
    ShopRefresh,
    ShopReplaceSlot,
    ShopReplaceAllSlots,
    ShopRollbackRestore,
    ActivePropChoice,
    RewardChoice,
    BossReward,
    DirectReward,
    DelayedSwitch,
    ReconnectRestore
};
ENUM_NAMES(RandomPoolReservationSource, Unknown, ShopRefresh, ShopReplaceSlot, ShopReplaceAllSlots, ShopRollbackRestore, ActivePropChoice,
           RewardChoice, BossReward, DirectReward, DelayedSwitch, ReconnectRestore);

// A ticket that reserves copies of certain items of the draw pool, which are given by their ids.
class [[nodiscard]] RandomPoolReservation {
public:
    RandomPoolReservation(RandomPoolManager& pool, RandomPoolReservationSource source);
    RandomPoolReservation(RandomPoolReservation&& other) noexcept;
    ~RandomPoolReservation() { Dispose(); }

    int TicketId() const { return ticketId_; }
    RandomPoolReservationSource Source() const { return source_; }

    // Reserve copies, and return whether this worked. If not all can be reserved, those already taken return to the pool. Copies of unique
    // items don't: they are missing until the pool is reset
    bool Reserve(int id, int amount = 1);
    bool ReserveAll(std::span<const int> ids);

    // End the ticket. `Commit` keeps the copies out of the pool, `Cancel` returns them and does nothing after a commit. `Dispose` cancels
    // and invalidates the ticket
    void Commit();
    void Cancel();
    void Dispose();

protected:
    // Returns the pool, or null if the ticket is invalid.
    RandomPoolManager* Pool() const;

private:
    bool Take(std::span<const int> ids, int amountOfEach);

    Ref<RandomPoolManager> pool_;
    RandomPoolReservationSource source_;
    int round_, ticketId_;
    DrawCounts reserved_;
    bool committed_ = false;
};

// A ticket for preparing a choice of several cards. They share `currentOfferCounts`, so that no more copies of an item are offered than the
// hero can still hold.
class [[nodiscard]] RandomPoolOfferContext : private RandomPoolReservation {
public:
    using RandomPoolReservation::RandomPoolReservation;

    bool Reserve(int id, DrawCounts* currentOfferCounts = nullptr);
    // Reserves a random item and sets `selectedId` to its id, or to -1 if there is nothing to draw. `currentOfferCounts` contains the
    // copies that are already offered. They limit the draw, and the new one is added to them.
    bool TryReserveRandom(DrawCounts* currentOfferCounts, int& selectedId);

    using RandomPoolReservation::Commit;
    using RandomPoolReservation::Dispose;
    using RandomPoolReservation::Source;
    using RandomPoolReservation::TicketId;
};

}  // namespace tallivar
