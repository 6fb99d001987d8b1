/*
 * Checks the life of pooled projectiles: creation, Init, hits, Clear and reuse. A cleared
 * projectile goes back to its pool and the same object is handed out again, so nothing from its
 * earlier use may remain. The tests therefore change or interrupt a projectile, clear it, fetch it
 * again and compare addresses, described fields and damage. They also cover copies, battle resets,
 * and projectiles that are part of a character's own object.
 */
#include "engine/animation/figures/Figure.h"
#include "engine/core/fields/Fields.h"
#include "engine/physics/Collider.h"
#include "game/assets/Loan.h"
#include "game/battle/hit/projectiles/IBattleResetCleanup.h"
#include "game/battle/hit/projectiles/moves/Move_Chase.h"
#include "game/presentation/clips/AnimationController.h"
#include "tests/game/battle/hit/HitArena.h"
#include "tests/support/Near.h"
#include "tests/support/Trace.h"

namespace tallivar {

namespace {

class ProjectileLifeTest : public HitArena {
protected:
    // Returns all described fields of a projectile's objects. A disabled Move_Chase from an earlier use is removed first.
    static std::string Described(ProjectileBase& projectile) {
        // The position is set to the origin so that two descriptions differ only by leftover
        // state, not by place.
        projectile.GetObject().SetPosition({});
        Move_Chase* chase = projectile.Get<Move_Chase>();
        if (chase && !chase->Enabled()) DestroyNow(chase);
        return WriteTree(projectile.GetObject()).DumpIndented();
    }

