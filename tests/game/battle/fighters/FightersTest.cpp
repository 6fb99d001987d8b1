/*
 * Plays out fights in a real run to check how heroes and creatures move, strike, die, revive and
 * get reused. Most tests start a run, often with the hero kept from shooting, place creatures at
 * an offset from the hero, and let time pass until a condition holds or a limit is reached.
 * Afterwards they read health, positions, kills or logged errors. Since creatures come from a
 * pool, one test compares a full description of a creature at the start of a hundred lives. A few
 * tests cover choosing a hero, including one that can't be created.
 */
#include <algorithm>
#include <cmath>

#include "engine/animation/machines/StateMachine.h"
#include "engine/assets/Assets.h"
#include "engine/core/Random.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Copy.h"
#include "engine/physics/Collider.h"
#include "engine/render/MeshVisual.h"
#include "engine/render/Scenery.h"
#include "game/Framework/boot/Visitor.h"
#include "game/battle/ai/CharacterTotalControllerUtility.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/character/FindTotalManager.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/combat/CharacterCastProjectileManager.h"
#include "game/battle/character/combat/CharacterTotalExtra.h"
#include "game/battle/character/looks/CustomAnimator.h"
#include "game/battle/character/looks/SkeletonAnimatorForTallivar.h"
#include "game/battle/character/motion/CharacterMotor.h"
#include "game/battle/character/senses/GroundSense.h"
#include "game/battle/character/senses/SightSenses.h"
#include "game/battle/character/status/CharacterExtraStatus.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/casting/CharacterCastProjectileComponent.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/common/Marks.h"
#include "game/run/BattleSession.h"
#include "game/run/loot/VSEnemyRewardController.h"
#include "game/run/records/VSBattleDataController.h"
#include "game/run/spawning/VSEnemySpawnController.h"
#include "game/world/rooms/RoomCreateForm.h"
#include "game/world/rooms/SceneMapInitter.h"
#include "tests/screens/run/RunTest.h"
#include "tests/support/ContentRoot.h"
#include "tests/support/Near.h"
#include "tests/support/Trace.h"

namespace tallivar {
namespace {

class Fighters : public RunTest {
protected:
    using Character = CharacterTotalController;

    // For tests in which the hero has to stand still as a target and kill nothing by accident. The
    // arguments go to Begin unchanged.
    void BeginWithoutShooting(std::string_view arguments = "neva 101 1 calm") {
        Begin(arguments);
        Hero().castProjectileManager->OpenCantAutoAttack();
        Hero().status->ExpExtraAddRate.SetBaseValue(0);  // a level-up would open a window
    }

    // The offset counts from where the hero stands at the time of the call, so a test that moves
    // the hero has to do so first.
    static Character& SpawnNow(Vec3 offset, std::string_view creature = "sigh") {
        return *Ref(Session().Spawn->Spawn(creature, Hero().Position() + offset));
    }

    // Describes everything that an earlier life could have changed on a creature.
    static std::string Condition(Character& creature) {
        const MeshVisual& picture = *creature.skeletonAnimator->Visuals()[0];
        const BattleObjectManager& hub = *creature.battleObjectManager;
        const SceneObject& model = creature.customAnimator->MeshTrans();
        return Format(
            "layer {0}, scale {1} {2}, shaken {3}, colour {4} {5}, flash {6}, hurt body {7} {8}, attack {9} {10} {11}, speed {12} {13}, "
            "health {14} of {15}, hidden {16}, dying {17}, registered {18}, born {19}, shown {20}, buffs {21}, pace {22}",
            creature.GetObject().Layer(), creature.GetObject().LocalScale(), model.LocalScale(), model.LocalPosition(),
            picture.colour.ToText(), model.Get<ContactShadow>()->colour.ToText(), picture.Has(values::lightIntensity),
            creature.BodyCollider()->Enabled(), hub.bodyList[0].battleTrigger->Enabled(), hub.attacklist[0].battleTrigger->Enabled(),
            hub.attacklist[0].battleTrigger->GetCollier()->Enabled(), hub.AttackBehaviourList().size(), creature.Animator()->speed,
            creature.motor->WorldVelocity(), creature.status->HP(), creature.status->MaxHP(), creature.status->isHide, creature.DeadStart(),
            FindTotalManager::Instance()->GetTotalRecycle(EntityTag::Enemy)->size(), creature.Animator()->Current().IsNamed("Born"),
            creature.Animator()->showing, creature.buffManager->EntityList().size(), creature.motor->MaxMoveSpeed());
    }

