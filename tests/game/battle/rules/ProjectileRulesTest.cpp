// Tests the actions that create and change projectiles, and the rules that a projectile attaches.
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/battle/hit/projectiles/moves/Move.h"
#include "game/battle/rules/AddTriggerBehaviour.h"
#include "game/common/Lists.h"
#include "game/common/geometry/Ground.h"
#include "game/presentation/effects/FXBase.h"
#include "game/presentation/effects/FXManager.h"
#include "game/run/registries/VSProjectileController.h"
#include "game/world/loaders/ProjectileLoadManager.h"
#include "tests/game/battle/rules/RuleArena.h"
#include "tests/support/ContentRoot.h"

namespace tallivar {
namespace {

// Runs rule actions, given as text, in a live run and checks what they leave behind: the headings
// of the shots, the damage dealt, the words that rules say and the state of reused objects. The
// fixture adds its own projectile templates to the assets, and the tests reach the shots through
// the session's list or through the reference that Harpoon returns. LentRules builds on it and
// uses Harpoon to fly a projectile that lends rules to the hero. The words collect in one probe
// that is emptied when read, so a check sees only what was said since the previous read.
class RulesProjectiles : public RuleArena {
protected:
    // The base constructor has already begun the run here, and content_ is built before this body
    // although it is declared last, so its path can be used.
    RulesProjectiles() { The<Assets>().AddRoot(content_.Path()); }

    // Returns a copy of the list, so a caller can clear shots while it loops over them.
    static std::vector<Ref<ProjectileBase>> Flying() { return Session().Projectile->Projectiles(); }

    // Runs the action, returns the directions of the created projectiles in whole degrees, and removes them.
    std::string Headings(std::string_view action) {
        Do(action);
        std::vector<int> headings;
        for (const Ref<ProjectileBase>& shot : Flying()) {
            // The heading is read from the local right axis: FacingDir(me) gives 0, and the
            // direction (0, 0, -1) gives -90.
            headings.push_back(RoundToInt(GetYRotationAngle3D(shot->GetObject().Right())));
            shot->Clear();
        }
        // Sorting the numbers before they become text makes the result independent of the order of
        // creation.
        std::ranges::sort(headings);
        return ToStringJoin(headings, " ");
    }

