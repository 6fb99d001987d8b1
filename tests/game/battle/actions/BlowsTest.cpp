// Hits on characters, and how a creature attacks while it is hit.
#include "engine/core/scene/Scenes.h"
#include "game/Framework/ticks/TimeScaleManager.h"
#include "game/battle/actions/buttons/AttackAction.h"
#include "game/battle/actions/conditions/PassiveStateAction.h"
#include "game/battle/actions/motion/BePushAction.h"
#include "game/battle/actions/motion/BeRepelledAction.h"
#include "game/battle/actions/motion/ImpactAction.h"
#include "game/battle/actions/motion/MoveAction.h"
#include "game/battle/ai/CharacterTotalControllerUtility.h"
#include "game/battle/feedback/AttackSignRangeShowManager.h"
#include "game/battle/feedback/TallivarEffectManager.h"
#include "game/battle/hit/damage/BeDamagedBattleComponent.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/presentation/signs/SectorMeshDrawer.h"
#include "tests/game/battle/actions/ActionTest.h"

namespace tallivar {
namespace {

// Extends the creature machine by four attacks that return to idle by themselves. They differ in
// their warning: a sector, a line, a circle at the target that outlives its state, and none for
// Flurry, which may hit several times.
constexpr const char* blowMachine = R"({ "include": "creature",
  "states": {
    "Sector": { "show": "attack", "does": { "SectorAttackStateBehaviour": { "key": "Attack", "radius": 4, "angle": 60 } },
                "to": [{ "state": "idle", "after": 1 }] },
    "Lunge": { "show": "attack", "to": [{ "state": "idle", "after": 1 }], "does": {
      "AttackSignStateBehaviour": { "type": "Line", "length": 3 },
      "AddSpeedStateBehaviour": { "speed": 11, "passThrough": true, "ranges": [["hit", "hit+0.3s"]] } } },
    "Shell": { "show": "attack", "does": { "AttackSignStateBehaviour": { "atTarget": true, "lifeTime": 2 } }, "to": [{ "state": "idle", "after": 1 }] },
    "Flurry": { "show": "attack", "does": { "AttackStateBehaviour": { "battleArr": [{ "key": "Attack", "allowMultiDamage": true }] } },
                "to": [{ "state": "idle", "after": 1 }] } } })";

// Replaces an AI that has the hero as its target.
class HeroAsTarget final : public Component, public IAITargetHolder {
public:
    // Looks the hero up at each call. The setter below ignores what it is given, so the target
    // can't change during a test.
    SceneObject* AITarget() const override { return &RoleAssetManager::Hero()->GetObject(); }
    void SetAITarget(SceneObject*, float) override {}
};

class Blows : public ActionTest {
protected:
    Blows() : ActionTest({{"machines/blow_test.json", blowMachine}}) {
        BeginWith();
        MakeTough(Hero());
        // Counts the hits that reach the hero's first body volume, over the whole test and not per
        // attack.
        FirstHurtBody(Hero())->onHurting.Add(&Hero(), [this] { ++blows; });
        // Keeps blows from pushing the hero, so that he stays where a test has put him.
        FirstHurtBody(Hero())->pushShare = 0;
    }

    // A creature that doesn't act by itself but has a target, so it attacks just when a test plays
    // a state or presses its button. The target holder is set after Puppet, which removes the AI.
    Character& Striker(float x) {
        Character& sigh = Puppet("sigh", x, 0);
        MakeTough(sigh);
        sigh.aiTargetHolder = sigh.GetObject().GetOrAdd<HeroAsTarget>();
        UseMachine(sigh, "blow_test");
        return sigh;
    }
    static void Stun(Character& who) { Action<PassiveStateAction>(who).EnterState(PassiveStateType::Shock, 1, true, true); }
    static int Warnings() {
        // Adds the signs of the shared manager to one for a sector, which is drawn by a component
        // of its own. Several sectors at once would still count as one.
        return TallivarEffectManager::instance()->signRangeShow->ShownCount() + (Scenes::Find<SectorMeshDrawer>() != nullptr);
    }

    int blows = 0;
};

TEST_F(Blows, PushesAndKnockBacksCoverTheirDistance) {
    for (const float timeScale : {1.f, 0.5f}) {
        TimeScaleManager::SetGameplayTimeScale(timeScale, 1);
        for (const bool walks : {false, true}) {
            for (const auto& [metres, isKnockBack] : {std::pair(0.35f, false), {1.2f, false}, {0.9f, true}, {3.f, true}}) {
                SCOPED_TRACE(Format("{0} m at time {1}, walking {2}", metres, timeScale, walks));
                Put(Hero(), 0, 1);
                // The hero walks along z while he is pushed along x, so the x distance measured
                // below is that of the push alone.
                Stick({0, walks ? -1 : 0});
                Frames(3);
                if (isKnockBack) {
                    Action<BeRepelledAction>().EnterBeRepelled(nullptr, metres, nullptr, {1, 0, 0});
                } else {
                    // Speed times duration gives the distance: 0.35 m in 0.11 s need about 3.2
                    // m/s. As 0.11 s aren't a whole number of frames, the last frame must be cut
                    // short to stay within 3 percent.
                    Action<BePushAction>().SetPushSpeed({1, 0, 0}, metres / 0.11f, 0.11f);
                }
                Pass(0.7f);
                EXPECT_NEAR(Hero().Position().x - middle.x, metres, 0.03 * metres);
                EXPECT_TRUE(IsIn(walks ? "Walk" : "idle"));
            }
        }
    }
}

