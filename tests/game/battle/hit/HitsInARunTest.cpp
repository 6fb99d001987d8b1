/*
 * Checks hits with the real heroes and creatures in a running game: whether shots land, and what
 * they do to bodies, effects, the camera, statistics and rules. `Start` begins a calm run in which
 * the hero holds fire, and has to come first because it also sets `middle`, from which the tests
 * measure positions. `Target` adds a creature that stands still and outlasts the hits, and
 * `Attack` releases one shot and follows it to its end. Other tests skip the weapon and place a
 * damage component, a volume or a projectile by hand. Frames pass only when a test asks for them,
 * so a check right after `Attack` sees the frame of the hit.
 */
#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/Scenes.h"
#include "engine/render/camera/ShakeSource.h"
#include "game/Framework/boot/Visitor.h"
#include "game/assets/Loan.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/combat/CharacterCastProjectileManager.h"
#include "game/battle/character/combat/CharacterTotalExtra.h"
#include "game/battle/character/looks/CustomAnimator.h"
#include "game/battle/character/motion/CharacterMotor.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/casting/CharacterCastProjectileComponent.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/battle/hit/projectiles/ProjectileUtility.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/battle/rules/AffixesManager.h"
#include "game/battle/skills/SkillManager.h"
#include "game/battle/skills/entities/tethers/ScissorSkillEntity.h"
#include "game/common/geometry/Ground.h"
#include "game/presentation/effects/FXManager.h"
#include "game/run/BattleSession.h"
#include "game/state/settings/UserData.h"
#include "game/world/loaders/ProjectileLoadManager.h"
#include "tests/screens/run/RunTest.h"
#include "tests/support/ContentRoot.h"

namespace tallivar {

namespace {

// Tests with the game's heroes, and with its creatures, which can't die and have no AI.
class HitsInARunTest : public RunTest {
protected:
    // The members exist by now, so the templates and the rule are known before `Start` begins the
    // run.
    HitsInARunTest() { The<Assets>().AddRoot(content.Path()); }

    void Start(std::string_view arguments) {
        Begin(Format("{0} 1 calm", arguments));
        // Without critical hits, damage and slides are the same on each run.
        Hero().status->GetStatusByType(CharacterStatusType::critRate)->SetBaseValue(0);
        // Switches the ban on automatic attacks on, despite the sound of its name. `Attack` lifts
        // it for one shot, so that no stray shots spoil the counts.
        Hero().castProjectileManager->OpenCantAutoAttack();
        middle = Hero().Position();
    }

    CharacterTotalController& Target(std::string_view creature, float x, float z) {
        CharacterTotalController& target = Spawn(creature, x, z);
        target.SimpleAI = nullptr;
        target.AIController = nullptr;
        // The maximum is raised before the health, so that the creature is full at 100000 and its
        // health rate starts at 1.
        target.status->GetStatusByType(CharacterStatusType::maxHP)->SetBaseValue(1e5f);
        target.status->SetHP(1e5f);
        app.Run(target.status->IsBoss() ? 1.8 : 0.6);  // bosses can't be hit during their entrance
        return target;
    }

    // Lets the hero attack once, and calls `meanwhile` in each frame. Returns whether the shot hits, in the frame of the hit.
    bool Attack(const auto& meanwhile) {
        CharacterCastProjectileManager& weapons = *Hero().castProjectileManager;
        bool hasShot = false, hasHit = false;
        // Both subscriptions are in place before the ban is lifted, so not even an immediate shot
        // is missed. They write to local variables and end with this method.
        const Subscription shooting = weapons.onCreateProjectile.Add([&] { hasShot = true; });
        const Subscription hitting = Hero().battleObjectManager->onDamageHit.Add([&] { hasHit = true; });
        weapons.CloseCantAutoAttack();
        weapons.MainComponent->ResetCastTime(0);
        // The comma runs `meanwhile` first in each frame and then yields the flag as the
        // condition. If no shot comes within 2 s, the method goes on and returns false.
        RunUntil([&] { return meanwhile(), hasShot; }, 2);
        // Back to holding fire as soon as the shot exists. Otherwise a second one could score the
        // hit that the first has missed.
        weapons.OpenCantAutoAttack();
        // When no shots are left, this one has missed, and there's no point in waiting for the
        // full 2 s.
        RunUntil([&] { return meanwhile(), hasHit || Report().shots == 0; }, 2);
        return hasHit;
    }
    bool Attack() {
        return Attack([] {});
    }

