#include "tests/engine/physics/Quay.h"

namespace tallivar {
namespace {

struct Bodies : Quay, testing::Test {
    void Walk(Body& body, Vec3 velocity, int steps) {
        for (int i = 0; i < steps; ++i) {
            body.SetVelocity({velocity.x, body.Velocity().y, velocity.z});
            engine.Step();
        }
    }
};

TEST_F(Bodies, AWalkerIsStoppedByWallsAndOthersUnlessHeDodges) {
    Floor();
    Thing("wall", "Scenery", {6, 1, 0}, {.size = {1, 2, 10}});
    Body &hero = Character("hero", "Hero", {}), &enemy = Character("enemy", "Enemy", {3, 0, 0});
    enemy.SetKinematic(true);
    const Quat left = FromAngles({0, 180, 0});
    hero.GetObject().SetLocalRotation(left);

    Walk(hero, {6, 0, 0}, 60);
    EXPECT_LT(glm::distance(hero.GetObject().Position(), {2, 0, 0}), 0.06f);
    hero.GetObject().SetLayer(9);
    Walk(hero, {6, 0, 0}, 60);
    EXPECT_LT(glm::distance(hero.GetObject().Position(), {5, 0, 0}), 0.06f);
    EXPECT_EQ(hero.GetObject().LocalRotation(), left);

    hero.GetObject().SetPosition({-9, 0, 0});
    Walk(hero, {-6, 0, 0}, 90);
    EXPECT_LT(hero.GetObject().Position().y, -1) << "the floor ends at its edge";
}

TEST_F(Bodies, APickupComesToRestSleepsAndFallsWhenItsFloorGoes) {
    Collider& floor = Floor();
    Body& coin = Thing("coin", "Pickup", {0, 1, 0}, {.size = Vec3(0.4f)}).GetObject().Add<Body>();
    coin.SetVelocity({3, 0, 0});
    engine.Run(5);
    EXPECT_TRUE(coin.IsSleeping());
    EXPECT_NEAR(coin.GetObject().Position().y, 0.2f, 0.03f);

    floor.SetEnabled(false);
    engine.Run(0.5);
    EXPECT_LT(coin.Velocity().y, -4);
    coin.GetObject().SetActive(false);
    coin.GetObject().SetActive(true);
    EXPECT_EQ(coin.Velocity(), Vec3(0));
}

TEST_F(Bodies, LocksGravityAndGoalsHoldWithAndWithoutSolids) {
    for (const bool solid : {true, false}) {
        Body& body = Character("shot", "Hero", {});
        body.Get<Collider>()->SetVolume(!solid);
        body.SetOwnGravity(Vec3(0, 0, 2));
        body.SetLocks(AxisLocks::Rotation | AxisLocks::Y);
        body.SetVelocity({1, 5, 0});
        engine.Run(1);
        EXPECT_LT(glm::distance(body.GetObject().Position(), {1, 0, 1}), 0.03f) << solid;
        EXPECT_LT(glm::distance(body.Velocity(), {1, 0, 2}), 0.001f) << solid;

        body.SetKinematic(true);
        body.MoveTo({7, 0, 0});
        EXPECT_LT(body.GetObject().Position().x, 2);
        engine.Run(0.1);
        EXPECT_EQ(body.GetObject().Position(), Vec3(7, 0, 0)) << solid;
        DestroyNow(body.GetObject());
    }
}

TEST_F(Bodies, EachPartOfABodyMeetsByItsOwnLayer) {
    Floor();
    Body& hero = Character("hero", "Hero", {});
    Thing("ghostly", "Raid", {2, 1, 0}, {}, &hero.GetObject());
    Thing("wall", "Scenery", {4, 1, 0}, {.size = {1, 2, 10}});
    Walk(hero, {6, 0, 0}, 60);
    EXPECT_NEAR(hero.GetObject().Position().x, 3, 0.06f);
}

}  // namespace
}  // namespace tallivar