    // Creates a harpoon with damage 10 and runs the further actions in the same rule, where they
    // can name it NewestCreateProjectileInFrame. They are placed after a comma, so pass at least
    // one. The last projectile in the list is returned, so they must not create another.
    ProjectileBase& Harpoon(std::string_view furtherActions) {
        Do(Format(R"j("CreateLineProjectile(harpoon, here, 9, 1.2, 10, FacingDir(me))", {0})j", furtherActions));
        return *Flying().back();
    }

private:
    // A stone is a harpoon without tags, which is why the split stat adds no shots to it. A drop
    // is a stone with a box collider, which CreateFallDownProjectile needs.
    ContentRoot content_{
        {"templates/projectiles/stone.json", R"({ "include": "harpoon", "ProjectileBase": { "projectileTags": [] } })"},
        {"templates/projectiles/drop.json",
         R"({ "include": "stone", "Collider": { "shape": "Box" }, "Move_LineMove": { "flyHeight": 0 } })"},
        {"templates/projectiles/moon.json", R"({ "ProjectileBase": {}, "Move_RotateTrans": {} })"},
        {"templates/projectiles/cloud.json",
         R"({ "IntervalDamageRandomTargetProjectile": {}, "BattleObjectTrigger": {}, "DamageBattleComponent": {} })"},
        {"templates/projectiles/beam.json",
         R"({ "LaserProjectile": {}, "Collider": {}, "BattleObjectTrigger": {}, "DamageBattleComponent": {} })"},
        {"templates/projectiles/boomerang.json", R"({ "SwingFlyProjectile": {}, "Collider": { "shape": "Sphere", "radius": 0.2 },
                                                      "BattleObjectTrigger": {}, "DamageBattleComponent": {} })"}};
};

// The split stat adds shots, and the fan stays centred on the given direction. Three harpoons with
// split 1 become four; an angle of 0 puts them 10 degrees apart, so the first is at -(4 - 1) * 10
// / 2 = -15. Stones keep their number whatever the split is, and a count of 0 creates nothing.
TEST_F(RulesProjectiles, FansSpreadEvenlyAndOnlyBulletsSplit) {
    struct Case {
        float split;
        std::string_view action, headings;
    };
    for (const auto& [split, action, headings] : std::initializer_list<Case>{
             {0, "CreateLineProjectile(harpoon, here, 1, 5, 1, FacingDir(me))", "0"},
             {1, "CreateLineProjectile(harpoon, here, 1, 5, 1, FacingDir(me))", "-5 5"},
             {2, "CreateLineProjectile(stone, here, 1, 5, 1, FacingDir(me))", "0"},
             {0, "CreateMultiLineFixedAngleProjectile(3, harpoon, here, 1, 5, 1, FacingDir(me), 15)", "-15 0 15"},
             {1, "CreateMultiLineFixedAngleProjectile(3, harpoon, here, 1, 5, 1, FacingDir(me), 0)", "-15 -5 5 15"},
             {0, "CreateMultiLineFixedAngleProjectile(0, harpoon, here, 1, 5, 1, FacingDir(me), 0)", ""},
             {1, "CreateMultiProjectile(stone, 2, 20, MoveData(UnitTransform(me), here, FacingDir(me)), 1)", "-10 10"},
             {2, "CreateParabolicProjectile(harpoon, MoveData(UnitTransform(me), here, FacingDir(me)), RotateData, 1)", "-10 0 10"},
             {0, "CreateMeleeProjectile(stone, here, 1, 1, Direction_SplitRealValue(0, 0, -1))", "-90"},
             {0, "CreateSwingProjectile(3, boomerang, here, FacingDir(me), 5, 1, 1, 1, true, 0)", "-120 0 120"},
         }) {
        // Set for each case, also when it is 0, because the stat would otherwise keep the value of
        // the previous case.
        SetStat(Hero(), Stat::split, split);
        EXPECT_EQ(Headings(Format("\"{0}\"", action)), headings) << action;
    }
}

// The loss counts all hits of one action: two falling projectiles of 7 cost 14 when both land on
// the target, and 7 when only the first does.
TEST_F(RulesProjectiles, EachKindDealsTheDamageGivenByTheRule) {
    Character& target = Target(3);
    struct Case {
        std::string_view action;
        float lost;
    };
    for (const auto& [action, lost] : std::initializer_list<Case>{
             {"CreateFallDownProjectile(2, drop, NearestEnemy(me), 6, 20, 7, 1)", 14},
             {"CreateFallDownProjectile(2, drop, UnitPosition(who), 6, 20, 7, 1)", 7},  // after the first projectile, "who" is its owner
             {"CreateIntervalDamageRangeRandomTargetProjectile(1, cloud, here, 0.7, 0.3, 4, 1, 5, 0)", 8},
             {"CreateLaserProjectile(beam, UnitPoint(me, Common), FacingDir(me), 0.7, 3, 0.25, 0, 5, 0.3)", 9},
             {"CreateBounceProjectile(laugh, me, 2, 4, 0.1, 6, false)", 6},
         }) {
        // The same target takes the hits of all cases, so only the difference belongs to this
        // action.
        const float before = Lost(target);
        // The target is passed as the unit of the event, which is what "who" means when the action
        // starts.
        Do(Format("\"{0}\"", action), target);
        app.Run(1);
        EXPECT_EQ(Lost(target) - before, lost) << action;
        EXPECT_THAT(Flying(), testing::IsEmpty()) << action;
    }
}

// The radius input says a word whenever it is read, and the attached rule says "made" for each
// projectile. Alternating words therefore prove that the first projectile is reported before the
// second radius is read. The 5 shows that the mark is already set when the next action runs, and
// "no" that the creating rule doesn't get the new projectile as its own TriggerProjectile.
TEST_F(RulesProjectiles, EachProjectileIsReportedBeforeTheInputsOfTheNextAreRead) {
    Attach(Write(R"json({ "on": ["OnCreateProjectile"], "if": ["mine"],
                      "do": ["Say(made)", "ModifyProjectileCustomData(TriggerProjectile, mark, Int, 5)"] })json"));
    EXPECT_THAT(
        Do(R"json({ "CreateMultiFollowRotationProjectile": { "num": 2, "projectile": "moon", "followTarget": "UnitTransform(me)", "lifeTime": 1,
                        "rotateSpeed": 90, "moveSpeed": 0, "damageValue": 1, "animationCurveID": 1,
                        "raidus": "Loud(radius, BetweenUnitDistance(me, RangeRandomUnit(here, 1)) + 2)" } },
                      "SayWhole(Int_ProjectileCustomData(NewestCreateProjectileInFrame, mark))", "SayFlag(ProjectileCheck(TriggerProjectile, moon))")json"),
        testing::ElementsAre("radius", "made", "radius", "made", "5", "no"));
    app.Run(0.1f);
    // The radius is a distance plus 2, and the result shows that this distance is 0. With a
    // moveSpeed of 0, the rotation doesn't change the radius.
    EXPECT_NEAR(glm::distance(Flying()[0]->GetObject().Position(), Hero().Position()), 2, 0.01f);
}