    static SceneObject& Put(std::string_view json) { return Scenes::Adopt(ReadTree(Json::Parse(json))); }

    Vec3 middle;
    // The `egg` and `ring` projectiles and rule 9901 exist just for these tests. The rule answers
    // the end of a projectile's trigger by launching that projectile again in a random direction,
    // for the last test in this file.
    ContentRoot content{
        {"templates/projectiles/egg.json", R"({ "XZCMDeadSummonTotalProjectile": { "roleName": "sigh" } })"},
        {"templates/projectiles/ring.json", R"({ "SwingFlyProjectile": {}, "Collider": { "shape": "Sphere" }, "BattleObjectTrigger": {},
                                                 "DamageBattleComponent": {}, "ProjectileEndWithTriggerEventComponent": {} })"},
        {"rules/9901-throw-again.json",
         R"-({ "on": ["OnTriggerProjectileTriggerEnd"], "do": ["OnCatchSwingProjectileReLaunch(TriggerProjectile, RandomDir, 3)"] })-"}};
};

class HeroShotTest : public HitsInARunTest, public testing::WithParamInterface<const char*> {};
INSTANTIATE_TEST_SUITE_P(, HeroShotTest, testing::Values("neva 101", "odo 201", "wick 301"));

TEST_P(HeroShotTest, HitsTheSmallestCreatureFromAnySideAndWhileItMoves) {
    Start(GetParam());
    CharacterTotalController& grin = Target("grin", 3, 0);
    const float range = Hero().castProjectileManager->ATKRange();
    // Places both at equal distances from a point 3 m off the middle. With an offset of 3 m along
    // x, the hero stands at -1.5 and the creature at 1.5. The wait before it lets the slide and
    // the freeze of the last hit run out.
    const auto stand = [&](Vec3 offset) {
        app.Run(0.4);
        // Uses the middle of the floor, so that both characters are on it.
        Hero().GetObject().SetPosition(middle + Vec3(0, 0, -3) - offset / 2.f);
        grin.GetObject().SetPosition(Hero().Position() + offset);
    };

    // Tries a touching distance, a usual one and the last 2 cm of the reach. The creature's radius
    // is added because the range has to reach only the edge of its body.
    for (const float distance : {0.8f, 3.f, range + grin.Radius() - 0.02f}) {
        // 16 steps of 22.5 degrees make a full circle.
        for (int side = 0; side < 16; ++side) {
            stand(AngleToDirection(side * 22.5f) * distance);
            EXPECT_TRUE(Attack()) << distance << " m away, at " << side * 22.5f << " degrees";
        }
    }
    for (const Vec3& course : {Vec3(0, 0, 3.2f), Vec3(0, 0, -3.2f)}) {
        stand({range - 1, 0, 0});
        // The velocity is given again in each frame, so the creature keeps crossing the line of
        // fire while the shot is on its way. The two courses cover both directions.
        EXPECT_TRUE(Attack([&] {
            grin.motor->SetWorldVelocity(course);
            grin.motor->SetHasAddSpeed(true);
        }));
    }
}

TEST_F(HitsInARunTest, SmallCreaturesFreezeAndSlideWhileArmouredOnesAreOnlyPushed) {
    Start("neva 101");
    const struct {
        const char* creature;
        bool freezes;
        float slide;
    } cases[] = {{"sigh", true, 0.35f},
                 {"grin", true, 0.49f},
                 {"grudge", false, 0.0875f},
                 {"old_flame", false, 0.035f},
                 {"unsent_letter", false, 0}};
    for (const auto& [creature, freezes, slide] : cases) {
        SCOPED_TRACE(creature);
        CharacterTotalController& target = Target(creature, 5, 0);
        const Vec3 before = target.Position();
        ASSERT_TRUE(Attack());
        // `Attack` returns in the frame of the hit, so the tint and the freeze are still there.
        // After 0.4 s both have to be gone and the slide finished.
        EXPECT_TRUE(target.customAnimator->IsColor());
        EXPECT_EQ(target.extra->IsAnimFrozen(), freezes);
        app.Run(0.4);
        EXPECT_NEAR(glm::distance(target.Position(), before), slide, 0.02f);
        EXPECT_FALSE(target.customAnimator->IsColor() || target.extra->IsAnimFrozen());
        // Moves the creature out of the way. The next one appears at the same place, and the shot
        // has to hit that one.
        target.GetObject().SetPosition(middle + Vec3(-9, 0, -9));
    }
}

TEST_F(HitsInARunTest, AHeavyHitFreezesBothAndQuickHitsShowOneEffect) {
    Start("neva 101");
    CharacterTotalController& grudge = Target("grudge", 6, 0);
    auto& blow = *Put(R"({ "include": "HeavyBlow", "BattleObjectTrigger": {} })").Get<DamageBattleComponent>();
    // The blow first belongs to `grudge` and strikes the hero, and must freeze the one who strikes
    // as well as the one who is struck.
    blow.battleObject->Arm(grudge);
    blow.ManualDamage(Hero());
    EXPECT_TRUE(Hero().extra->IsAnimFrozen() && grudge.extra->IsAnimFrozen());

    // Returns the number of these effects that exist now, not those of the last hit. Earlier ones
    // are still there, so the expected counts below add up.
    const auto sparksAfterHit = [&] {
        blow.ManualDamage(grudge);
        const auto effects = FXManager::instance()->CacheParent()->AllInChildren<FXBase>();
        return std::ranges::count(effects, "hit_anger", &FXBase::ID);
    };
    blow.battleObject->Arm(Hero());
    EXPECT_EQ(sparksAfterHit(), 1);
    // No time has passed since the first hit, so the count stays at 1. After 0.07 s a hit may show
    // its effect again, which makes 2.
    EXPECT_EQ(sparksAfterHit(), 1);
    app.Run(0.07);
    EXPECT_EQ(sparksAfterHit(), 2);
    // A critical hit shows its effect even without a pause, so the count rises to 3 in the same
    // frame.
    blow.fixedCriticle = true;
    EXPECT_EQ(sparksAfterHit(), 3);
}

TEST_F(HitsInARunTest, AHitShakesTheCameraOnlyIfThePlayerWantsThat) {
    Start("odo 201");
    Target("grudge", 4, 0);
    // The case without shaking comes first, so no shake from the other case can still be running
    // in it.
    for (const bool isWanted : {false, true}) {
        Visitor::UserData()->SetCameraImpulse(isWanted);
        ASSERT_TRUE(Attack());
        EXPECT_EQ(RunUntil([] { return ShakeSource::Displacement() != Vec2(0); }, 0.5f), isWanted);
    }
}

TEST_F(HitsInARunTest, ItsOwnerPicksUpAScissorByTouchingIt) {
    Start("neva 101");
    auto& scissor = *Put(R"({ "ScissorSkillEntity": { "recoveryTrigger": "." }, "layer": "Volume", "Collider": { "volume": true },
                              "BattleObjectTrigger": {}, "ScissorRecoveryBattleComponent": {} })")
                         .Get<ScissorSkillEntity>();
    // The scissor needs a skill to belong to, and through it an owner. The hero's first skill
    // serves for that.
    scissor.Init(Hero().skillManager->skillList.front().Get());
    scissor.GetObject().SetPosition(middle + Vec3(3, 0.5f, 0));
    scissor.ReleaseEnter();
    scissor.ReleaseEnd();
    // The hero is still 3 m away, so time alone must not bring the scissor back. It's the touch
    // after the next move that does.
    app.Run(0.1);
    EXPECT_TRUE(scissor.IsOut());
    Hero().GetObject().SetPosition(middle + Vec3(3, 0, 0));
    app.Run(0.1);
    EXPECT_FALSE(scissor.IsOut());
}

