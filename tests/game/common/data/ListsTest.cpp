/*
 * Checks the list helpers: weighted draws, sharing out weights, joining, pooled objects and
 * BetterList. The draws and the pool run with an Engine alive, while the other tests need none.
 */
#include "game/common/Lists.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/core/Engine.h"
#include "game/spare/common/BetterList.h"

namespace tallivar {
namespace {

using testing::ElementsAre;

struct Prize {
    float Odd() const { return odd; }
    float odd = -1;
};

TEST(Lists, DrawsFollowTheOdds) {
    Engine engine;
    const std::vector<Prize> prizes{{0}, {1}, {3}, {0}};
    int wins[4] = {}, index = 0;
    for (int draw = 0; draw < 4000; ++draw) {
        GetRandomByOdd(prizes, &index);
        ++wins[index];
    }
    EXPECT_EQ(wins[0] + wins[3], 0);
    // The odds total 4, so 3 of 4 draws, or 3000 of 4000, should hit index 2. The standard
    // deviation is about 27, which makes 100 a margin of more than three.
    EXPECT_NEAR(wins[2], 3000, 100);

    const std::vector<const Prize*> hopeless{&prizes[0], &prizes[3]};
    // Without positive odds the first item is returned; an empty list gives null and sets the
    // index to -1.
    EXPECT_EQ(GetRandomByOdd(hopeless), &prizes[0]);
    EXPECT_EQ(GetRandomByOdd(std::vector<const Prize*>(), &index), nullptr);
    EXPECT_EQ(index, -1);
    EXPECT_EQ(GetRandom(std::vector<int>()), 0);
}

TEST(Lists, ZeroWeightsShareTheRest) {
    // The first list leaves 1 - 0.5 = 0.5 for two zeros, 0.25 apiece. The second already exceeds
    // 1, so its zero stays 0 instead of going negative.
    std::vector<float> some{0.5f, 0, 0}, full{0.7f, 0.6f, 0};
    AverageWeightList(1, some);
    AverageWeightList(1, full);
    EXPECT_THAT(some, ElementsAre(0.5f, 0.25f, 0.25f));
    EXPECT_EQ(full[2], 0);
}

TEST(Lists, JoinAndOverlap) {
    EXPECT_EQ(ToStringJoin(std::vector<std::string>{"", "b", "c"}, "_"), "_b_c");
    EXPECT_TRUE(ContainsAny(std::set{1, 2}, std::vector{3, 2}));
    EXPECT_FALSE(ContainsAny(std::vector{1, 2}, std::vector<int>()));
}

TEST(SimplePool, IsLastInFirstOutAndScratchListsComeEmpty) {
    Engine engine;
    SimplePool<int>::Return(std::make_unique<int>(1));
    SimplePool<int>::Return(std::make_unique<int>(2));
    EXPECT_EQ(*SimplePool<int>::Get(), 2);
    EXPECT_EQ(*SimplePool<int>::Get(), 1);

    // The temporary returns its list when this statement ends, so the pointer serves for
    // comparison alone. The next Scratch gets the same storage, and a second one taken meanwhile
    // gets another.
    const int* room = ToRecyclableList(std::views::iota(0, 50))->data();
    const Scratch<int> again, nested;
    EXPECT_TRUE(again->empty());
    EXPECT_EQ(again->data(), room);
    EXPECT_NE(nested->data(), room);
}

TEST(BetterList, IgnoresInvalidIndicesAndSortsStably) {
    BetterList<int> list;
    EXPECT_EQ(list.Pop(), 0);
    for (const int item : {31, 12, 35}) list.Insert(-1, item);
    list.Insert(0, 17);
    EXPECT_FALSE(list.RemoveAt(4));
    EXPECT_EQ(list.Capacity(), 32);

    // Compares tens only, so 17 and 12 tie and must keep their order.
    list.Sort([](int left, int right) { return left / 10 - right / 10; });
    // The list changes during the walk: 40, added at 35, must still be visited, or 31 would not be
    // removed.
    for (const int item : list) {
        if (item == 35) list.Add(40);
        if (item == 40) list.Remove(31);
    }
    EXPECT_THAT(list.ToArray(), ElementsAre(17, 12, 35, 40));
}

}  // namespace
}  // namespace tallivar