TEST_F(Blows, AKnockBackCrashesIntoOthersAndReboundsOffAWall) {
    Character& sigh = Striker(7.6f);
    // Moves the creature out of the hero's line, so that the wall is the one thing it meets.
    Put(sigh, 7.6f, -3);
    ImpactAction& impact = AddAction<ImpactAction>(sigh);
    BeRepelledAction& repel = Action<BeRepelledAction>(sigh);
    int impacts = 0;
    const Subscription counting = impact.onImpact.Add([&] { ++impacts; });

    repel.baseReboundCount = 1;
    repel.EnterBeRepelled(nullptr, 6, nullptr, {1, 0, 0});
    Pass(1);
    EXPECT_EQ(impacts, 1);
    // The impact was on a wall, so there is no volume of a character to remember.
    EXPECT_FALSE(impact.impactBattleObjectTrigger);
    // Without the wall, 6 m from 7.6 would end at 13.6. The rebound brings the creature back to
    // about 5.6.
    EXPECT_NEAR(sigh.Position().x - middle.x, 5.6, 0.7);

    Put(sigh, 3, 0);
    // Borrows the damage of the creature's own attack, so that the crash counts as a blow on the
    // hero.
    impact.damage = sigh.battleObjectManager->attacklist.front().damage;
    repel.baseReboundCount = 0;
    repel.EnterBeRepelled(nullptr, 6, nullptr, {-1, 0, 0});
    Pass(1);
    EXPECT_EQ(blows, 1);
    EXPECT_EQ(impact.impactBattleObjectTrigger->ownerTotal, &Hero());
    // The way of 6 m from 3 would end at -3. With no rebound allowed, the creature stops in front
    // of the hero instead.
    EXPECT_NEAR(sigh.Position().x - middle.x, 1, 0.3);
    EXPECT_TRUE(IsIn("idle", sigh));
}

TEST_F(Blows, AKillingHitKnocksACreatureBackDependingOnItsSize) {
    DamageBattleComponent& damage = *Hero().battleObjectManager->attacklist.front().damage;
    // A critical hit throws a sigh 2.2 m instead of 1.3 m. The same hit moves an old_flame half as
    // far and a postcard not at all.
    for (const auto& [name, isCrit, metres] :
         {std::tuple("sigh", false, 1.3f), {"sigh", true, 2.2f}, {"old_flame", true, 1.1f}, {"postcard", true, 0.f}}) {
        SCOPED_TRACE(Format("{0}, crit: {1}", name, isCrit));
        Character& creature = Puppet(name, 3, 0);
        const Vec3 place = creature.Position();
        // With one point of health left, the hit kills whatever damage it does.
        creature.status->SetHP(1);
        damage.fixedCriticle = isCrit;
        damage.ManualDamage(creature);
        Pass(0.4f);
        EXPECT_TRUE(creature.IsDead());
        EXPECT_NEAR(creature.Position().x - place.x, metres, 0.05f);
    }
}

TEST_F(Blows, ASighUnderConstantHitsStillReachesTheHeroAndAttacks) {
    // Uses Spawn and not Puppet, because the creature's own AI has to bring it to the hero.
    Character& sigh = Spawn("sigh", 3, 0);
    MakeTough(sigh);
    DamageBattleComponent& damage = *Hero().battleObjectManager->attacklist.front().damage;
    damage.hitRate = 0.2f;
    int flinches = 0;
    // One round takes 12 frames, so the creature is hit every 0.2 s and has 8 s at most to land
    // its first blow.
    for (int i = 0; i < 40 && blows == 0; ++i) {
        damage.ManualDamage(sigh);
        Frames(2);
        flinches += IsIn("Hurt", sigh);
        Frames(10);
    }
    // Shows that the hits did interrupt the creature, since otherwise its success would prove
    // nothing.
    EXPECT_GT(flinches, 3);
    EXPECT_EQ(blows, 1);
}

