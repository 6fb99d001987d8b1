/*
 * Checks how curves interpolate between keys, hold their end values and keep their keys sorted.
 */
#include "engine/core/curves/Curve.h"

#include <gtest/gtest.h>

#include <cmath>

namespace tallivar {
namespace {

TEST(Curve, FollowsItsTangentsAndIsConstantBeyondItsEnds) {
    const Curve flat = {{2, 30}, {0, 10}};
    EXPECT_EQ(flat.Evaluate(-1), 10);
    // With flat tangents a quarter of the way gives 3/16 - 2/64 = 0.15625, and 10 + 20 * 0.15625 =
    // 13.125.
    EXPECT_FLOAT_EQ(flat.Evaluate(0.5f), 13.125f);
    EXPECT_EQ(flat.Evaluate(9), 30);
    EXPECT_FLOAT_EQ(Curve::Linear(1, 0, 5, 2).Evaluate(2), 0.5f);
    // An infinite tangent holds the value until the next key.
    EXPECT_EQ((Curve{{0, 3, 0, INFINITY}, {1, 7}}).Evaluate(0.99f), 3);
    EXPECT_EQ(Curve().Evaluate(1), 0);
}

TEST(Curve, WeightsCountOnlyOnTheSideThatIsWeighted) {
    const auto halfway = [](Curve::Weighted weighted) { return Curve{{0, 0, 0, 0, 1, 1, weighted}, {1, 1}}.Evaluate(0.5f); };
    EXPECT_FLOAT_EQ(halfway(Curve::Weighted::In), 0.5f);
    EXPECT_NEAR(halfway(Curve::Weighted::Out), 0.1324f, 1e-3f);
}

TEST(Curve, KeepsOneKeyForEachTimeInOrder) {
    Curve curve = Curve::EaseInOut();
    EXPECT_EQ(curve.AddKey({0.5f, 4}), 1);
    // The time is taken, so the key is refused and the old value stays.
    EXPECT_EQ(curve.AddKey({0.5f, 9}), -1);
    EXPECT_EQ(curve.Evaluate(0.5f), 4);
    curve.RemoveKey(1);
    EXPECT_EQ(curve, Curve::EaseInOut());
}

}  // namespace
}  // namespace tallivar
