/*
 * Checks the bookkeeping of the draw pool. The fixture boots an engine first, then fills the pool
 * from the small tables, which give ids 1, 2 and 3 three, two and two copies. Tests draw, reserve
 * or load, then compare the remaining copies with the reservation records.
 */
#include "game/state/progress/draws/RandomPoolManager.h"
#include "tests/game/state/saving/Evenings.h"

namespace tallivar {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Source = RandomPoolReservationSource;

class RandomPoolTest : public Evenings {
protected:
    RandomPoolTest() { pool.Initialize(); }

    std::vector<int> Remaining() const { return {pool.GetRemaining(1), pool.GetRemaining(2), pool.GetRemaining(3)}; }
    std::vector<std::string> Records() const {
        std::vector<std::string> texts;
        for (const auto& record : pool.GetActiveReservationDebugRecords()) texts.push_back(record.ToString());
        return texts;
    }

    RandomPoolManager& pool = *RandomPoolManager::Instance();
};

TEST_F(RandomPoolTest, DrawsEveryCopyThatTheHeroCanHoldAndThenNothing) {
    pool.ownedByHero = [](int id) { return id == 3 ? 2 : 0; };
    // Both copies of 2 are on offer and the hero owns both of 3, so only the three copies of 1 can
    // be drawn.
    const DrawCounts onOffer = {{2, 2}};
    DrawCounts drawn;
    int id = 0;
    while (pool.TryRandom(&onOffer, id)) ++drawn[id];
    EXPECT_EQ(drawn, (DrawCounts{{1, 3}}));
    EXPECT_EQ(id, -1);
    EXPECT_FALSE(pool.TryConsume(3) || pool.CanKeepReservedOffer(3));
    EXPECT_TRUE(pool.CanKeepReservedOffer(1));

    pool.ManualConsume(3, 9);
    // Returns stop at the maximum: 1 goes from 0 to 3, not to 9. The -1 and the unknown id 8
    // change nothing.
    pool.ReturnConsume({{1, 9}, {3, -1}, {8, 1}});
    EXPECT_THAT(Remaining(), ElementsAre(3, 2, 0));
}

TEST_F(RandomPoolTest, AFailedReservationTakesNothingButUniqueCopies) {
    RandomPoolReservation ticket = pool.BeginReservation();
    EXPECT_FALSE(ticket.Reserve(3, 3));
    EXPECT_FALSE(ticket.ReserveAll(std::vector{8, 2}));
    EXPECT_THAT(Remaining(), ElementsAre(3, 2, 2));
    // The unknown 8 fails the whole call. The copy of 1 goes back, but 2 is unique and stays
    // taken. In the call above, 8 came first, so 2 was not touched.
    EXPECT_FALSE(ticket.ReserveAll(std::vector{1, 2, 8}));
    EXPECT_THAT(Remaining(), ElementsAre(3, 1, 2));
    EXPECT_THAT(pool.CreateTrackedReservedOfferCountsSnapshot(), IsEmpty());
}

TEST_F(RandomPoolTest, OnlyAnUncommittedTicketSinceTheLastResetReturnsCopies) {
    RandomPoolReservation old = pool.BeginReservation();
    EXPECT_TRUE(old.Reserve(1, 2));
    pool.Reset();

    RandomPoolReservation ticket = pool.BeginReservation(Source::BossReward);
    EXPECT_TRUE(ticket.ReserveAll(std::vector{1, 3, 1}));
    // The reset cut `old` off: it can reserve nothing more, and disposing it doesn't return its
    // two copies of 1.
    EXPECT_FALSE(old.Reserve(3));
    old.Dispose();
    ticket.Commit();
    ticket.Cancel();
    ticket.Dispose();
    EXPECT_THAT(Remaining(), ElementsAre(1, 2, 1));
    EXPECT_THAT(Records(), ElementsAre("ticket=1, source=BossReward, committed=True, counts=[1:2,3:1]"));
}

TEST_F(RandomPoolTest, ADrawnCopyIsTrackedOnce) {
    EXPECT_FALSE(pool.EnsureReservedOfferTracked(1, Source::RewardChoice));
    pool.Consume(1);
    EXPECT_TRUE(pool.EnsureReservedOfferTracked(1, Source::RewardChoice));
    EXPECT_FALSE(pool.EnsureReservedOfferTracked(1, Source::RewardChoice));
    // One tracked copy and one external copy, the second argument, make reserved=2. With a maximum
    // of 3 and none owned, the capacity is 1.
    EXPECT_EQ(pool.GetRuntimeDebugState(1, 1).ToString(),
              "id=1, max=3, owned=0, reserved=2, trackedReserved=1, externalReserved=1, capacity=1, pool=2/3, poolConsumed=1, "
              "configured=True, eligible=True, available=True, inAvailableList=True, canOffer=True, canKeepReserved=True");
    EXPECT_EQ(pool.GetRuntimeDebugStates(nullptr, false).size(), 3u);

    pool.ReleaseReservedOffer(1, 5);
    EXPECT_THAT(Records(), IsEmpty());
}

TEST_F(RandomPoolTest, StoredCountsAreReadWithinTheirBounds) {
    UserSaveData leaf;
    // 99 is cut to the maximum 3, the unknown 8 is skipped along with its 1, and -1 becomes 0. Id
    // 3 has no count and stays full.
    leaf.TrySetData("Snapshot", R"({"ids":[1,8,2,3],"remaining":[99,1,-1]})");
    pool.DeExpose(leaf);
    EXPECT_THAT(Remaining(), ElementsAre(3, 0, 2));
}

}  // namespace
}  // namespace tallivar