TEST_F(RulesProjectiles, AfterAnErrorTheProjectileReturnsToItsPool) {
    for (const char* action : {R"j("CreateFallDownProjectile(1, stone, here, 6, 20, 7, 1)")j",  // the projectile has no box collider
                               R"j("CreateBounceProjectile(stone, me, 2, 4, 0.1, 6, false)")j"}) {
        Do(action);
        // TakeError returns the message only if there is exactly one error. Otherwise it returns a
        // count, and this check fails.
        EXPECT_THAT(TakeError(), testing::HasSubstr("there is no"));
        EXPECT_THAT(Flying(), testing::IsEmpty());
        EXPECT_EQ(ProjectileLoadManager::instance()->CacheParent()->InChildren<ProjectileBase>(), nullptr) << action;
    }
}

// Changes one harpoon, clears it, and then gets the same object from the pool to see that nothing
// is left of the changes.
TEST_F(RulesProjectiles, ChangesLastForOneLife) {
    ProjectileLoadManager::instance()->ClearAllCachePools(false);  // so that the second harpoon is the first one again
    ProjectileBase& shot = Harpoon(R"json(
        "ModifyProjectileDamageRate(NewestCreateProjectileInFrame, 1.5)", "ModifyProjectileDamageRate(NewestCreateProjectileInFrame, 1.5)",
        "ModifyProjectileScale(NewestCreateProjectileInFrame, 2)", "RemoveProjectileComponentTemporary(NewestCreateProjectileInFrame, Move)")json");
    // The two rates multiply: 10 * 1.5 * 1.5 = 22.5. If they were added, the result would be 20.
    EXPECT_EQ(shot.damageComponent->CurrentDamage(*Hero().status), 22.5f);
    EXPECT_EQ(shot.GetObject().LocalScale(), Vec3(2));
    EXPECT_EQ(shot.ComponentManager().FindComponent<Move>(), nullptr);
    // This is the id of the rule that Do wrote, the first one in this test.
    EXPECT_EQ(shot.createByAffixesID, 900001);
    shot.Clear();

    // The addresses must match, or the checks below would look at another object and prove nothing
    // about reuse.
    ASSERT_EQ(&Harpoon(R"j("RemoveProjectileComponentTemporary(NewestCreateProjectileInFrame, Move_LineMove)")j"), &shot);
    EXPECT_EQ(shot.damageComponent->CurrentDamage(*Hero().status), 10);
    // The first life lost this component through the name Move. Here the rule names Move_LineMove,
    // and a Move is still found.
    EXPECT_NE(shot.ComponentManager().FindComponent<Move>(), nullptr);
}

// The rule reads the count after the relaunch action, so the first catch already says 1. Three
// words mean that the event came three times, and the empty list that the boomerang doesn't fly on
// after the limit.
TEST_F(RulesProjectiles, ACaughtBoomerangIsThrownAgainUpToTheLimit) {
    Attach(Write(
        R"json({ "on": ["OnTriggerProjectileTriggerEnd"], "do": ["OnCatchSwingProjectileReLaunch(TriggerProjectile, FacingDir(me), 3)",
                                                                     "SayWhole(Int_ProjectileCustomData(TriggerProjectile, 接取次数))"] })json"));
    Do(R"j("CreateSwingProjectile(1, boomerang, here, FacingDir(me), 10, 1, 20, 25, true, 0)")j");
    app.Run(5);
    EXPECT_THAT(Said(), testing::ElementsAre("1", "2", "3"));
    EXPECT_THAT(Flying(), testing::IsEmpty());
}

TEST_F(RulesProjectiles, ATimerEndsOnlyItsOwnEffect) {
    const auto lollipop = [] { return Loan(Hero().GetObject().InChildren<FXBase>()); };
    Do(R"j("PlayFXAttach(buff_sugar_rush, UnitPoint(me, Talk), 0.5)")j");
    // Releases the first effect while its timer of 0.5 seconds is still running. That timer must
    // not end the second effect, which is played with 0 and has to outlast it.
    lollipop()->ReleaseOver();
    Do(R"j("PlayFXAttach(buff_sugar_rush, UnitPoint(me, Talk), 0)")j");
    const Loan<FXBase> second = lollipop();
    app.Run(1);
    EXPECT_TRUE(second);
    // Removes the second effect, so that the last check can only find the third.
    second->ReleaseOver();

    Do(R"j("PlayFXAttach(buff_sugar_rush, UnitPoint(me, Talk), 0.5)")j");
    app.Run(0.6f);
    EXPECT_FALSE(lollipop());
}

