/*
 * Checks the easing functions by number, name and shape, so that the three cannot drift apart.
 */
#include "engine/core/curves/Ease.h"

#include <gtest/gtest.h>

namespace tallivar {
namespace {

TEST(Ease, EveryOneIsExactAtItsEndsAndFoundByItsName) {
    // Relies on the numbers running from 0 to easeCount - 1 without a gap.
    for (int number = 0; number < easeCount; ++number) {
        const Ease ease = static_cast<Ease>(number);
        EXPECT_EQ(Eased(ease, 0), 0);
        EXPECT_EQ(Eased(ease, 1), 1);
        // Finds a function that reaches 1 only by a jump at its very end.
        EXPECT_NEAR(Eased(ease, 0.9999f), 1, 0.02f) << EaseName(ease);
        EXPECT_EQ(EaseNamed(EaseName(ease)), ease);
    }
    EXPECT_FALSE(EaseNamed("SineIn"));
}

TEST(Ease, NumbersNamesAndShapesBelongTogether) {
    // Points where the shapes differ clearly: quadOut at 0.25 is 1 - 0.75 * 0.75 = 0.4375.
    // Elastic, back and spring shapes may leave the range 0..1.
    const struct {
        int number;
        const char* name;
        float t, expected;
    } cases[] = {
        {2, "sineIn", 0.5f, 0.29289f},       {6, "quadOut", 0.25f, 0.4375f},    {10, "cubicInOut", 0.75f, 0.9375f},
        {18, "expoOut", 0.5f, 0.96875f},     {20, "circIn", 0.6f, 0.2f},        {24, "elasticOut", 0.15f, 1.35355f},
        {25, "elasticInOut", 0.6f, 1.0625f}, {27, "backOut", 0.5f, 1.0877f},    {28, "backInOut", 0.25f, -0.09968f},
        {30, "bounceOut", 0.5f, 0.765625f},  {29, "bounceIn", 0.05f, 0.01547f}, {36, "spring", 0.5f, 1.05102f},
    };
    for (const auto& [number, name, t, expected] : cases) {
        EXPECT_EQ(EaseName(static_cast<Ease>(number)), name);
        EXPECT_NEAR(Eased(static_cast<Ease>(number), t), expected, 1e-4f) << name;
    }
}

}  // namespace
}  // namespace tallivar
