/*
 * Checks how bodies walk, press, fall, sleep and wake, by setting velocities and stepping a whole
 * engine. The scene comes from Quay, whose Floor, Thing and Character build what a test needs.
 * Most expected places follow from sizes: a character's radius is 0.5, so two of them touch at a
 * distance of 1. Velocities are set again before each step wherever somebody keeps walking,
 * because contacts change them. Tests that loop over cases destroy their bodies at the end of a
 * round, so that the next round starts in an empty place.
 */
#include "engine/core/Random.h"
#include "tests/engine/physics/Quay.h"

namespace tallivar {
namespace {

struct Bodies : Quay, testing::Test {
    void Walk(Body& body, Vec3 velocity, int steps) {
        for (int i = 0; i < steps; ++i) {
            // The vertical speed is kept, so a walker still falls; setting it to 0 here would hold
            // him up at the floor's edge.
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
    // The enemy stands at 3, so he stops one diameter before it.
    EXPECT_LT(glm::distance(hero.GetObject().Position(), {2, 0, 0}), 0.06f);
    hero.GetObject().SetLayer(9);
    Walk(hero, {6, 0, 0}, 60);
    // On layer 9 he passes the enemy but not the wall, whose face is at 5.5; his radius leaves him
    // at 5.
    EXPECT_LT(glm::distance(hero.GetObject().Position(), {5, 0, 0}), 0.06f);
    // He was turned half round before walking, and the contacts must not turn him.
    EXPECT_EQ(hero.GetObject().LocalRotation(), left);

    hero.GetObject().SetPosition({-9, 0, 0});
    Walk(hero, {-6, 0, 0}, 90);
    EXPECT_LT(hero.GetObject().Position().y, -1) << "the floor ends at its edge";
}

TEST_F(Bodies, AWalkerSlidesAlongASlantedWallAndRoundItsEnd) {
    Floor();
    // One is older than the wall and one younger: the library hands a pair over in either order.
    Body& older = Character("older", "Hero", {-3, 0, -1});
    SceneObject& wall = Thing("wall", "Scenery", {0, 1, 0}, {.size = {1, 2, 8}}).GetObject();
    wall.SetAngles({0, 45, 0});
    Body& younger = Character("younger", "Hero", {3, 0, 1});

    // The second walker is a mirror image of the first; multiplying by way lets both share the
    // checks.
    for (const auto& [body, way] : {std::pair(&older, 1.f), std::pair(&younger, -1.f)}) {
        const SceneObject& walker = body->GetObject();
        Walk(*body, {4 * way, 0, 0}, 40);
        // In the wall's own axes he is half its thickness plus his radius away, 0.5 + 0.5.
        EXPECT_NEAR(wall.ToLocal(walker.Position()).x, -way, 0.06f) << walker.Name() << " leans on it";
        // Both start at -1 on this scale, so he has slid at least 0.5 along the wall.
        EXPECT_GT(walker.Position().z * way, -0.5f) << walker.Name() << " slides";
        Walk(*body, {4 * way, 0, 0}, 140);
        EXPECT_GT(walker.Position().x * way, 4) << walker.Name() << " gets past";
        EXPECT_NEAR(walker.Position().y, 0, 0.01f);
        body->SetVelocity({});
    }
}

TEST_F(Bodies, AWalkerWhoIsPutIntoAWallComesOutOnTheNearerSide) {
    Floor();
    Thing("wall", "Scenery", {0, 1, 0}, {.size = {1, 6, 8}});
    Body& hero = Character("hero", "Hero", {1, 0, 0});
    // Brings him into contact with the wall before he is put inside it.
    Walk(hero, {-1, 0, 0}, 10);
    hero.GetObject().SetPosition({0.3f, 0, 0});
    Walk(hero, {}, 60);
    // From 0.3 the nearer face is the one at 0.5, so he comes out at 1, not at -1.
    EXPECT_LT(glm::distance(hero.GetObject().Position(), {1, 0, 0}), 0.06f);
}

// Four in a row press to the left, against one who stands there.
TEST_F(Bodies, WhoStandsInACrowdIsntPushedAsideUntilAHeroPressesIntoIt) {
    std::vector<Body*> row;
    for (int i = 0; i < 5; ++i) {
        row.push_back(&Character("creature", "Enemy", {1.05f * static_cast<float>(i), 0, 0}));
        // Without gravity no floor is needed.
        row.back()->SetUsesGravity(false);
        row.back()->SetOnFoot(true);
    }
    const SceneObject& standing = row[0]->GetObject();
    const auto press = [&] {
        for (int step = 0; step < 60; ++step) {
            for (Body* body : row) body->SetVelocity(body == row[0] ? Vec3() : Vec3(-2, 0, 0));
            engine.Step();
        }
    };
    press();
    // Compared exactly: four who press don't move it even a little.
    EXPECT_EQ(standing.Position(), Vec3());
    EXPECT_NEAR(row[1]->GetObject().Position().x, 1, 0.06f);

    // The hero overlaps the standing one by 0.01 and isn't set on foot. With that contact the same
    // press moves it by more than 0.5.
    Character("hero", "Hero", {0, 0, -0.99f}).SetUsesGravity(false);
    press();
    EXPECT_LT(standing.Position().x, -0.5f);
}

TEST_F(Bodies, OnlyAGiantIsntStoppedByWhoStands) {
    for (const auto& [mass, isStopped] : {std::pair(8.f, true), std::pair(11.f, false)}) {
        Body &heavy = Character("heavy", "Enemy", {}), &light = Character("light", "Enemy", {1.05f, 0, 0});
        for (Body* body : {&heavy, &light}) {
            body->SetUsesGravity(false);
            body->SetOnFoot(true);
        }
        heavy.SetMass(mass);
        for (int step = 0; step < 60; ++step) {
            heavy.SetVelocity({2, 0, 0});
            light.SetVelocity({});
            engine.Step();
        }
        // The light one starts at 1.05, so staying below 1.1 means that it was hardly moved. A
        // mass of 8 is stopped by it and 11 is not.
        EXPECT_EQ(light.GetObject().Position().x < 1.1f, isStopped) << mass;
        DestroyNow(heavy.GetObject());
        DestroyNow(light.GetObject());
    }
}

TEST_F(Bodies, NobodyIsFlungOutOfACrowdThatWalksAndStandsByTurns) {
    for (const int seed : {96, 127}) {
        constexpr int side = 6;
        Random dice(seed);
        std::vector<std::pair<Body*, Vec3>> crowd;
        for (int i = 0; i < side * (side - 1); ++i) {
            // Thirty bodies in rows of six; the whole-number division gives the row. The gaps
            // between them are just 0.02.
            Body& body = Character("creature", "Enemy", Vec3(i % side, 0, i / side) * 1.02f);
            body.SetUsesGravity(false);
            body.SetOnFoot(true);
            // One giant of 90 stands among bodies of 9 and 1, so very unequal masses press on each
            // other.
            body.SetMass(i == 14 ? 90.f : i % 4 == 1 ? 9.f : 1.f);
            crowd.emplace_back(&body, Vec3());
        }
        for (int step = 0; step < 400; ++step) {
            std::vector<Vec3> before;
            for (auto& [body, velocity] : crowd) {
                const Vec3 place = before.emplace_back(body->GetObject().Position());
                // The goals lie near the middle of the crowd, which keeps it pressing inwards.
                const Vec3 goal(dice.Range(1.5f, 3.5f), 0, dice.Range(1.5f, 3.5f));
                // Now and then a body changes its mind and either stands still or walks at speed
                // 2; otherwise it keeps its last velocity.
                if (dice.Range(0, 20) == 0) velocity = dice.Range(0, 2) == 0 ? Vec3() : Normalised(goal - place) * 2.f;
                body->SetVelocity(velocity);
            }
            engine.Step();
            // Speed 2 covers about 0.033 in a step, so 0.15 leaves room for being pushed but not
            // for being flung.
            for (size_t i = 0; i < crowd.size(); ++i) EXPECT_LT(glm::distance(crowd[i].first->GetObject().Position(), before[i]), 0.15f);
        }
        for (const auto& each : crowd) DestroyNow(each.first->GetObject());
    }
}

TEST_F(Bodies, AGiantThatLandsOnACreaturePushesItOutWithoutALeap) {
    Body &giant = Character("giant", "Enemy", {}), &creature = Character("creature", "Enemy", {0.2f, 0, 0});
    for (Body* body : {&giant, &creature}) {
        body->SetUsesGravity(false);
        body->SetOnFoot(true);
    }
    giant.SetMass(100);
    for (int step = 0; step < 60; ++step) {
        const float before = creature.GetObject().Position().x;
        creature.SetVelocity({});
        // Barely moving, but not zero, so that the giant counts as walking and not as one who
        // stands.
        giant.SetVelocity({0.01f, 0, 0});
        engine.Step();
        // It has to travel 0.8 to get free, and this limit spreads that over several steps.
        EXPECT_LT(creature.GetObject().Position().x - before, 0.1f);
    }
    EXPECT_NEAR(creature.GetObject().Position().x, 1, 0.12f);
    EXPECT_NEAR(giant.GetObject().Position().x, 0, 0.12f);
}

// As after a wound, which slows everybody down for a moment and makes them heavier.
TEST_F(Bodies, NobodyIsThrownWhenAPressingCrowdBecomesLightAgain) {
    Thing("wall", "Scenery", {-1, 1, 0}, {.size = {1, 2, 10}});
    std::vector<Body*> row;
    for (int i = 0; i < 5; ++i) {
        row.push_back(&Character("creature", "Enemy", {static_cast<float>(i), 0, 0}));
        row.back()->SetUsesGravity(false);
    }
    const auto press = [&](float timeScale, int steps) {
        // At a time scale of 0.1 the mass is 100 and the speed 0.2, which keeps the energy: 100 *
        // 0.04 is as much as 1 * 4.
        for (Body* body : row) body->SetMass(1 / timeScale / timeScale);
        for (int step = 0; step < steps; ++step) {
            for (Body* body : row) body->SetVelocity({-2 * timeScale, 0, 0});
            engine.Step();
        }
    };
    press(1, 60);
    press(0.1f, 20);
    // One step is enough, since a push left over from the heavy bodies would throw the light ones
    // at once.
    press(1, 1);
    for (Body* body : row) EXPECT_LT(glm::length(body->Velocity()), 2.5f);
}

TEST_F(Bodies, APickupComesToRestAndFallsWhenItsFloorIsRemoved) {
    Collider& floor = Floor();
    Body& coin = Thing("coin", "Pickup", {0, 1, 0}, {.size = Vec3(0.4f)}).GetObject().Add<Body>();
    coin.SetVelocity({3, 0, 0});
    engine.Run(5);
    EXPECT_TRUE(coin.IsSleeping());
    // Half of its size of 0.4 is the height at which it lies.
    EXPECT_NEAR(coin.GetObject().Position().y, 0.2f, 0.03f);

    floor.SetEnabled(false);
    engine.Run(0.5);
    // Half a second of falling gives about -4.9, which it reaches only if the missing floor wakes
    // it.
    EXPECT_LT(coin.Velocity().y, -4);
    coin.GetObject().SetActive(false);
    coin.GetObject().SetActive(true);
    // Switching the object off and on again forgets the speed of the fall.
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
        // Its own gravity of 2 carries it 2 / 2 * 1 = 1 along z in a second, while the locked Y
        // ignores the speed of 5.
        EXPECT_LT(glm::distance(body.GetObject().Position(), {1, 0, 1}), 0.03f) << solid;
        EXPECT_LT(glm::distance(body.Velocity(), {1, 0, 2}), 0.001f) << solid;

        body.SetKinematic(true);
        body.MoveTo({7, 0, 0});
        // MoveTo only sets a goal; the body gets there when the engine steps.
        EXPECT_LT(body.GetObject().Position().x, 2);
        engine.Run(0.1);
        EXPECT_EQ(body.GetObject().Position(), Vec3(7, 0, 0)) << solid;
        DestroyNow(body.GetObject());
    }
}

TEST_F(Bodies, KeepTheirMotionWhenTheirPartsChange) {
    const std::pair<const char*, void (*)(Collider&)> changes[] = {
        {"layer", [](Collider& collider) { collider.GetObject().SetLayer(9); }},
        {"radius", [](Collider& collider) { collider.SetRadius(0.3f); }},
        {"scale", [](Collider& collider) { collider.GetObject().SetLocalScale(Vec3(2)); }},
        {"another part",
         [](Collider& collider) {
             Thing("hat", "Hero", {0, 2, 0}, {}, &collider.GetObject());
         }},
    };
    for (const auto& [what, change] : changes) {
        Body& body = Character("thrown", "Hero", {});
        body.SetUsesGravity(false);
        body.SetVelocity({6, 0, 0});
        engine.Run(0.5);
        change(*body.Get<Collider>());
        engine.Run(0.5);
        // Half the way is covered before the change and half after it, so a lost velocity would
        // leave the body near 3.
        EXPECT_NEAR(body.GetObject().Position().x, 6, 0.01f) << what;
        DestroyNow(body.GetObject());
    }
}

TEST_F(Bodies, ASleepingBodyFallsWhenItsLayerNoLongerCollidesWithTheFloor) {
    Floor();
    Body& coin = Thing("coin", "Pickup", {0, 0.2f, 0}, {.size = Vec3(0.4f)}).GetObject().Add<Body>();
    engine.Run(3);
    ASSERT_TRUE(coin.IsSleeping());
    // The layer must exist, as value() throws on an unknown name.
    coin.GetObject().SetLayer(LayerNamed("Swallowed").value());
    engine.Run(0.5);
    EXPECT_LT(coin.Velocity().y, -4);
}

TEST_F(Bodies, AKinematicBodyPushesSleepingBodies) {
    Floor();
    Body &pusher = Character("pusher", "Enemy", {}), &sleeper = Character("sleeper", "Hero", {1.5f, 0, 0});
    pusher.SetKinematic(true);
    engine.Run(3);
    ASSERT_TRUE(sleeper.IsSleeping());
    for (int step = 1; step <= 60; ++step) {
        // Small goals, 1/30 apart, make the pusher sweep along instead of jumping past the
        // sleeper.
        pusher.MoveTo({step / 30.f, 0, 0});
        engine.Step();
    }
    // The pusher ends at 2, so a sleeper who was woken and pushed is one diameter ahead, at about
    // 3.
    EXPECT_GT(sleeper.GetObject().Position().x, 2.9f);
}

TEST_F(Bodies, EachPartOfABodyCollidesByItsOwnLayer) {
    Floor();
    Body& hero = Character("hero", "Hero", {});
    Thing("ghostly", "Raid", {2, 1, 0}, {}, &hero.GetObject());
    Thing("wall", "Scenery", {4, 1, 0}, {.size = {1, 2, 10}});
    Walk(hero, {6, 0, 0}, 60);
    // The wall's face is at 3.5 and the hero's radius 0.5. The part in front is at 5 by then, so
    // the wall didn't stop it.
    EXPECT_NEAR(hero.GetObject().Position().x, 3, 0.06f);
}

}  // namespace
}  // namespace tallivar
