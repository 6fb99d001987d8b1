/*
 * Checks the arithmetic helpers for angles, indices, springs, shapes, matrices, colours, random
 * draws and curves. Expected values are worked out by hand or by a slower second method, such as
 * many tiny steps for a spring or a twin generator for the draws. Most results go through a
 * tolerance, while exact comparison is used where the numbers come out exactly. Tests that need
 * the shared generator or other engine services create an Engine first.
 */
#include "engine/core/Engine.h"
#include "engine/core/curves/Curve.h"
#include "game/common/Numbers.h"
#include "game/common/RandomValues.h"
#include "game/common/Timelines.h"
#include "game/common/geometry/Angles.h"
#include "game/common/geometry/Shapes.h"
#include "game/common/geometry/Vectors.h"
#include "game/spare/common/Colours.h"
#include "game/spare/common/geometry/Matrices.h"
#include "tests/support/LogTrace.h"
#include "tests/support/Near.h"

namespace tallivar {
namespace {

using testing::ElementsAre;

TEST(Angles, AreWrappedAndComeFromDirections) {
    EXPECT_NEAR(RotationBetween360(-30), 330, 1e-3);
    EXPECT_NEAR(RotationBetween360(720), 0, 1e-3);
    // Adding 360 to so small a negative number rounds to 360 in float, which must still come out
    // as 0.
    EXPECT_NEAR(RotationBetween360(-1e-7f), 0, 1e-3);
    EXPECT_NEAR(WrapAngle(540), 180, 1e-3);
    EXPECT_NEAR(WrapAngle(-540), -180, 1e-3);
    EXPECT_NEAR(RotateTowards(350, 10, 5), 355, 1e-3);
    // The start is first brought within half a turn, 350 becoming -10, and the target is then
    // given as the equivalent angle closest to it. Hence 10 and not 370; at exactly half a turn
    // the negative side is chosen.
    EXPECT_NEAR(GetNearestRotation(350, 10), 10, 1e-3);
    EXPECT_NEAR(GetNearestRotation(10, 350), -10, 1e-3);
    EXPECT_NEAR(GetNearestRotation(-170, 170), -190, 1e-3);
    EXPECT_NEAR(GetNearestRotation(0, 180), -180, 1e-3);
    // Angles start at 0 for left and grow anticlockwise through down, right and up. Equal points
    // give 0.
    EXPECT_NEAR(PointToAnger({}, {-1, 0}), 0, 1e-3);
    EXPECT_NEAR(PointToAnger({}, {0, -1}), 90, 1e-3);
    EXPECT_NEAR(PointToAnger({}, {1, 0}), 180, 1e-3);
    EXPECT_NEAR(PointToAnger({}, {0, 1}), 270, 1e-3);
    EXPECT_NEAR(PointToAnger({2, 2}, {2, 2}), 0, 1e-3);
    // Measured from up, with clockwise turns negative. GetRotationZ gives the same direction as a
    // positive angle, 270 for -90.
    EXPECT_NEAR(GetZAngleByDirection({1, 0}), -90, 1e-3);
    EXPECT_NEAR(GetZAngleByDirection({0, -1}), -180, 1e-3);
    EXPECT_NEAR(GetZAngleByDirection({-1, -1}), -225, 1e-3);
    EXPECT_NEAR(GetRotationZ({1, 0}), 270, 1e-3);
    EXPECT_THAT(RotateClockwise({0, 1, 5}, 90), LiesAt(Vec3(1, 0, 5)));
}

TEST(Numbers, IndicesWrapIntoTheirRange) {
    EXPECT_NEAR(LoopIndex(-1, 5), 4, 1e-3);
    EXPECT_NEAR(LoopIndex(7, 5), 2, 1e-3);
    EXPECT_NEAR(LoopIndex(3, 0), 0, 1e-3);
    // With two bounds the step is their difference, 5 - 2 = 3, and both bounds can be returned: 7
    // becomes 4, 8 becomes 5 and -1 becomes 2. With a count alone, the count itself is excluded.
    EXPECT_NEAR(LoopIndex(7, 2, 5), 4, 1e-3);
    EXPECT_NEAR(LoopIndex(1, 2, 5), 4, 1e-3);
    EXPECT_NEAR(LoopIndex(8, 2, 5), 5, 1e-3);
    EXPECT_NEAR(LoopIndex(-1, 2, 5), 2, 1e-3);
    EXPECT_NEAR(LoopIndex(9, 2, 2), 2, 1e-3);
    EXPECT_NEAR(LoopIndex(4.5f, 5.f), 4.5f, 1e-3);
    EXPECT_NEAR(LoopIndex(5.5f, 2.f, 5.f), 2.5f, 1e-3);
    EXPECT_NEAR(ClampIndex(7, 5), 4, 1e-3);
    EXPECT_NEAR(Remap(5, 2, 10, 0, 100), 30, 1e-3);
    EXPECT_NEAR(Factorial(-3), 1, 1e-3);
    // 13! is 6,227,020,800, which wraps at 32 bits: less 4,294,967,296 it leaves 1,932,053,504.
    EXPECT_EQ(Factorial(13), 1932053504);
    // Bits are numbered from 1, so 32 is the sign bit and bit 2 of 7 has the value 2.
    EXPECT_EQ(BitAdd(0, 32), std::numeric_limits<int>::min());
    EXPECT_EQ(BitDel(7, 2), 5);
    EXPECT_TRUE(BitCheck(4, 3));
}

TEST(Vectors, ASpringIsTheSameAtEveryFrameRate) {
    float slow = 0;
    // A strength of 15 over one millisecond closes 0.015 of the gap. A hundred such steps must
    // match a single call for 0.1 seconds.
    for (int millisecond = 0; millisecond < 100; ++millisecond) slow += 0.015f * (10 - slow);
    EXPECT_NEAR(SpringLerp(0.f, 10.f, 15, 0.1f), slow, 1e-3);
    EXPECT_NEAR(SpringLerp(15, 0), 0, 1e-3);
    // A time step longer than one second counts as one second.
    EXPECT_NEAR(SpringLerp(2, 5), SpringLerp(2, 1), 1e-3);

    Vec2 once(3, 0), twice(3, 0);
    // The call returns the distance moved and also reduces the velocity passed in, so two half
    // steps must agree with one full step in both.
    const Vec2 half = SpringDampen(twice, 9, 0.05f);
    EXPECT_THAT(half + SpringDampen(twice, 9, 0.05f), LiesAt(SpringDampen(once, 9, 0.1f)));
    EXPECT_THAT(twice, LiesAt(once));
}

TEST(Vectors, PivotsAndExtremes) {
    EXPECT_EQ(GetPivotOffset(KeshPivot::Right), Vec2(1, 0.5f));
    EXPECT_EQ(GetPivot({0.3f, 1}), KeshPivot::Top);
    EXPECT_EQ(GetPivot({1, 0}), KeshPivot::BottomRight);
    // The extremes are taken per component, so the result need not be one of the points.
    EXPECT_EQ(Min(std::vector<Vec2>{{1, 5}, {3, 2}}), Vec2(1, 2));
    EXPECT_EQ(Max(std::vector<Vec2>{}), Vec2(0));
}

TEST(Shapes, PointsRectanglesAndCurves) {
    // A point on an edge is inside, but a triangle flattened to a line contains nothing, not even
    // its own corner.
    EXPECT_TRUE(IsPointInTriangle({1, 0}, {0, 0}, {0, 2}, {2, 0}));
    EXPECT_FALSE(IsPointInTriangle({1, 1}, {0, 0}, {1, 1}, {2, 2}));
    EXPECT_TRUE(IsPointInArea(Vec3(1, 0, 0), Vec3(0), Vec3(2)));
    const std::array<Vec2, 4> square{{{0, 0}, {0, 2}, {2, 2}, {2, 0}}};
    EXPECT_NEAR(DistanceToRectangle(square, {1, 1}), 0, 1e-3);
    // The nearest point is the corner (2, 2), 3 and 4 away, hence 5.
    EXPECT_NEAR(DistanceToRectangle(square, {5, 6}), 5, 1e-3);
    EXPECT_NEAR(DistanceToRectangle(square, {1, -3}), 3, 1e-3);

    // In x the rectangle moves by 3 to reach the area. In y it is taller than the area and already
    // covers it, so it stays.
    EXPECT_EQ(ConstrainRect({{-3, 0}, {-1, 30}}, {{0, 5}, {10, 15}}), Vec2(3, 0));
    // Pixels count from the top and texture coordinates from the bottom, so the top quarter
    // becomes 0.75 to 1.
    EXPECT_EQ(ConvertToTexCoords({{0, 0}, {50, 25}}, {100, 100}), (Area{{0, 0.75f}, {0.5f, 1}}));
    EXPECT_EQ(ChangeBoxSizeByXSize(100, Vec2Int(1920, 1080)), Vec2Int(100, 56));
    EXPECT_THAT(ExchangeSmoothCurve(std::array{Vec3(0), Vec3(3)}, 2.5f),
                ElementsAre(LiesAt(Vec3(0)), LiesAt(Vec3(1)), LiesAt(Vec3(2)), LiesAt(Vec3(3))));
}

TEST(Shapes, TrianglesCoverAConcavePolygonExactly) {
    std::vector<Vec2> hook{{0, 0}, {3, 0}, {3, 1}, {1, 1}, {1, 3}, {0, 3}};
    // The second pass reverses the corners, so both winding directions must give clockwise
    // triangles.
    for (int way = 0; way < 2; ++way, std::ranges::reverse(hook)) {
        const TriangulatedPolygon mesh = DrawMesh(hook);
        float area = 0;
        for (size_t i = 0; i < mesh.triangles.size(); i += 3) {
            const auto corner = [&](int k) { return mesh.vertices[mesh.triangles[i + k]]; };
            const float clockwise = glm::cross(corner(2) - corner(0), corner(1) - corner(0)).z / 2;
            // With no triangle turned over, a negative area can't hide an overlap in the sum. The
            // hook covers 3 x 1 + 1 x 2 = 5.
            EXPECT_GT(clockwise, 0);
            area += clockwise;
        }
        EXPECT_EQ(area, 5);
    }
    EXPECT_TRUE(Triangulate({}).empty());
}

TEST(Matrices, ProductsDeterminantsAndStatistics) {
    // Multiply and Variance print their working, so capturing has to start before them.
    testing::internal::CaptureStdout();
    EXPECT_EQ(Multiply({{1, 2}}, {{3, 4}, {5, 6}}), (FloatMatrix{{13, 16}}));
    // Divides by the count, not by one less: the mean is 2 and (1 + 1) / 2 = 1.
    EXPECT_EQ(Variance(std::array{1.f, 3.f}), 1);
    EXPECT_THAT(testing::internal::GetCapturedStdout(), testing::HasSubstr("(1 * 3) + (2 * 5) _______ (1 * 4) + (2 * 6)\n平均数:2\n"));

    EXPECT_NEAR(Determinant({{1, 2}, {3, 4}}), -2, 1e-3);
    // The leading 0 rules out plain elimination without exchanging rows.
    EXPECT_NEAR(Determinant({{0, 1, 2}, {1, 0, 3}, {4, -3, 8}}), -2, 1e-3);
    EXPECT_NEAR(Determinant({{2, 1, 0, 0}, {1, 2, 1, 0}, {0, 1, 2, 1}, {0, 0, 1, 2}}), 5, 1e-3);
    EXPECT_NEAR(Covariance(std::array{Vec2(0, 4), Vec2(2, 0)}), -2, 1e-3);
    EXPECT_NEAR(Covariance(std::array{0.f, 2.f}, std::array{4.f, 0.f}, 0, 1), -1, 1e-3);
    EXPECT_TRUE(std::isnan(Average({})));
}

TEST(Colours, HexDigitsAndTheMostFrequentColour) {
    Engine engine;
    // White sets all 32 bits, which is -1 as a signed int.
    EXPECT_EQ(ColorToInt(Colour::white), -1);
    EXPECT_EQ(IntToColor(ColorToInt(Colour::Hex(0xffb02e))), Colour::Hex(0xffb02e));
    // 300 is 12C in hex, of which the last two digits are kept. Binary digits are grouped in
    // eights from the right.
    EXPECT_EQ(DecimalToHex8(300) + DecimalToHex32(-2) + IntToBinary(5, 10), "2CFFFFFFFE00 00000101");
    EXPECT_EQ(HexToDecimal('g') + HexToDecimal('a'), 25);

    const Colour grey{0.5f, 0.5f, 0.5f}, red{1, 0, 0}, blue{0, 0, 1};
    // Grey occurs three times but is left out of the count, so red wins with two. With nothing but
    // grey there is no answer, and the call throws.
    EXPECT_EQ(GetCollectHeavy(std::array{grey, grey, grey, blue, red, red}, 0.1f), red);
    const LogTrace log;
    EXPECT_THROW(GetCollectHeavy(std::array{grey}, 0.1f), std::runtime_error);
}

TEST(Draws, ChancesUseTheSharedGeneratorAndSeededDrawsDoNot) {
    Engine engine;
    The<Random>().Seed(3);
    // Runs in step with the shared generator, which has the same seed. The first two checks in the
    // loop must not draw from the shared one, or the later comparisons would drift apart.
    Random same(3);
    for (int i = 0; i < 600; ++i) {
        EXPECT_EQ(RandomRange(0, 1000, 5), RandomRange(0, 1000, 5));
        EXPECT_TRUE(Roll(5, 10, 3));
        EXPECT_EQ(Roll(30, 0, 100), same.Range(0, 100) < 30);
        // The fraction is the chance of going up: 35 of 100 draws turn 2.35 into 3. For -0.5 the
        // choice is between 0 and -1.
        EXPECT_EQ(RandomChanceToInt(2.35f), same.Range(0, 100) < 35 ? 3 : 2);
        EXPECT_EQ(RandomChanceToInt(-0.5f), same.Range(0, 100) < 50 ? 0 : -1);
    }
    EXPECT_FALSE(Roll(5, 5, 5));
    // Asking for more than the list holds gives each item once.
    EXPECT_THAT(GetRandomValuesFromList<int>({1, 2, 3}, 9), testing::UnorderedElementsAre(1, 2, 3));
    const Vec3 edge = glm::abs(RangeEdge(Vec3(-1), Vec3(1)));
    EXPECT_EQ(std::max(edge.x, edge.y), 1);
}

TEST(Curves, AreMirroredAboutAPoint) {
    Curve rise{{0, 0, 1, 1}, {1, 1, 1, 1}};
    // Copied first, because SymmetryLeft changes its curve in place.
    Curve cut = rise;
    SymmetryLeft(rise, 1);
    // The key at 0 is mirrored to 2 x 1 - 0 = 2 with its slopes negated, and the key at 1 gets a
    // falling slope on its right side.
    EXPECT_EQ(rise, (Curve{{0, 0, 1, 1}, {1, 1, 1, -1}, {2, 0, -1, -1}}));
    SymmetryRight(cut, 0.5f);
    // No key stood at 0.5, so one is added with the curve's value there. The key at 0 gives way to
    // the mirror image of the one at 1.
    EXPECT_EQ(cut, (Curve{{0, 1, -1, -1}, {0.5f, 0.5f}, {1, 1, 1, 1}}));
}

}  // namespace
}  // namespace tallivar
