#include "game/common/geometry/Ground.h"

#include "engine/core/Engine.h"
#include "engine/core/Random.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/physics/MoveMap.h"
#include "tests/support/Near.h"

namespace tallivar {
namespace {

struct GroundTest : testing::Test {
    Engine engine;
};

TEST_F(GroundTest, RandomPositionsUseXYZInOrderAndHaveFixedHeights) {
    The<Random>().Seed(7);
    Random same(7);
    const float x = same.Range(-2.f, 2.f), z = same.Range(-2.f, 2.f);
    EXPECT_THAT(GetRandomPos({10, 5, 20}, 2), LiesAt(Vec3(10 + x, 0.1f, 20 + z)));
    EXPECT_THAT(GetRandomPos({10, 5, 20}, 2, true),
                LiesAt(Vec3{10 + same.Range(-2.f, 2.f), 5 + same.Range(-2.f, 2.f), 20 + same.Range(-2.f, 2.f)}));

    const Vec3 onCircle = GetRandomFixedDistancePos({1, 9, 1}, 3);
    EXPECT_EQ(onCircle.y, 0);
    EXPECT_NEAR(glm::distance(onCircle, Vec3(1, 0, 1)), 3, 1e-4);
    EXPECT_NEAR(glm::length(RemoveY(RandomDirection())), 1, 1e-5);
}

TEST_F(GroundTest, RotationsAndAnglesCountInOppositeDirections) {
    EXPECT_THAT(RotateAroundYAxis({1, 2, 0}, 90), LiesAt(Vec3(0, 2, -1)));
    const std::pair<Vec3, float> angles[] = {{{1, 5, 0}, 0},    {{0, 0, 1}, 90}, {{-1, 0, -0.f}, 180},
                                             {{0, 0, -1}, 270}, {{0, 3, 0}, 0},  {{1, 0, -1e-9f}, 0}};
    for (const auto& [direction, angle] : angles) EXPECT_NEAR(ClockwiseAngleFromRight(direction), angle, 1e-3);

    EXPECT_THAT(GenerateBulletSpread({1, 4, 0}, 3, 10),
                testing::ElementsAre(LiesAt(AngleToDirection(-10)), LiesAt(Vec3(1, 0, 0)), LiesAt(AngleToDirection(10))));
    EXPECT_THAT(GenerateBulletSpread({0, 0, 1}, 2, 10), testing::ElementsAre(LiesAt(AngleToDirection(85)), LiesAt(AngleToDirection(95))));
}

TEST_F(GroundTest, AClampedAimStaysOnItsSide) {
    struct Case {
        Vec3 aim;
        float facing, turn;
        Vec3 result;
    };
    const Case cases[] = {{{0, 0, 1}, 1, -30, AngleToDirection(30)},  {{0, 0, -1}, 1, 30, AngleToDirection(-30)},
                          {{0, 0, 1}, -1, 30, AngleToDirection(150)}, {AngleToDirection(20) * 3.f, 1, -20, AngleToDirection(20)},
                          {{-1, 0, 0}, 1, 30, AngleToDirection(-30)}, {{0, 1, 0}, 1, 0, {}}};
    for (const Case& c : cases) {
        float turn = 99;
        EXPECT_THAT(ClampDir(c.aim, 30, c.facing, turn), LiesAt(c.result));
        EXPECT_NEAR(turn, c.turn, 1e-2);
    }
}

TEST_F(GroundTest, ReadsExactlyThreeNumbers) {
    Vec3 read;
    EXPECT_TRUE(TryParse(" ( 1, -2.5 ,+3e2) ", read));
    EXPECT_EQ(read, Vec3(1, -2.5f, 300));
    for (const char* text : {"", "(", "1,2", "1,2,3,4", "1,x,3", "1,,3", "(1,2,3"}) {
        read = Vec3(1);
        EXPECT_FALSE(TryParse(text, read)) << text;
        EXPECT_EQ(read, Vec3(0)) << text;
    }
}

TEST_F(GroundTest, APlaceOffTheMapMovesToTheFirstCellTowardsTheCentre) {
    MoveMap& map = SceneObject::Make("Cells").Add<MoveMap>();
    map.rows = {".....", ".###.", ".###.", ".###.", "....."};
    Vec3 place;
    EXPECT_TRUE(TryClampToFilledTile(&map, {1.2f, 4, 1.3f}, place));
    EXPECT_THAT(place, LiesAt(Vec3(1.2f, 4, 1.3f)));
    EXPECT_FALSE(TryClampToFilledTile(&map, {9, 4, 2.2f}, place));
    EXPECT_THAT(place, LiesAt(Vec3(3.5f, 4, 2.5f)));
    EXPECT_FALSE(TryClampToFilledTile(&map, {9, 4, 0.2f}, place, Vec2Int(0, 0)));
    EXPECT_THAT(place, LiesAt(Vec3(9, 4, 0.2f)));
}

TEST_F(GroundTest, ASectorFindsTheHeroInAnyCrowd) {
    const auto stand = [](Vec3 place) -> Collider& {
        SceneObject& object = SceneObject::Make("Somebody");
        object.SetPosition(place);
        return object.Add<Collider>(Shape{}, true);
    };
    for (int i = 0; i < 200; ++i) stand({-1, 0, 0});
    stand({0, 1, 0});
    stand({1, 0, 1.1f});
    stand({9, 0, 0});
    stand({2, 0, 0}).GetObject().SetLayer(3);
    Collider& hero = stand({1, 0, 0.9f});

    EXPECT_THAT(*GetCollidersInSectorRecyclable({}, {1, 5, 0}, 90, 3, LayerMask::Of(0)), testing::ElementsAre(&hero));
    EXPECT_EQ(GetCollidersInSectorRecyclable({}, {0, 1, 0}, 10, 3, LayerMask::Of(0))->size(), 202);
}

}  // namespace
}  // namespace tallivar