    Character& hero = Hero();
    Character& foe = Foe({4, 0, 0});
    Trace trace;
};

TEST_F(ProjectileLifeTest, AReusedProjectileIsLikeANewOne) {
    ProjectileBase& used = Shoot("bolt", hero);
    // The description is taken before any change and serves as the reference for both reused
    // objects.
    const std::string fresh = Described(used);

    FloatModifierAdd lasting{5};
    used.SetScale({-2, 2, 2});
    used.SetDieTime(9);
    used.SetDamageValue(33);
    used.SetDamageInterval(0.1f);
    used.SetCustomData("caught", 2);
    used.createByAffixesID = 7;
    used.projectileTags.clear();
    used.Get<Collider>()->SetRadius(3);
    used.battleTrigger->eliminateValidList = {EntityTag::Enemy};
    used.battleTrigger->reboundOwnerTotal = foe;
    used.damageComponent->MultiplyRate(1.5f);
    used.damageComponent->MultiplyRate(1.5f);
    // The damage value 33 is a rate of 3.3 for an attack of 10. Both equal multipliers must count,
    // 1.5 * 1.5 = 2.25, so that the reset below has two of them to remove.
    EXPECT_FLOAT_EQ(used.damageComponent->attackRate.FinalValue(), 3.3f * 2.25f);
    used.damageComponent->attackRate.AddModifier(lasting);
    used.damageComponent->pushDir = {9, 9, 9};
    used.damageComponent->AddTag(ProjectileTag::IgnoreDodge);
    used.damageComponent->onAttackOver.Add(&hero, [&] { trace("stale"); });
    used.onDamageOverCallBack.Add(&hero, [&] { trace("stale"); });
    used.ComponentManager().RemoveAllComponent([](const ProjectileComponent&) { return true; });
    used.ComponentManager().AddComponent(ClassOf<Move_Chase>())->InitWithMoveData({});
    // The copy is taken from the altered projectile, so it goes into the pool with changes of its
    // own.
    auto& copy = *ProjectileLoadManager::instance()->CopyObject(used.GetObject()).Get<ProjectileBase>();
    copy.Init(hero);
    used.Clear();
    copy.Clear();

    // The pool hands objects out in the order they were cleared, so used comes back before copy.
    for (ProjectileBase* expected : {&used, &copy}) {
        ProjectileBase& again = Shoot("bolt", hero);
        ASSERT_EQ(&again, expected);
        EXPECT_EQ(again.GetCustomData<int>("caught"), 0);
        EXPECT_FALSE(again.damageComponent->HasTag(ProjectileTag::IgnoreDodge));
        EXPECT_EQ(Described(again), fresh);
    }
    engine.Run(0.5);
    // Two bolts of 10 each hit the foe, so neither the 33 damage nor the multipliers survived. The
    // empty trace below shows that the old listeners are gone too.
    EXPECT_EQ(Lost(foe), 20);
    EXPECT_FALSE(used.IsActive() || copy.IsActive());
    EXPECT_EQ(trace.Take(), "");
}

TEST_F(ProjectileLifeTest, ACopyContinuesFromItsOwnPosition) {
    ProjectileBase& source = Shoot("bolt", hero);
    engine.Run(0.1);
    auto& copy = *ProjectileLoadManager::instance()->CopyObject(source.GetObject()).Get<ProjectileBase>();
    // The bolt covers 5 units in 0.5 seconds, so the end point (5, 0.8, 3) is only right if the
    // copy starts here and not where its source was.
    copy.GetObject().SetPosition({0, 0.8f, 3});
    copy.Init(hero);
    engine.Run(0.5);
    EXPECT_THAT(copy.GetObject().Position(), LiesAt(Vec3(5, 0.8f, 3)));
}

TEST_F(ProjectileLifeTest, AReusedProjectileRestoresItsAnimationSpeed) {
    ProjectileBase& mill = Create("windmill", hero);
    mill.Get<AnimationController>()->SetCurrentSpeed(3);
    mill.GetObject().InChildren<Figure>()->timeScale = 5;
    mill.Clear();
    ASSERT_EQ(&Create("windmill", hero), &mill);
    EXPECT_EQ(mill.Get<AnimationController>()->GetStateSpeed(), 1);
    // The figure returns to 2, the value it was created with, and not to a general default of 1.
    EXPECT_EQ(mill.GetObject().InChildren<Figure>()->timeScale, 2);
}

class RecordingCleanup final : public Component, public IBattleResetCleanup {
public:
    std::function<void()> onDispose;
    // An empty std::function throws when called, so onDispose has to be set before a reset.
    void DisposeForBattleReset() override { onDispose(); }
};

TEST_F(ProjectileLifeTest, ClearWorksOnceAndAResetOnlyCallsCleanups) {
    for (const bool isReset : {false, true}) {
        ProjectileBase& shot = Shoot("bolt", hero);
        // Cleanups must run while the projectile still has its owner; otherwise the trace shows
        // "too late".
        shot.GetObject().GetOrAdd<RecordingCleanup>().onDispose = [&] { trace(shot.ownerTotal ? "dispose" : "too late"); };
        shot.onClear.Add(&hero, [&] {
            trace("clear");
            // Clearing again from inside its own event must neither recurse nor repeat the events.
            shot.Clear();
        });
        shot.onDespawn.Add(&hero, [&] { trace("despawn"); });
        isReset ? shot.ClearForBattleReset() : shot.Clear();
        shot.Clear();
        // Init has no effect on a projectile that has already gone back to its pool.
        shot.Init(hero);
        EXPECT_FALSE(shot.IsInit()) << "it waits in its pool";
    }
    EXPECT_EQ(trace.Take(), "clear despawn dispose despawn");
}

// The hit must survive its projectile being restarted in the middle, whether before the damage,
// after it, or in the projectile's own callback. It is reported once, the enemy 1.1 units further
// on is spared, and the restarted shot stays at its new start for the rest of that step.
TEST_F(ProjectileLifeTest, AListenerCanRemoveOrRestartItDuringAHit) {
    Character& next = Foe({5.1f, 0, 0});
    Set(hero, Stat::through, 5);
    Set(hero, Stat::sputtering, 1);
    const ProjectileComponent_MoveData away{.Position = {0, 0.8f, 9}, .Direction = {0, 0, 1}, .Speed = 6};
    BeDamagedBattleComponent& body = *FirstHurtBody(foe);
    BattleObjectManager& hub = *hero.battleObjectManager;

    for (const bool isCleared : {true, false}) {
        for (int moment = 0; moment < 3; ++moment) {
            SCOPED_TRACE(Format("cleared {0}, moment {1}", isCleared, moment));
            ProjectileBase& shot = Shoot("bolt", hero, 400);
            const auto interfere = [&] {
                if (isCleared) {
                    shot.Clear();
                    // The pool returns the same object, so the running hit cannot detect the new
                    // use by comparing addresses.
                    ASSERT_EQ(&Create("bolt", hero), &shot);
                }
                shot.Init(hero);
                shot.ComponentManager().InitMoveComponent(away);
            };
            // The subscriptions are local to one pass of the loop, so a listener of one moment
            // does not interfere with the next.
            const Subscription listening = moment == 0   ? body.onHurting.Add(interfere)
                                           : moment == 1 ? body.onHurted.Add(interfere)
                                                         : shot.onDamageOverCallBack.Add(interfere);
            const Subscription counting = hub.onDamageHit.Add([&] { trace("hit"); });
            engine.Step();
            EXPECT_EQ(trace.Take(), "hit");
            EXPECT_EQ(Lost(next), 0);
            EXPECT_THAT(shot.GetObject().Position(), LiesAt(away.Position));
            shot.Clear();
        }
    }
}

TEST_F(ProjectileLifeTest, AProjectileOfACharactersTemplateExistsAsLongAsTheCharacter) {
    // The ring is placed under the hero's own object and not fetched from a pool. Its dieTime of
    // 0.1 must therefore not end it during the 1.5 seconds below.
    auto& ring = *Put(R"({ "include": "ball", "ProjectileBase": { "dieTime": { "baseValue": 0.1 } } })", {4, 0, 0}, &hero.GetObject())
                      .Get<ProjectileBase>();
    ring.Init(hero);
    // A second Init on a running ring has to be harmless.
    ring.Init(hero);
    engine.Run(1.5);
    EXPECT_EQ(Lost(foe), 20);
    hero.Eliminate();
    engine.Run(2);
    // The ring ends with the hero, so two more seconds add nothing to the 20 already lost.
    EXPECT_EQ(Lost(foe), 20);
}

}  // namespace

}  // namespace tallivar
