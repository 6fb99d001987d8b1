/*
 * Checks how each kind of projectile moves, picks its targets and ends. The fixture creates a
 * projectile for one hero at the origin, and the tests set its fields, run the engine for a fixed
 * time and compare positions or health lost. Enemies stand in a row along the x axis, and their
 * losses are read as one string in the order they were placed. A Loan is used where a projectile
 * is expected to end by itself, because it then tests as false.
 */
#include "engine/core/fields/ClassType.h"
#include "engine/physics/Body.h"
#include "game/assets/Loan.h"
#include "game/battle/character/motion/CharacterMotor.h"
#include "game/battle/hit/projectiles/kinds/BounceProjectile.h"
#include "game/battle/hit/projectiles/kinds/FollowTransProjectile.h"
#include "game/battle/hit/projectiles/kinds/IntervalDamageRandomTargetProjectile.h"
#include "game/battle/hit/projectiles/kinds/LaserProjectile.h"
#include "game/battle/hit/projectiles/kinds/SustainedEffectProjectile.h"
#include "game/battle/hit/projectiles/kinds/SwingFlyProjectile.h"
#include "tests/game/battle/hit/HitArena.h"
#include "tests/support/Near.h"

namespace tallivar {

namespace {

class ProjectileKindsTest : public HitArena {
protected:
    template <class Kind>
    Kind& Make(std::string_view id) {
        // The cast to a reference throws if the created projectile is of another kind, so a wrong
        // id fails at once.
        auto& projectile = dynamic_cast<Kind&>(Create(id, hero));
        projectile.GetObject().SetPosition({});
        return projectile;
    }

    // The move component is added by its class name before the data is handed out, because the
    // manager passes the data to the components it already has.
    ProjectileBase& Moving(std::string_view move, const ProjectileComponent_MoveData& data) {
        ProjectileBase& ball = Make<ProjectileBase>("ball");
        ball.ComponentManager().AddComponent(*ClassType::Find(move));
        ball.ComponentManager().InitMoveComponent(data);
        return ball;
    }

    void Line(std::initializer_list<float> places) {
        for (const float x : places) foes.push_back(&Foe({x, 0, 0}));
    }

    // Returns the health that each enemy has lost since the last call, and restores it.
    std::string Losses() {
        std::string losses;
        for (Character* foe : foes) {
            losses += Format(losses.empty() ? "{0}" : " {0}", Lost(*foe));
            foe->status->SetHP(100);
        }
        return losses;
    }

