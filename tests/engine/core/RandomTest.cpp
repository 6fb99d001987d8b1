/*
 * Checks integer ranges, weighted picks and the seeded sequence behind them, where one draw more
 * or fewer inside a method would shift what later calls return.
 */
#include "engine/core/Random.h"

#include <gtest/gtest.h>

#include <climits>
#include <set>
#include <vector>

namespace tallivar {
namespace {

TEST(Random, WholeNumbersExcludeTheUpperEnd) {
    const auto drawn = [](int from, int to) {
        Random dice;
        std::set<int> seen;
        for (int i = 0; i < 200; ++i) seen.insert(dice.Range(from, to));
        return seen;
    };
    EXPECT_EQ(drawn(-1, 2), (std::set{-1, 0, 1}));
    // Reversed bounds count down from the first and still leave out the second: 3 and 2, but not
    // 1.
    EXPECT_EQ(drawn(3, 1), (std::set{2, 3}));
    EXPECT_EQ(drawn(4, 4), (std::set{4}));
    EXPECT_EQ(drawn(INT_MIN, INT_MAX).size(), 200u);
}

TEST(Random, EachDrawTakesOneNumberOfAKnownSequence) {
    Random dice(0), counted(0);
    EXPECT_EQ(Random(0).Next(), 0xe220a8397b1dcdafu);
    dice.Range(5, 5);
    dice.Range(0.f, 1.f);
    dice.Chance(0);
    dice.InsideUnitSphere();
    // A pick from nothing uses up a number too, as the empty range above does, so these five calls
    // match five of Next.
    dice.PickByWeight(std::vector<int>{});
    for (int i = 0; i < 5; ++i) counted.Next();
    EXPECT_EQ(dice.Next(), counted.Next());
}

TEST(Random, PicksByWeight) {
    Random dice;
    const float weights[] = {0, 1, -5, 3, 0};
    int wins[5] = {};
    for (int i = 0; i < 4000; ++i) ++wins[dice.PickByWeight(weights)];
    // Negative weights count as 0, so index 1 holds 1 of 4 parts: 4000 / 4 = 1000.
    EXPECT_NEAR(wins[1], 1000, 100);
    EXPECT_EQ(wins[1] + wins[3], 4000);
    EXPECT_EQ(dice.PickByWeight(std::vector{0, -1}), -1);
}

}  // namespace
}  // namespace tallivar
