// While a choice is being put together, a ticket holds the copies that it will show. It ends committed, and the copies stay taken; or
// it is cancelled, at the latest by going out of scope, and they go back. A ticket from before the pool's last reset does nothing.
#pragma once

#include <map>
#include <span>

#include "engine/core/Ref.h"
#include "engine/core/fields/EnumNames.h"

namespace tallivar {

class RandomPoolManager;

// Copies by the id of their draw.
using DrawCounts = std::map<int, int>;

// Who holds a ticket. It is only a label: the pool treats all alike.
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

// A ticket for copies that are named.
class [[nodiscard]] RandomPoolReservation {
public:
    RandomPoolReservation(RandomPoolManager& pool, RandomPoolReservationSource source);
    RandomPoolReservation(RandomPoolReservation&& other) noexcept;
    ~RandomPoolReservation() { Dispose(); }

    int TicketId() const { return ticketId_; }
    RandomPoolReservationSource Source() const { return source_; }

    // All or nothing, except that copies of unique draws never go back
    bool Reserve(int id, int amount = 1);
    bool ReserveAll(std::span<const int> ids);

    // Ending. Cancelling does nothing after a commit; disposing cancels, and makes the ticket void
    void Commit();
    void Cancel();
    void Dispose();

protected:
    // Null for a ticket that is void.
    RandomPoolManager* Pool() const;

private:
    bool Take(std::span<const int> ids, int amountOfEach);

    Ref<RandomPoolManager> pool_;
    RandomPoolReservationSource source_;
    int round_, ticketId_;
    DrawCounts reserved_;
    bool committed_ = false;
};

// A ticket for building one choice. Its cards share `currentOfferCounts`, so that no more is offered than the hero can still hold.
class [[nodiscard]] RandomPoolOfferContext : private RandomPoolReservation {
public:
    using RandomPoolReservation::RandomPoolReservation;

    bool Reserve(int id, DrawCounts* currentOfferCounts = nullptr);
    // The id is -1 if nothing can be drawn.
    bool TryReserveRandom(DrawCounts* currentOfferCounts, int& selectedId);

    using RandomPoolReservation::Commit;
    using RandomPoolReservation::Dispose;
    using RandomPoolReservation::Source;
    using RandomPoolReservation::TicketId;
};

}  // namespace tallivar