    Character& hero = Hero();
    std::vector<Character*> foes;
};

// Positions are taken after 0.5 seconds. The line normalizes its direction, so speed 4 covers 2
// units and z goes from 3 to 1. The first arc needs 6 / 6 = 1 second and is at its peak halfway.
// The second is a quarter through its 2 seconds, so it has gone 2 of 8 units at height 4 * 4 *
// 0.25 * 0.75 = 3, and the 90 degree offset turns its path from x to z.
TEST_F(ProjectileKindsTest, EachMoveReachesItsExpectedPosition) {
    SceneObject& post = SceneObject::Make("Post");
    post.SetPosition({1, 0, 1});
    // Orbits are measured from the post at (1, 0, 1). In the first, 180 * 0.5 + 30 + 2 * 30 makes
    // 180 degrees, so radius 2 gives x = -1. With the linear curve, a quarter of the lifetime
    // gives a quarter of radius 4, so x = 2. In the last case an offset of 3 along x turns by 90
    // degrees to -z, giving z = 1 - 3 = -2.
    const struct {
        const char* move;
        ProjectileComponent_MoveData data;
        Vec3 place;
    } cases[] = {
        {"Move_InitPos", {.Position = {1, 2, 3}, .Direction = {1, 0, 0}, .Speed = 5}, {1, 2, 3}},
        {"Move_LineMove", {.Position = {1, 2, 3}, .Direction = {0, 0, -2}, .Speed = 4}, {1, 2, 1}},
        {"Move_ParabolicMove", {.Speed = 6, .maxHeight = 3, .targetPoint = {6, 0, 0}}, {3, 3, 0}},
        {"Move_ParabolicMove", {.lifeTime = 2, .maxHeight = 4, .targetPoint = {8, 0, 0}, .paraAngleOffset = 90}, {0, 3, 2}},
        {"Move_FollowTrans", {.bindTransform = post}, {1, 0, 1}},
        {"Move_RotateTrans",
         {.bindTransform = post,
          .rotateRadiusValue = 2,
          .rotateAngleSpeed = 180,
          .startTimeElapsed = 30,
          .multiStartAngleDelta = 30,
          .index = 2},
         {-1, 0, 1}},
        {"Move_RotateTrans", {.lifeTime = 2, .bindTransform = post, .rotateRadiusValue = 4, .rotateCurve = Curve::Linear()}, {2, 0, 1}},
        {"Move_RotateTrans", {.Speed = 2, .bindTransform = post, .rotateRadiusValue = 1, .startTimeElapsed = 180}, {0, 0, 1}},
        {"Move_RotateByMoveDir", {.Direction = {1, 0, 0}, .bindTransform = post, .rotateAngleSpeed = 180, .startOffset = 3}, {1, 0, -2}},
    };
    for (const auto& [move, data, place] : cases) {
        ProjectileBase& ball = Moving(move, data);
        engine.Run(0.5);
        EXPECT_THAT(ball.GetObject().Position(), LiesAt(place)) << move;
        ball.Clear();
    }
}

TEST_F(ProjectileKindsTest, AnArcEndsOnArrivalAndAFollowerEndsWithItsObject) {
    Line({6});
    SceneObject& post = SceneObject::Make("Post");
    // The flight takes 6 / 12 = 0.5 seconds, so the shell lands on the enemy exactly at the end of
    // the first run.
    const Loan<ProjectileBase> shell = Moving("Move_ParabolicMove", {.Speed = 12, .maxHeight = 9, .targetPoint = {6, 0, 0}});
    const Loan<ProjectileBase> follower = Moving("Move_FollowTrans", {.bindTransform = post});
    const Loan<FollowTransProjectile> aura = Make<FollowTransProjectile>("aura");
    aura->followTarget = post;
    engine.Run(0.5);
    EXPECT_FALSE(shell);
    EXPECT_EQ(Losses(), "10");

    post.SetPosition({7.2f, 0, 0});
    // The follower is put at the post by hand, while the aura has to get there through its own
    // update.
    follower->GetObject().SetPosition(post.Position());
    engine.Step();
    EXPECT_EQ(Losses(), "10");
    // Deactivating the followed object is enough to end both projectiles; it need not be
    // destroyed.
    post.SetActive(false);
    engine.Step();
    EXPECT_FALSE(follower || aura);
}

TEST_F(ProjectileKindsTest, ARotateRecordAppliesOnlyWithoutADirectionOfMovement) {
    ProjectileBase& ball = Moving("ProjectileRotate", {});
    ball.ComponentManager().InitRotateComponent({.rotateVec = {0, 0, 1}, .flipVec = {-1, 0, 0}, .isNeedFlipX = true});
    EXPECT_THAT(ball.GetObject().Right(), LiesAt(Vec3(0, 0, 1)));
    EXPECT_EQ(ball.GetObject().LocalScale().x, -1);
    // From here on the direction of movement decides the rotation instead of the record. (-3, 4,
    // 0) has length 5, so the right axis becomes (-0.6, 0.8, 0).
    ball.SetMoveDir({-3, 4, 0});
    engine.Step();
    EXPECT_THAT(ball.GetObject().Right(), LiesAt(Vec3(-0.6f, 0.8f, 0)));
}

// The first target does not count as a jump, so 2 jumps hit three enemies. With 9 jumps the chain
// still stops at x = 10, because the next enemy is 6 away. When repeats are allowed, the nearest
// to x = 4 is x = 2 again, so 3 jumps go back and forth and hit both twice.
TEST_F(ProjectileKindsTest, AChainJumpsToTheNearestCharacterThatItHasNotHit) {
    Line({2, 4, 7, 10, 16});
    const struct {
        int jumps;
        bool repeatable, extra;
        const char* losses;
    } cases[] = {{2, false, false, "10 10 10 0 0"},
                 {9, false, false, "10 10 10 10 0"},
                 {3, true, false, "20 20 0 0 0"},
                 {1, false, true, "10 10 10 0 0"}};
    for (const auto& [jumps, repeatable, extra, losses] : cases) {
        const Loan<ChainProjectile> chain = Make<ChainProjectile>("chain");
        chain->maxBounceCount = jumps;
        chain->repeatable = repeatable;
        chain->extraBounce = extra;
        // The extra count is set in every case but matters only where extraBounce is true: 1 + 1
        // jumps then hit three enemies.
        chain->extraBounceCount = 1;
        chain->extraBounceChance = 100;
        chain->StartBounce(foes[0]);
        // The jump to the second enemy takes time, so nothing has reached it yet.
        EXPECT_EQ(Lost(*foes[1]), 0);
        engine.Run(0.5);
        EXPECT_EQ(Losses(), losses);
        EXPECT_FALSE(chain);
    }
}

TEST_F(ProjectileKindsTest, ACloudHitsRandomTargetsAndTheirNeighboursOnce) {
    Line({-3, 3.5f, 4.5f, 5.2f, 9});
    auto& cloud = Make<IntervalDamageRandomTargetProjectile>("cloud");
    cloud.interval = 0.5f;
    cloud.maxTargetCount = 3;
    cloud.damageRadius = 1.1f;
    engine.Run(0.4);
    EXPECT_EQ(Losses(), "0 0 0 0 0");
    engine.Run(0.1);
    EXPECT_EQ(Losses(), "10 10 10 10 0");
    cloud.maxTargetCount = 1;
    cloud.damageRadius = 0;
    engine.Run(0.5);
    // The single target is random, so only the sum over the three possible targets is certain.
    EXPECT_EQ(Lost(*foes[0]) + Lost(*foes[1]) + Lost(*foes[2]), 10);
}

TEST_F(ProjectileKindsTest, ABeamEndsAtTheFirstWallAndRotates) {
    Line({2, 4, 7, -3});
    Wall(5);
    auto& beam = Make<LaserProjectile>("beam");
    beam.bindStartTrans = Put("{}", {0, 1, 0});
    // The steep upward part of the direction must be ignored, or the beam would pass high above
    // the enemies at 2 and 4.
    beam.SetDirection({1, 5, 0});
    beam.OnUpdate(0);
    EXPECT_EQ(Losses(), "10 10 0 0");
    // Half a second at 360 degrees per second turns the beam to face -x, where only the last enemy
    // stands.
    beam.rotateAngleSpeed = 360;
    engine.Run(0.5);
    EXPECT_EQ(Losses(), "0 0 0 10");
}

TEST_F(ProjectileKindsTest, APoolHitsByItsIntervalForItsLifetime) {
    Line({1.5f, 3});
    auto& pool = Make<SustainedEffectProjectile>("puddle");
    pool.SetEffectRadius(2);
    pool.SetDamageValue(3);
    pool.SetDamageInterval(0.5f);
    pool.SetDieTime(3);
    // The run is one second longer than the lifetime, to show that the hits stop: 3 seconds at 0.5
    // make 6 hits of 3, or 18. The enemy at 3 is outside the radius of 2.
    engine.Run(4);
    EXPECT_EQ(Losses(), "18 0");
}

// The enemy at 2 is passed twice when the boomerang returns and once when it does not. The one at
// 6 lies beyond its reach. In both cases it has ended within the second.
TEST_F(ProjectileKindsTest, ABoomerangHitsOnItsWayOutAndBack) {
    Line({2, 6});
    for (const auto& [returns, losses] : {std::pair(true, "20 0"), std::pair(false, "10 0")}) {
        const Loan<SwingFlyProjectile> boomerang = Make<SwingFlyProjectile>("boomerang");
        boomerang->Returnable = boomerang->Catchable = returns;
        boomerang->ComponentManager().InitMoveComponent({.Position = {0, 1, 0}, .Direction = {1, 0, 0}, .Speed = 20, .returnAddSpeed = 50});
        engine.Run(1);
        EXPECT_EQ(Losses(), losses);
        EXPECT_FALSE(boomerang);
    }
}

TEST_F(ProjectileKindsTest, ABlackHolePullsEvenlyAndRestoresFriction) {
    Character& foe =
        Dummy(R"({ "include": "dummy", "own": ["Enemy"], "Body": {}, "CharacterMotor": { "isDefaultGround": true } })", {4, 0, 0});
    ProjectileBase& hole = Make<ProjectileBase>("drain");
    // The pull has a constant speed of 2 units per second, from 4 to 3 in this run. The next 3
    // seconds would allow 6 units, but the character must stop at the centre and not overshoot.
    engine.Run(0.5);
    EXPECT_NEAR(foe.Position().x, 3, 0.05f);
    EXPECT_TRUE(foe.motor->closeGroundSmooth);
    engine.Run(3);
    EXPECT_NEAR(foe.Position().x, 0, 0.05f);
    // A battle reset must give the motor its ground smoothing back too, not just the normal end of
    // the projectile.
    hole.ClearForBattleReset();
    EXPECT_FALSE(foe.motor->closeGroundSmooth);
}

}  // namespace

}  // namespace tallivar