    Trace trace;
};

TEST_F(Fighters, NevaKillsEachOfSixSighsWithTwoShots) {
    Begin();
    // A limiter that returns 0 rules out critical hits, which would need fewer shots. Calculation
    // applies it to the rate before the first shot is fired.
    Hero().status->GetStatusByType(CharacterStatusType::critRate)->SetLimiter([](float) { return 0.f; });
    Hero().status->GetStatusByType(CharacterStatusType::critRate)->Calculation();
    int hits = 0;
    Hero().battleObjectManager->onDamageHit.Add(&Hero(), [&] { ++hits; });
    Play("spawn sigh 6 4 0 \n pilot good 20s");
    EXPECT_EQ(Report().kills, 6);
    // Two hits for each of the six: a shot wasted on a dying creature or a third one needed would
    // change this number.
    EXPECT_EQ(hits, 12);
}

TEST_F(Fighters, ASighReachesAStandingHeroFromEverySideAndRestsBetweenBlows) {
    BeginWithoutShooting();
    const Vec3 middle = Hero().Position() - Vec3(0, 0, 2);
    for (int side = 0; side < 8; ++side) {
        SCOPED_TRACE(side);
        Hero().GetObject().SetPosition(middle);
        CharacterStatus& status = *Hero().status;
        status.SetHP(100);
        // Side 2, for example, turns the offset by 90 degrees about the vertical axis, so the
        // eight starts lie evenly on a circle with a radius of 3.
        Character& sigh = SpawnNow(AngleAxis(45.f * side, {0, 1, 0}) * Vec3(3, 0, 0));
        ASSERT_TRUE(RunUntil([&] { return status.HP() < 100; }, 3));
        EXPECT_EQ(status.HP(), 94);
        // One blow costs 6. The pause has to outlast these 1.25 s, and the second blow then has to
        // follow within another second.
        app.Run(1.25);
        EXPECT_EQ(status.HP(), 94);
        EXPECT_TRUE(RunUntil([&] { return status.HP() == 88; }, 1));
        // The creature has to be gone before the next side begins, or its blow would be counted
        // for the next one.
        sigh.Eliminate();
        app.Run(1);
    }
}

// It spits from where it stands, and twelve Sighs come from behind it.
TEST_F(Fighters, ACrowdGoesRoundAStandingHearsay) {
    BeginWithoutShooting();
    // Otherwise twelve creatures would kill the hero before the last of them has got past.
    Hero().battleObjectManager->OpenAllBodyInvincible();
    const Character& hearsay = Spawn("hearsay", 6, -1);
    app.Run(1);
    const Vec3 place = hearsay.Position();
    Play("spawn sigh 12 8 -1.2 \n run 6s");
    EXPECT_LT(glm::distance(hearsay.Position(), place), 0.1f);
    // The Hearsay stands about 6 away, so those within 4 of the hero have got round it. It can't
    // be counted itself for the same reason.
    const auto hasPassed = [&](const auto& sigh) { return glm::distance(sigh->Position(), Hero().Position()) < 4; };
    EXPECT_EQ(std::ranges::count_if(Session().Total->totalList, hasPassed), 12);
}

// It bursts before the darts fly, and mustn't throw their targets out of their way.
TEST_F(Fighters, PersonalSpaceAddsToASpecialAttack) {
    // Both calls begin a run with the same arguments and creatures, so the gift is the only
    // difference. Each run reports its own kills.
    const auto killsWith = [&](std::string_view gift) {
        Begin("wick 301 1 calm");
        if (!gift.empty()) Qa(gift);
        Play("run 8s \n spawn hearsay 5 2.5 0 \n spawn hearsay 5 -2.5 0 \n spawn hearsay 5 0 2.5 \n run 0.2s \n press Q \n run 1.5s");
        return Report().kills;
    };
    const int kills = killsWith("");
    // At least three more kills are demanded, so that a chance hit isn't taken for the effect of
    // the gift.
    EXPECT_GT(killsWith("/adde 107 1"), kills + 2);
}

// Each life ends in a way chosen by dice: killed before it strikes (0), killed while striking (1),
// with slowing and colour still on it (2), after being moved far away (3), after a death and a
// revival (4), or despawned without dying but with those effects on it (5). Whatever the last life
// left behind must not show in the next one.
TEST_F(Fighters, APooledCreatureStartsEachLifeInTheSameState) {
    BeginWithoutShooting();
    Hero().battleObjectManager->OpenAllBodyInvincible();
    constexpr int slowedBuff = 2;
    // The fixed seed repeats the same endings and waits, so a failing life can be reached again.
    Random dice(13);
    std::string first;
    for (int life = 0; life < 100; ++life) {
        const int ending = dice.Range(0, 6);
        SCOPED_TRACE(Format("life {0}, ending {1}", life, ending));
        Character& sigh = SpawnNow({1.2f, 0, 0});
        // The first life is the measure for the others. Both are described right after the spawn,
        // before a step could change them.
        if (life == 0) first = Condition(sigh);
        ASSERT_EQ(Condition(sigh), first);
        int despawns = 0;
        // The subscription refers to a counter that lives for one round, so it has to end with
        // that round too.
        const Subscription counting = sigh.onDespawn.Add([&] { ++despawns; });

        app.Run(dice.Range(0.f, 0.3f));
        // All endings but 0 wait until the attack can hit, because a creature that ends in
        // mid-strike has the most to put back.
        ASSERT_TRUE(RunUntil([&] { return ending == 0 || sigh.battleObjectManager->attacklist[0].battleTrigger->Enabled(); }));
        if (ending == 2 || ending == 5) {
            sigh.extra->FrozenFrame(30, true, false);
            sigh.extra->TimeScale(9, 0.5f);
            sigh.buffManager->AddBuff(slowedBuff, &Hero());
            // Speed, buffs and colour are all altered now, and the step below lets them take hold
            // before the life ends.
            sigh.customAnimator->ColorFrame(9.f, 5, Colour::black);
            app.Step();
        }
        if (ending == 3) {
            sigh.GetObject().SetPosition({0, 0, -200});
            app.Run(0.5);
        }
        if (ending == 4) {
            sigh.Eliminate();
            app.Run(0.2);
            // Revived after 0.2 s, while it is still dying. It is then registered again and killed
            // a second time below.
            sigh.ReviveHandle();
            Session().Total->AddTotal(sigh);
        }
        ending == 5 ? sigh.Despawn() : sigh.Eliminate();
        app.Run(2);
        // Exactly one, even after the second death of ending 4: a creature returned to the pool
        // twice could be handed out to two owners.
        ASSERT_EQ(despawns, 1);
        ASSERT_EQ(SkeletonAnimatorForTallivar::AdaptiveVisibleCount(), 0);
        Session().Reward->Reset();  // or the thief would come for what they leave
    }
}

TEST_F(Fighters, EveryCreatureWalksStrikesAndIsGoneWithinSecondsOfItsDeath) {
    BeginWithoutShooting();
    const Vec3 middle = Hero().Position();
    for (const char* name : {"grin", "hearsay", "qualm", "grudge", "undertow", "old_flame", "unsent_letter", "empty_chair", "last_ferry"}) {
        SCOPED_TRACE(name);
        Hero().GetObject().SetPosition(middle);
        Hero().status->SetHP(100);
        // The Loan turns empty when the creature is gone, which is what the last check of each
        // round waits for.
        const Loan<Character> creature = SpawnNow({5, 0, -1}, name);
        EXPECT_TRUE(RunUntil([] { return Hero().status->HP() < 100; }, 15));
        creature->onDeadAction1.ForgetOnce();  // otherwise the death of a boss would end the stage
        creature->Eliminate();
        EXPECT_TRUE(RunUntil([&] { return !creature; }, 4));
    }
}

TEST_F(Fighters, EnemiesStopDuringTheHerosDeathAndContinueAfterARevive) {
    BeginWithoutShooting();
    const Character& sigh = SpawnNow({6, 0, 0});
    app.Run(1);
    Hero().Eliminate();
    // The stop may take one step, so the place is remembered only after it.
    app.Step();
    const Vec3 stoppedAt = sigh.Position();
    app.Run(0.5);
    EXPECT_THAT(sigh.Position(), LiesAt(stoppedAt));

    Hero().ReviveHandle();
    app.Run(1);
    // The creature comes from x = 6 towards the hero, so going on means that x falls, here by more
    // than 1 within a second.
    EXPECT_LT(sigh.Position().x, stoppedAt.x - 1);
    EXPECT_EQ(Hero().status->HP(), 100);
    // Death and revival must not leave the animator at another attack speed than the one the shots
    // use.
    EXPECT_EQ(Hero().Animator()->GetFloat("AttackSpeed"), Hero().castProjectileManager->AnimSpeed());
}

// Runs on the square, where no timeline of a run can interfere.
TEST_F(Fighters, ADeathWaitsForAPausingWindowAndALaterDeathStillEnds) {
    Play("skip-tutorial \n expect Start 20s \n run 1s \n click Start \n run 5s");
    ASSERT_TRUE(RoleAssetManager::instance()->SetCurrentRole("Neva"));
    Character& hero = Hero();
    hero.GetObject().SetActive(true);
    hero.onDeadAction2.Always([&](Character&) { trace("game over"); });
    hero.Eliminate();
    // The window opens while the hero is dying and holds for 30 s, far longer than a death takes.
    Play("run 0.5s \n open UI_Win_Option \n run 30s");
    // The revival comes before the window closes, so the pending end of the first death has to be
    // dropped: the trace stays empty.
    hero.ReviveHandle();
    Play("close UI_Win_Option");
    app.Run(2);
    EXPECT_EQ(trace.Take(), "");

    hero.Eliminate();
    app.Run(3);
    // The dropped end must not block the next one. Taking the trace also emptied it above, so this
    // entry comes from the second death alone.
    EXPECT_EQ(trace.Take(), "game over");
    EXPECT_EQ(FindTotalManager::Instance()->GetTotalReference(hero), &hero);
}

// Throws when its sound is read on an existing hero.
struct UnreadableSound : Component {
    static void Describe(Fields<UnreadableSound>& f) {
        const auto read = [](const UnreadableSound& self) {
            // The text is readable on the template and fails only on a created object, so the hero
            // can still be built and the error arises in the warm-up.
            return self.IsCreated() ? throw std::runtime_error("unreadable") : std::string();
        };
        // The mark makes the field count as a sound, so that a search for sounds to prepare comes
        // across it. The setter ignores what it is given.
        f("sound", read, [](UnreadableSound&, const std::string&) {}).Mark(AudioId);
    }
};
REGISTER(UnreadableSound);

TEST_F(Fighters, AWarmUpThatThrowsIsLoggedAndCompletes) {
    const ContentRoot content{{"templates/heroes/Hoarse.json", R"({ "include": "Neva", "UnreadableSound": {} })"}};
    // The new hero has to be known to the assets before a role of that name is chosen.
    The<Assets>().AddRoot(content.Path());
    Play("expect Start 20s");
    RoleAssetManager& roles = *RoleAssetManager::instance();
    ASSERT_TRUE(roles.SetCurrentRole("Hoarse"));
    const Task<> audio = roles.WaitForCurrentRoleAudioWarmupAsync();
    // Both warm-ups have to finish: the failing one must not leave those who wait for it hanging.
    EXPECT_TRUE(RunUntil([&] { return audio.Done() && roles.WaitForCurrentRoleProjectileWarmupAsync().Done(); }));
    EXPECT_FALSE(audio.Failed());
    // The error is taken out of the log as it is read, since this test expects it.
    EXPECT_THAT(std::exchange(log.errors, {}), testing::Contains(testing::HasSubstr("unreadable")));
}

TEST_F(Fighters, AHeroIsPosedAgainAfterBeingInvisibleOrOutOfThePicture) {
    Begin();
    // At 0 the hero is just invisible; at 500 he has also left the middle of the scene. Each cause
    // could stop the posing, and each has to end when he is back.
    for (const float x : {0.f, 500.f}) {
        Hero().GetObject().SetPosition({x, 0, 0});
        Hero().Animator()->Play("Invisible");
        app.Run(0.5);
        Hero().GetObject().SetPosition({});
        Hero().Animator()->Play("idle");
        app.Run(0.5);
        // The lantern is attached only by a pose, so finding it proves that the skeleton was
        // really updated and not just switched on.
        EXPECT_EQ(Hero().skeletonAnimator->ShownAt("lantern"), "lantern") << x;
        EXPECT_TRUE(Hero().Animator()->showing) << x;
    }
}

TEST_F(Fighters, AttackSpeedShortensTheCooldownAndAFallenHeroReturnsToTheEntrance) {
    Begin();
    const Vec3 entry = Hero().Position();
    CharacterCastProjectileManager& casting = *Hero().castProjectileManager;
    casting.TestAddAttackSpeed();
    // The cooldown is 0.8 at normal speed and is divided by it: 0.8 / 1.55 is about 0.516. The
    // animator gets the same factor, so that movement and shots keep in step.
    EXPECT_FLOAT_EQ(casting.MainComponent->cdTime, 0.8f / 1.55f);
    EXPECT_FLOAT_EQ(Hero().Animator()->GetFloat("AttackSpeed"), 1.55f);

    Hero().GetObject().SetPosition({3, -11, 0});
    app.Step();
    EXPECT_THAT(Hero().Position(), LiesAt(entry));
}

TEST_F(Fighters, TheMainWeaponCanBeSwitchedAndItsBlockIsCounted) {
    Begin();
    CharacterCastProjectileManager& casting = *Hero().castProjectileManager;
    const Ref<CharacterCastProjectileComponent> first = casting.MainComponent, second = Copy(*first, first->GetObject().Parent());
    casting.MainComponentList = {first, second};
    // An absurd value, so that the comparison below passes only if switching sets the cooldown
    // anew.
    second->cdTime = 99;
    casting.SwitchMainComponent(1);
    // The list has the indices 0 and 1. An index of 2 logs a single error and leaves the second
    // weapon in use.
    casting.SwitchMainComponent(2);
    EXPECT_EQ(std::exchange(log.errors, {}).size(), 1);
    EXPECT_EQ(casting.MainComponent, second);
    EXPECT_FLOAT_EQ(second->cdTime, first->cdTime);
    EXPECT_FALSE(first->GetObject().IsActive());

    SpawnNow({-4, 0, 0});
    bool needFlip = false;
    // Blocks are counted: two opened and one closed leave one, so casting is still refused. Only
    // the second close allows it, and as the enemy stands behind the hero, he then has to turn.
    casting.OpenCantAutoAttack();
    casting.OpenCantAutoAttack();
    casting.CloseCantAutoAttack();
    EXPECT_FALSE(casting.CanAutoCast(needFlip));
    casting.CloseCantAutoAttack();
    EXPECT_TRUE(casting.CanAutoCast(needFlip) && needFlip);
}

TEST_F(Fighters, ExtraAttributesApplyToARunThatHasAlreadyStarted) {
    Begin();
    const int before = Session().Data->LessReviveTimes();
    const ExtraHandle revive = Hero().extraStatus->Modify(ExtraAttrType::ReviveCount, ModifierType::Add, 1.f);
    const ExtraHandle reach = Hero().extraStatus->Modify(ExtraAttrType::DodgeDistance, ModifierType::Rate, 0.5f);
    // The step lets the running session take over the changes made after its start.
    app.Step();
    EXPECT_EQ(Session().Data->LessReviveTimes(), before + 1);
    // A rate of 0.5 adds half of the base: 3.6 * 1.5 = 5.4.
    EXPECT_FLOAT_EQ(Hero().extraStatus->GetFinalFloat(ExtraAttrType::DodgeDistance), 3.6f * 1.5f);
}

TEST_F(Fighters, TheFloorOfEachRoomChoosesTheSoundOfSteps) {
    Begin();
    for (const char* expected : {"StepStone", "StepTile", "StepStone"}) {
        EXPECT_EQ(Hero().rayController->GetRayHandle<RayHandle3DToGround>()->GetAudioID("Step"), expected);
        // Restoring with the sceneId of the present room leads to the following one, so the loop
        // walks through the rooms in order and leaves after the third.
        const int next = VSBattleManager::currentRoom()->sceneId;
        if (next == 3) break;
        const Task<> entering = SceneMapInitter::instance()->RestoreRoomForReconnectAsync(next);
        ASSERT_TRUE(RunUntil([&] { return entering.Done(); }));
        // The sound depends on the floor beneath the hero, so he has to stand in the new room
        // before the next round asks for it.
        Hero().GetObject().SetPosition(VSBattleManager::currentRoom()->enterPoint->Position());
    }
}

TEST_F(Fighters, EnemiesAreChosenByDistanceAndFacing) {
    using Utility = CharacterTotalControllerUtility;
    BeginWithoutShooting();
    EXPECT_EQ(Utility::GetRandomEnemy(Hero()), nullptr);
    // The distances are 2, 4 and 6, with only the nearest behind the hero.
    Character &behind = SpawnNow({-2, 0, 0}), &ahead = SpawnNow({4, 0, 0}), &far = SpawnNow({6, 0, 0});
    EXPECT_EQ(Utility::GetNearestEnemy(Hero()), &behind);
    // The radius of 1.9 ends just short of the nearest enemy at 2.
    EXPECT_EQ(Utility::GetNearestEnemy(Hero(), 1.9f), nullptr);
    EXPECT_EQ(Utility::GetFacingNearestEnemyOrNearest(Hero()), &ahead);
    ahead.Eliminate();
    far.Eliminate();
    // With both enemies in front eliminated, the search falls back to the nearest one on any side.
    EXPECT_EQ(Utility::GetFacingNearestEnemyOrNearest(Hero()), &behind);
    // This search still counts the eliminated creature at 6, unlike the one above.
    EXPECT_EQ(Utility::GetFarthestEnemy(Hero()), &far);
}

TEST_F(Fighters, AnAttackIsNoticedOnlyByItsPossibleTargets) {
    BeginWithoutShooting();
    const Character &sigh = SpawnNow({1.2f, 0, 0}), &other = SpawnNow({7, 0, 0});
    EXPECT_FALSE(RayHandle3DToCheckAttack::CheckTotalAttack(sigh, Hero()));
    // The warning has to come before the blow lands, which the hero's full health at the end
    // confirms. The second creature belongs to the attacker's own side and is no target.
    ASSERT_TRUE(RunUntil([&] { return RayHandle3DToCheckAttack::CheckTotalAttack(sigh, Hero()); }, 1));
    EXPECT_FALSE(RayHandle3DToCheckAttack::CheckTotalAttack(sigh, other));
    EXPECT_EQ(Hero().status->HP(), 100);
}

TEST_F(Fighters, AHeroThatCannotBeCreatedChangesNothing) {
    Begin();
    const Character* before = &Hero();
    EXPECT_FALSE(RoleAssetManager::instance()->SetCurrentRole("Nobody"));
    // The new hero has to be complete before the old one is given up, so that a failure leaves the
    // same object in place.
    EXPECT_EQ(&Hero(), before);
    EXPECT_THAT(std::exchange(log.errors, {}), testing::Contains(testing::HasSubstr("Nobody")));
}

}  // namespace

}  // namespace tallivar