TEST_F(Blows, AHitDoesNotShortenTheRestOfASigh) {
    Character& sigh = Puppet("sigh", 3, 0);
    MakeTough(sigh);
    DamageBattleComponent& damage = *Hero().battleObjectManager->attacklist.front().damage;
    damage.hitRate = 0.2f;
    // A hit at 0.1 s causes no flinch, one at 0.35 s does.
    for (const float hitAt : {0.1f, 0.35f}) {
        SCOPED_TRACE(hitAt);
        sigh.Animator()->Play("Rest");
        Pass(hitAt);
        damage.ManualDamage(sigh);
        Frames(2);
        EXPECT_EQ(IsIn("Hurt", sigh), hitAt > 0.3f);
        // Fills up to the same moment for both cases, about 0.48 s with the two frames above. The
        // rest must still last then and be over 0.2 s later, whenever the hit came.
        Pass(0.45f - hitAt);
        EXPECT_FALSE(IsIn("idle", sigh));
        Pass(0.2f);
        EXPECT_TRUE(IsIn("idle", sigh));
    }
}

TEST_F(Blows, AStunDuringTheWindUpCancelsTheAttackAndItsWarning) {
    Character& sigh = Striker(1);
    // Attack shows no warning, the other three show one each.
    for (const auto& [state, warnings] : {std::pair("Attack", 0), {"Sector", 1}, {"Lunge", 1}, {"Shell", 1}}) {
        SCOPED_TRACE(state);
        sigh.Animator()->Play(state);
        Pass(0.3f);
        EXPECT_EQ(Warnings(), warnings);
        Stun(sigh);
        Frames(1);
        EXPECT_TRUE(IsIn("Dazed", sigh));
        EXPECT_EQ(Warnings(), 0);
        // Waits longer than the attack would have taken. No blow may land late, and the lunge may
        // not move the creature either.
        Pass(1.2f);
        EXPECT_EQ(blows, 0);
        EXPECT_NEAR(sigh.Position().x - middle.x, 1, 0.01);
    }
}

TEST_F(Blows, AnAttackThatIsShorterThanAStepStillHitsOnce) {
    Character& sigh = Striker(1);
    Action<AttackAction>(sigh).Down(0);
    Pass(0.25f);
    // A single step of 0.3 s jumps from the wind-up past the whole time in which the attack can
    // hit. It must still open and close its volume once.
    sigh.Animator()->Update(0.3f);
    Pass(1);
    EXPECT_EQ(blows, 1);

    sigh.status->multiDamageNum.SetBaseValue(2);
    sigh.Animator()->Play("Flurry");
    Pass(1);
    // Three more than before: Flurry may hit repeatedly, and a base value of 2 adds two hits to
    // its first.
    EXPECT_EQ(blows, 4);
    EXPECT_FALSE(HasOpenVolume(sigh));
}

TEST_F(Blows, ASectorHitsWhereItWarned) {
    Character& sigh = Striker(3);
    for (const float stepAside : {0.f, 3.f}) {
        Put(Hero(), 0, 0);
        sigh.Animator()->Play("Sector");
        Pass(0.2f);
        // The second time the hero goes to 1.5, -3. That is about 3.4 m from the creature and
        // within its radius of 4, but some 63 degrees off its aim, so the angle alone saves him
        // and the count stays at 1.
        Put(Hero(), stepAside / 2, -stepAside);
        Pass(1);
        EXPECT_EQ(blows, 1);
    }
}

TEST_F(Blows, ACircleStaysWhereTheTargetStoodAndMayOutlastItsState) {
    Striker(4).Animator()->Play("Shell");
    Pass(0.1f);
    Put(Hero(), -3, 0);
    // At 1.6 s the state is over, but the circle lives for 2 s and must still lie where the hero
    // stood before he moved. At 2.1 s it is gone.
    Pass(1.5f);
    const RangeSignCircle* circle = Scenes::Find<RangeSignCircle>();
    ASSERT_TRUE(circle);
    EXPECT_LT(glm::distance(circle->GetObject().Position(), middle), 0.05);
    Pass(0.5f);
    EXPECT_EQ(Warnings(), 0);
}

TEST_F(Blows, ALungeFollowsItsAimThroughOthersDespitePushes) {
    Character& sigh = Striker(-1.5f);
    const int layer = sigh.GetObject().Layer();
    sigh.Animator()->Play("Lunge");
    Pass(0.5f);
    // During the lunge the creature is on the next layer, which lets it pass through others. The
    // old layer must be back afterwards.
    EXPECT_EQ(sigh.GetObject().Layer(), layer + 1);
    // Would carry the creature 0.3 m sideways if the lunge gave way to pushes.
    Action<BePushAction>(sigh).SetPushSpeed({0, 0, 1}, 3, 0.1f);
    Pass(0.5f);
    // From -1.5 the lunge covers the 3 m of its warning line, straight through the hero, who
    // mustn't be moved by it.
    EXPECT_NEAR(sigh.Position().x - middle.x, 1.5, 0.2);
    EXPECT_NEAR(sigh.Position().z, middle.z, 0.02);
    EXPECT_EQ(sigh.GetObject().Layer(), layer);
    EXPECT_LT(WayFrom(middle), 0.01);
}

}  // namespace
}  // namespace tallivar
