/*
 * Lends scene objects from several kinds of pool and checks which object comes back, what is
 * counted and what survives a clearing. Objects move between an active set and a reserve, and may
 * be destroyed behind the pool's back at any point. Identity is compared through Ref handles,
 * which turn false once their object is gone. Where destruction or collection is deferred, a test
 * plays one engine step before looking.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "game/Framework/pools/GameObjectPool.h"
#include "game/Framework/pools/PoolsManager.h"
#include "game/Framework/pools/SceneObjectPool.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

class PoolsTest : public testing::Test {
protected:
    Engine engine;
    SceneObject& original = SceneObject::Make("Row");
    SceneObject& list = SceneObject::Make("List");
};

// The rows return as b, a, c and b then dies, so the next two loans are a and c. The third finds
// the reserve empty and makes a new row, which gives a total of 3 without b. A row already
// returned, or one the pool never lent, is refused.
TEST_F(PoolsTest, WhatCameBackFirstGoesOutFirstUnlessItHasDied) {
    SceneObjectPool<> pool(&original, &list);
    const Ref a = pool.Spawn(), b = pool.Spawn(), c = pool.Spawn();
    for (const Ref<SceneObject>& row : {b, a, c}) EXPECT_TRUE(pool.Despawn(row));
    EXPECT_FALSE(pool.Despawn(a));
    EXPECT_FALSE(pool.Despawn(original));
    DestroyNow(b);

    EXPECT_EQ(pool.Spawn(), a);
    EXPECT_EQ(pool.Spawn(), c);
    EXPECT_EQ(pool.Spawn()->Parent(), &list);
    EXPECT_EQ(pool.TotalCount(), 3);
}

TEST_F(PoolsTest, WhatWasDestroyedElsewhereIsNotListed) {
    SceneObjectPool<> pool(&original, &list);
    const Ref a = pool.Spawn(), b = pool.Spawn();
    DestroyNow(a);
    EXPECT_THAT(pool.ActiveObjects(), testing::ElementsAre(b));
}

// Asking again for a key in use returns the same object and raises no second spawn event. On
// return the key is dropped after the listeners have run, so they can still look it up.
TEST_F(PoolsTest, AKeyHoldsItsObjectUntilTheListenersHaveSeenIt) {
    SceneObjectPool<> pool(&original, &list);
    int spawns = 0;
    bool keyedWhenTold = false;
    pool.OnObjectSpawn.Add(&list, [&] { ++spawns; });
    pool.OnObjectDeSpawn.Add(&list, [&] { keyedWhenTold = pool.ContainsKey("x"); });

    const Ref keyed = pool.Spawn("x");
    EXPECT_EQ(pool.Spawn("x"), keyed);
    EXPECT_EQ(spawns, 1);
    EXPECT_TRUE(pool.Despawn("x"));
    EXPECT_TRUE(keyedWhenTold);
    EXPECT_FALSE(pool.Despawn("x"));
}

// Six rows return and one goes out again, which leaves five in reserve. A limit of 0 is refused,
// and repeating the limit of 2 finds nothing more to release. The youngest row survives, so the
// older ones go first, and clearing the pools spares the row on loan.
TEST_F(PoolsTest, ReleasingTakesOnlyFromTheReserve) {
    SceneObjectPool<> pool(&original, &list);
    PoolsManager::AddPool(pool);
    // The temporary owner deletes this pool at the end of the statement, so the final count of 1
    // shows that a dead pool is no longer listed.
    PoolsManager::AddPool(std::make_unique<ClassPool<int>>().get());
    for (int row = 0; row < 6; ++row) pool.Spawn();
    const Ref youngest = pool.ActiveObjects().back();
    pool.DespawnAllActiveObjects();
    pool.Spawn();

    EXPECT_FALSE(pool.ReleaseWithLimitCount(0));
    EXPECT_TRUE(pool.ReleaseWithLimitCount(2));
    EXPECT_FALSE(pool.ReleaseWithLimitCount(2));
    EXPECT_TRUE(pool.ContainsInactive(youngest));
    PoolsManager::ClearPools();
    engine.Step();
    EXPECT_EQ(list.ChildCount(), 1);
    EXPECT_EQ(PoolsManager::PoolCount(), 1);
}

TEST_F(PoolsTest, APoolWithoutAnOriginalSaysSoAndLendsNothing) {
    LogTrace log;
    SceneObjectPool<> pool(nullptr);
    EXPECT_FALSE(pool.Spawn());
    EXPECT_THAT(log.errors, testing::ElementsAre("prefab不能为空"));
}

TEST_F(PoolsTest, AnObjectThatIsSwitchedOffReturnsByItself) {
    SelfReturningPool pool(&original, &list);
    const Ref a = pool.Spawn(), b = pool.Spawn();
    a->SetActive(false);
    // Returning b also switches it off, which must not send it back a second time: the reserve
    // counts 2, not 3.
    pool.Despawn(b);
    EXPECT_EQ(pool.ActiveCount(), 0);
    EXPECT_EQ(pool.DeactiveCount(), 2);
    EXPECT_FALSE(b->IsActiveSelf());
    EXPECT_TRUE(pool.Spawn()->IsActive());
}

TEST_F(PoolsTest, TheKeyedPoolKeepsWhatIsCollectedAndForgetsWhatDied) {
    GameObjectPool& pool = *GameObjectPool::instance();
    const Ref first = pool.CreateGameObject("Sector", original), second = pool.CreateGameObject("Sector", original);
    EXPECT_NE(first, second);
    DestroyNow(first);
    pool.CollectGameObject(list);
    // Even with a delay of 0 the collection waits for the next step, so the pool still counts as
    // in use on the line below.
    pool.CollectGameObject("Sector", 0);
    EXPECT_FALSE(pool.IsAllNotUse());
    engine.Step();
    EXPECT_TRUE(pool.IsAllNotUse());
    EXPECT_TRUE(Scenes::IsKept(*second));
    EXPECT_TRUE(list.IsActive());

    EXPECT_EQ(&pool.CreateGameObject("Sector", original, {1, 2, 3}, {}, &list), second.Get());
    EXPECT_EQ(second->Position(), Vec3(1, 2, 3));
    pool.ClearAll();
    engine.Step();
    EXPECT_FALSE(second);
}

}  // namespace
}  // namespace tallivar