TEST_F(HitsInARunTest, StatisticsCountTheHerosDamageOnceAndIgnoreThatOfCreatures) {
    Start("neva 101");
    CharacterTotalController &near = Target("sigh", 3, 0), &far = Target("sigh", 3, -2);
    // Lets the shot at `near` also hurt `far`, 2 m beside it. The check of `far` at the end makes
    // sure that this has happened.
    Hero().status->GetStatusByType(CharacterStatusType::sputtering)->SetBaseValue(0.5f);
    ASSERT_TRUE(Attack());

    ProjectileBase& spit = *ProjectileLoadManager::CreateAssetProjectileBase("spit", &near);
    spit.Init(near);
    // Starts 2 m from the hero and flies towards him at 7 m/s, so it arrives in less than 0.3 s,
    // well within the 0.5 s below.
    spit.ComponentManager().InitMoveComponent({.Position = middle + Vec3(2, 0.8f, 0), .Direction = {-1, 0, 0}, .Speed = 7});
    EXPECT_EQ(Report().shots, 1);
    app.Run(0.5);
    EXPECT_LT(Hero().status->HPRATE(), 1);
    // Exactly one entry is allowed, so the damage of `spit` must not appear, although the line
    // above shows that it has hurt the hero. The value is what both creatures have lost of their
    // 200000 together, so damage to the second one counts for the same weapon.
    EXPECT_THAT(Report().damage, testing::ElementsAre(testing::Pair("neva_shot", 2e5f - near.status->HP() - far.status->HP())));
    EXPECT_LT(far.status->HPRATE(), 1);
}