// Tests a projectile that attaches two rules after half a second.
class LentRules : public RulesProjectiles {
protected:
    // The four attached rules each say the name of their event.
    LentRules() {
        for (const char* event :
             {"OnParentGameObjectEnable", "OnParentGameObjectDisable", "OnActiveAddAffixesTrigger", "OnRemoveAddedAffixesTrigger"}) {
            Attach(Write(Format(R"j({{ "on": ["{0}"], "if": ["who == me", "not mine"], "do": ["Say({0})"] }})j", event)));
        }
        // This rule is only written, not attached, so the hero carries it only when a behaviour
        // adds it.
        lent = Write(
            R"j({ "on": ["OnParentGameObjectMoveDelta"], "if": ["TriggerObjectCheck"], "do": ["SayDirection(AddTriggerGOMoveDir)"] })j");
    }

    // Lists the same rule twice, so a successful loan raises Carried to 2. The braces in this text
    // survive because Harpoon inserts it as an argument and not as a format.
    ProjectileBase& Lend(float removeTime) {
        return Harpoon(Format(R"j({{ "AddAddTriggerBehaviour": {{ "projectile": "NewestCreateProjectileInFrame", "delayTime": 0.5,
                                                                  "affixesIDs": [{0}, {0}], "removeTime": {1} }} }})j",
                              lent, removeTime));
    }
    int Carried() const { return Hero().affixesManager->GetCount(lent); }

    int lent = 0;
};

TEST_F(LentRules, AreAttachedAfterTheDelayReceiveMovementAndAreRemovedInTime) {
    Lend(1);
    app.Run(0.45f);
    EXPECT_EQ(Carried(), 0);
    // The delay is 0.5 seconds, so the rules must appear between 0.45 and 0.6 seconds.
    EXPECT_TRUE(RunUntil([&] { return Carried() == 2; }, 0.15f));
    EXPECT_THAT(Said(), testing::ElementsAre("OnActiveAddAffixesTrigger"));
    app.Step();
    // One step gives one movement event, and each of the two copies answers it. The attaching
    // itself was reported once for both.
    EXPECT_THAT(Said(), testing::ElementsAre("1 0 0", "1 0 0"));
    app.Run(1.05f);
    EXPECT_EQ(Carried(), 0);
    // The copies also spoke on the steps in between, so the list holds more than this word.
    EXPECT_THAT(Said(), testing::Contains("OnRemoveAddedAffixesTrigger"));
}

// The delay is 0.5 seconds, so the first flight ends before the rules are attached and the second
// one after. The further second would reveal a delayed attachment that outlives its projectile.
TEST_F(LentRules, EndWithTheProjectileEvenDuringTheDelay) {
    for (const float flight : {0.2f, 0.8f}) {
        ProjectileBase& shot = Lend(0);
        app.Run(flight);
        shot.Clear();
        app.Run(1);
        EXPECT_EQ(Carried(), 0);
        // The projectile goes back to a pool, so a behaviour left on it would act in its next
        // life.
        EXPECT_EQ(shot.Get<AddTriggerBehaviour>(), nullptr);
    }
}

TEST_F(LentRules, AreRemovedOnDisableOnlyIfTheBehaviourSaysSo) {
    for (const bool removeOnDisable : {true, false}) {
        SceneObject& lamp = SceneObject::Make("Lamp");
        // The lamp is inactive while the behaviour is set up, so it first becomes active with all
        // fields filled in.
        lamp.SetActive(false);
        AddTriggerBehaviour& behaviour = lamp.Add<AddTriggerBehaviour>();
        behaviour.affixesIDs = {lent};
        behaviour.defaultTotal = Hero();
        behaviour.removeOnDisable = removeOnDisable;
        behaviour.isSingleTimes = true;
        for (int life = 0; life < 2; ++life) {
            lamp.SetActive(true);
            app.Run(0.1f);
            lamp.SetActive(false);
        }
        // The lamp is activated twice, but isSingleTimes lets the rule be attached only the first
        // time, so 1 remains and not 2.
        EXPECT_EQ(Carried(), removeOnDisable ? 0 : 1);
        Texts expected = {"OnParentGameObjectEnable", "OnActiveAddAffixesTrigger", "OnParentGameObjectDisable",
                          "OnParentGameObjectDisable"};
        // The removal is reported after the attachment and before the first disabling.
        if (removeOnDisable) expected.insert(expected.begin() + 2, "OnRemoveAddedAffixesTrigger");
        EXPECT_EQ(Said(), expected);
        // Destroying the lamp also removes a rule that disabling has left on the hero.
        DestroyNow(lamp);
        EXPECT_EQ(Carried(), 0);
    }
}

}  // namespace
}  // namespace tallivar
