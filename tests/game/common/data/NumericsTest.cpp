/*
 * Checks stats whose final value is worked out from a base and the modifiers attached to them.
 * AddModifier links the two objects, and the link has to survive moves, swaps and destruction on
 * either side. FinalValue calculates when something was marked as changed and otherwise repeats
 * its stored result, so events and limiters take effect through the next read. Float, integer and
 * vector stats follow different rules for rates.
 */
#include "game/common/Numerics.h"

#include <gtest/gtest.h>

#include <deque>

namespace tallivar {
namespace {

TEST(Numerics, FloatStatsFollowTheFormula) {
    // The base is 10 throughout. Adds come first, then rates as 1 plus the sum of (rate - 1): (10
    // + 5) x 1.5 x 2 = 45. That sum is held at 0 after each step, so 0.5, 0.3, 2 runs 0.5, 0, 1,
    // whereas 2, 0.3, 0.5 ends at 0.8. A cover replaces the result of adds and rates, and final
    // rates then multiply it.
    const struct {
        const char* name;
        std::vector<float> adds, rates, finalRates;
        std::vector<std::optional<float>> covers;
        float expected;
    } cases[] = {
        {"rates add up, final rates multiply", {5}, {1.2f, 1.3f}, {2}, {}, 45},
        {"the clamp swallows part of a step", {}, {0.5f, 0.3f, 2}, {}, {}, 10},
        {"but not in the other order", {}, {2, 0.3f, 0.5f}, {}, {}, 8},
        {"a rate left at 0", {5}, {0}, {}, {}, 0},
        {"a cover comes before the final rates", {7}, {3}, {2}, {5}, 10},
        {"the last cover wins, and an empty one is the base", {7}, {}, {2, 2}, {5, std::nullopt}, 40},
        {"a final rate never turns the sign", {}, {}, {-1, -1}, {}, 0},
    };
    for (const auto& c : cases) {
        FloatNumeric stat{10};
        // A deque doesn't move its elements when it grows at the end. The kinds are attached in
        // the reverse of the order in which they apply, so the formula can't depend on that.
        std::deque<FloatModifierCover> covers;
        std::deque<FloatModifierFinalMulti> finalRates;
        std::deque<FloatModifierMulti> rates;
        std::deque<FloatModifierAdd> adds;
        for (const auto cover : c.covers) stat.AddModifier(covers.emplace_back(cover));
        for (const float rate : c.finalRates) stat.AddModifier(finalRates.emplace_back(rate));
        for (const float rate : c.rates) stat.AddModifier(rates.emplace_back(rate));
        for (const float add : c.adds) stat.AddModifier(adds.emplace_back(add));
        EXPECT_NEAR(stat.FinalValue(), c.expected, 1e-4) << c.name;
    }
}

TEST(Numerics, IntegerStatsTruncateAndNeverScaleDown) {
    // 16.5 is cut towards zero, and a rate below 1 leaves the value alone. The calculation passes
    // through float, which cannot hold 16,777,217, and a result of 4,000,000,000 stops at the
    // largest int.
    const struct {
        int base;
        float rate;
        int expected;
    } cases[] = {{11, 1.5f, 16}, {-11, 1.5f, -16}, {11, 0.5f, 11}, {16'777'217, 1, 16'777'216}, {2'000'000'000, 2, 2'147'483'647}};
    for (const auto& c : cases) {
        IntNumeric stat{c.base};
        IntModifierMulti rate{c.rate};
        stat.AddModifier(rate);
        EXPECT_EQ(stat.FinalValue(), c.expected) << c.base << " x " << c.rate;
    }
}

TEST(Numerics, VectorRatesMultiply) {
    Vector2Numeric size{Vec2(1, 2)};
    // Vector rates are multiplied together, unlike float rates: (1 + 1) x 2 x 2 = 8 and (2 + 1) x
    // 2 x 3 = 18.
    Vector2ModifierMulti first{Vec2(2, 2)}, second{Vec2(2, 3)};
    Vector2ModifierAdd add{Vec2(1, 1)};
    size.AddModifier(first);
    size.AddModifier(second);
    size.AddModifier(add);
    EXPECT_EQ(size.FinalValue(), Vec2(8, 18));
}

TEST(Numerics, StatsAndModifiersMayBeDestroyedInAnyOrder) {
    FloatNumeric speed{10}, range{1};
    {
        FloatModifierAdd buff{5};
        // Declared after the buff, so this stat dies before it, while speed and range outlive it.
        // Both orders of destruction are covered.
        FloatNumeric shortLived{1};
        for (FloatNumeric* stat : {&shortLived, &speed, &range}) stat->AddModifier(buff);
        EXPECT_EQ(speed.FinalValue(), 15);
        EXPECT_EQ(FloatNumeric(speed).FinalValue(), 10) << "a copy takes the base value alone";
    }
    EXPECT_EQ(speed.FinalValue(), 10);
    EXPECT_EQ(range.FinalValue(), 1);
}

TEST(Numerics, ModifiersMayLiveInAGrowingList) {
    FloatNumeric stat{0};
    std::vector<FloatModifierAdd> layers;
    // Growth moves the earlier modifiers to new addresses, and the stat has to follow each of
    // them.
    for (int layer = 0; layer < 9; ++layer) stat.AddModifier(layers.emplace_back(1.f));
    EXPECT_EQ(stat.FinalValue(), 9);
}

TEST(Numerics, ErasingOneBuffOfAListLeavesTheOthersOnTheirOwnStats) {
    struct Buff {
        FloatModifierAdd bonus;
    };
    FloatNumeric speed{10}, armour{100};
    std::vector<Buff> buffs;
    speed.AddModifier(buffs.emplace_back(FloatModifierAdd(1)).bonus);
    armour.AddModifier(buffs.emplace_back(FloatModifierAdd(20)).bonus);
    speed.AddModifier(buffs.emplace_back(FloatModifierAdd(3)).bonus);
    EXPECT_EQ(speed.FinalValue(), 14);

    // Erasing assigns the later buffs one place forward. Each must bring along the stat it is
    // attached to, or the 20 would land on speed and the 3 on armour.
    buffs.erase(buffs.begin());
    EXPECT_EQ(speed.FinalValue(), 13);
    EXPECT_EQ(armour.FinalValue(), 120);
    // Puts armour's buff last, so pop_back removes the 20 and speed keeps its 3.
    std::swap(buffs[0], buffs[1]);
    buffs.pop_back();
    EXPECT_EQ(speed.FinalValue(), 13);
    EXPECT_EQ(armour.FinalValue(), 100);
}

TEST(Numerics, ChangesAreReportedByTheNextRead) {
    FloatNumeric stat{10};
    FloatModifierAdd add{5};
    int values = 0, modifiers = 0;
    const Subscription onValue = stat.onValueChanged.Add([&] { ++values; });
    const Subscription onModifier = stat.OnModifierChanged.Add([&] { ++modifiers; });

    stat.AddModifier(add);
    // Attaching the same modifier twice counts once: one event, and 15 rather than 20.
    stat.AddModifier(add);
    EXPECT_EQ(modifiers, 1);
    EXPECT_EQ(values, 0);
    EXPECT_EQ(stat.FinalValue(), 15);
    EXPECT_EQ(values, 1);

    add.enable = false;
    EXPECT_EQ(stat.FinalValue(), 15) << "a change in place is not noticed";
    // Setting the flag doesn't tell the stat, so the stored 15 is returned until this call asks
    // for a new calculation.
    stat.AddRefreshDirty();
    EXPECT_EQ(stat.FinalValue(), 10);
    stat.AddRefreshDirty();
    EXPECT_EQ(stat.FinalValue(), 10);
    EXPECT_EQ(values, 2) << "the same result tells nobody";
}

TEST(Numerics, ANewLimiterAppliesFromTheNextCalculation) {
    FloatNumeric stat{150};
    EXPECT_EQ(stat.FinalValue(), 150);
    stat.SetLimiter([](float value) { return std::min(value, 100.f); });
    // The first read has stored 150; this forces the calculation in which the limiter takes part.
    stat.AddRefreshDirty();
    EXPECT_EQ(stat.FinalValue(), 100);
}

TEST(Numerics, TheCoverWithTheHighestPriorityWins) {
    FloatPriorityNumeric scale{1};
    scale.SetCoverValue(0.f, 7);
    scale.SetCoverValue(0.5f, 3);
    // Priority 9 is not accepted, or its cover would beat the one at 7.
    scale.SetCoverValue(9.f, 9);
    scale.SetCoverValue(9.f, -1);
    EXPECT_EQ(scale.FinalValue(), 0);
    // An empty value withdraws the cover at that priority, and the next one down takes over. A
    // cover of 0 is a real value, as the check above shows.
    scale.SetCoverValue(std::nullopt, 7);
    EXPECT_EQ(scale.FinalValue(), 0.5f);
    scale.ClearModifier();
    EXPECT_EQ(scale.FinalValue(), 1);
}

}  // namespace
}  // namespace tallivar