TEST_F(HitsInARunTest, RulesFindTheNearestEnemyAheadAndTheFarthest) {
    Start("neva 101");
    CharacterTotalController &behind = Target("sigh", -2, 0), &ahead = Target("sigh", 4, 0), &farthest = Target("sigh", -7, 0);
    ProjectileBase& shot = *ProjectileLoadManager::CreateAssetProjectileBase("neva_shot", &Hero());
    shot.Init(Hero());
    shot.GetObject().SetPosition(middle);
    // `behind` is nearer, at 2 m against 4 m, but the creature ahead wins. Once that one is dead,
    // the nearest of the rest is taken, at 2 m and not at 7 m.
    EXPECT_EQ(ProjectileUtility::GetFacingNearestEnemyOrNearest(&shot), &ahead);
    EXPECT_EQ(ProjectileUtility::GetFarthestEnemy(&shot), &farthest);
    ahead.Eliminate();
    EXPECT_EQ(ProjectileUtility::GetFacingNearestEnemyOrNearest(&shot), &behind);
}

TEST_F(HitsInARunTest, AKnockBackLeadsAwayFromItsVolumeAndIgnoresTheInvincible) {
    Start("neva 101");
    CharacterTotalController &thrown = Target("sigh", 0, -2), &spared = Target("sigh", 2, 0);
    spared.battleObjectManager->OpenAllBodyInvincible();
    // Both creatures are 2 m from the centre and well inside the radius of 6. The hero stands
    // there too, but isn't on the list of valid targets.
    SceneObject& wave = Put(R"({ "layer": "Volume", "Collider": { "shape": "Sphere", "radius": 6, "volume": true },
        "BattleObjectTrigger": { "validList": ["Enemy"] }, "RepelBattleComponent": { "distance": { "baseValue": 3 } } })");
    wave.SetPosition(middle);
    app.Run(1);
    // Away from the centre means along -z here: from -2, a distance of 3 leads to -5.
    EXPECT_NEAR(thrown.Position().z - middle.z, -5, 0.1f);
    EXPECT_NEAR(spared.Position().x - middle.x, 2, 0.01f);
}

TEST_F(HitsInARunTest, ASummoningProjectileSpawnsItsCreatureUnlessTheRunIsReset) {
    Start("neva 101");
    // The reset comes first and must leave nobody alive. In the other order, the creature from
    // `Clear` would still be counted.
    for (const bool isReset : {true, false}) {
        ProjectileBase& egg = *ProjectileLoadManager::CreateAssetProjectileBase("egg", &Hero());
        egg.Init(Hero());
        egg.GetObject().SetPosition(middle + Vec3(3, 1, 0));
        isReset ? egg.ClearForBattleReset() : egg.Clear();
        EXPECT_EQ(Report().alive, isReset ? 0 : 1);
    }
}

TEST_F(HitsInARunTest, AProjectileThatARuleRestartsAtItsEndContinues) {
    Start("neva 101");
    CharacterTotalController& sigh = Target("sigh", 2, 0);
    // The rule stays with the hero once it's added, so the case without it has to come first.
    for (const bool hasRule : {false, true}) {
        if (hasRule) Hero().affixesManager->AddAffixesEffect(9901);
        // The loan becomes empty when the projectile ends, so it tells below whether the ring is
        // still in flight.
        const Loan<ProjectileBase> ring = ProjectileLoadManager::CreateAssetProjectileBase("ring", &Hero());
        ring->Init(Hero());
        ring->ComponentManager().InitMoveComponent(
            {.Position = middle + Vec3(0, 1, 0), .Direction = {1, 0, 0}, .Speed = 20, .returnAddSpeed = 20});
        // Read anew for each ring, because the creature keeps the wound from the first one.
        const float health = sigh.status->HP();
        ASSERT_TRUE(RunUntil([&] { return sigh.status->HP() < health; }));
        // Checked in the frame of the hit, which ends the ring. Without the rule it's gone, and
        // with it the same projectile flies on.
        EXPECT_EQ(static_cast<bool>(ring), hasRule);
    }
}

}  // namespace

}  // namespace tallivar
