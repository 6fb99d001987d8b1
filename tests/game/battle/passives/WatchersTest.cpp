/*
 * Tests passives that watch what a character's sensors detect. The fixture gives the enemy a ray
 * controller with one sight detection, and Look moves the hero, refreshes the detection and then
 * updates the enemy's skills, so a watcher reacts to the new situation within the same call. The
 * last test goes the other way: a skill of the hero brings its own detection, adds it to her
 * controller and takes it away again.
 */
#include "engine/animation/machines/MachinePlan.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/FieldPath.h"
#include "engine/physics/Sensors.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/buttons/AttackAction.h"
#include "game/battle/actions/states/AttackStateBehaviour.h"
#include "game/battle/character/combat/DodgeManager.h"
#include "game/battle/character/senses/SightSenses.h"
#include "game/battle/character/senses/SteerableDetections.h"
#include "game/world/interaction/reactions/BeInteractiveForOpen.h"
#include "tests/game/battle/passives/PassiveArena.h"

namespace tallivar {
namespace {

// The enemy has a sight sensor, and the hero moves in and out of its range.
class Watchers : public PassiveArena {
protected:
    Watchers() {
        // The controller finds its detection by the name "Eyes", and "." lets the sight sensor use
        // the range sensor on the same object.
        SceneObject& senses = Scenes::Adopt(ReadTree(Json::Parse(R"({
            "RayController": { "handleTypeList": ["SeekTarget"], "detectionList": ["Eyes"] },
            "children": [ { "name": "Eyes", "RangeSensor": { "radius": 6, "layers": ["Hero"] }, "SightSensor": { "range": ".", "layers": ["Hero"] },
                            "Detection3DToSeekTarget": {} } ] })")),
                                            &foe->GetObject());
        foe->rayController = senses.Need<RayController>();
        foe->rayController->Init(*foe);
        foe->Animator()->SetController(The<Assets>().Load<MachinePlan>("keeper"));
    }
    void Look(bool heroIsNear) {
        // The enemy stands at x = 4, so the hero is either 3 m away, inside the radius of 6, or 54
        // m away.
        hero->GetObject().SetPosition({heroIsNear ? 1 : -50, 0, 0});
        // The detection must run before the skills, or they would still judge by the previous
        // position.
        foe->rayController->RayAction(foe->Motor());
        foe->skillManager->UpdateAction(0.11f);
    }
};

TEST_F(Watchers, AFirstTargetStartsTheAttackAndLosingItUsesTheCooldownToo) {
    // Records the press and returns true as the handler's answer.
    foe->actionManager->FindAction<AttackAction>()->onTempDown = [&](float) { return trace("press"), true; };
    SkillAbility& watcher = Add("HasFirstTargetAutoAtkActionAbility", R"("hasCD": true, "skillCD": { "baseValue": 5 })", foe);
    // Only the change from no target to a target presses the button; the second look at the same
    // target adds nothing.
    Look(false), Look(true), Look(true);
    EXPECT_EQ(trace.Take(), "press");
    // Makes the skill ready, as the time has reached the cooldown of 5. Losing the target then
    // uses this up, so the return of the hero finds the skill on cooldown.
    watcher.currentCDTime = 5;
    Look(false), Look(true);
    EXPECT_EQ(trace.Take(), "");
    Look(false);
    // Refilled after the loss this time, so the cooldown is ready when the target appears.
    watcher.currentCDTime = 5;
    Look(true);
    EXPECT_EQ(trace.Take(), "press");
}

TEST_F(Watchers, APointIsOpenWhileReadyAndAShopWhileACustomerIsInView) {
    Add("ZY_ItemSkillAbility", "", foe);
    Add("ShopSkillAbility", "", foe);
    SkillAbility& watcher = Add("StartBattleSkillAbility", R"("clearValue": 1, "readyValue": 2, "detectionValue": 3)", foe);
    auto& point = watcher.GetObject().Add<BeInteractiveForOpen>();
    const auto look = [&](bool heroIsNear) {
        // Resetting the parameter shows whether this look wrote it, instead of returning a value
        // left from the one before.
        foe->Animator()->SetInt("Open", 0);
        Look(heroIsNear);
        return Format("{0} {1} {2}", point.openInteractive, *GetByName(ViewOf(watcher), "currentValue"), foe->Animator()->GetInt("Open"));
    };
    // The point stays closed at its clear value 1 although the hero is near, as it is not ready.
    // The shop has written 1 for the arriving customer.
    EXPECT_EQ(look(true), "False 1 1");
    point.SetStatusForReady();
    // Now that the point is ready, the near hero gives the detection value 3. Open stays 0, since
    // the customer was already in view; it becomes 2 below, when she leaves.
    EXPECT_EQ(look(true), "True 3 0");
    EXPECT_EQ(look(false), "True 2 2");
}

TEST_F(Watchers, ARaidSearchesTheAttacksVolumeAndRemovesItsSensorAgain) {
    SceneObject& object = Scenes::Adopt(ReadTree(Json::Parse(R"({
        "RangeSensor": {}, "DetectionRange3DToCustom": {}, "AttackStartRaidAbility": { "detectionRange3DToCustom": ".", "raidKey": "Dodge" } })")),
                                        &hero->skillManager->GetObject());
    auto& raid = object.Need<Reaction<AttackStateBehaviour&>>();
    const size_t senses = hero->rayController->detectionList.size();
    hero->skillManager->AddSkill(raid);
    // The reset must not add the sensor a second time, so the count grows by exactly one.
    hero->skillManager->ResetSkill();
    EXPECT_EQ(hero->rayController->detectionList.size(), senses + 1);

    AttackStateBehaviour attack;
    // The attack state only points at the hero's first attack, whose volume the raid searches. The
    // enemy 4 m in front is there to be found.
    attack.battleArr.emplace_back().battleObject = &Hub().attacklist.front();
    // Keeps the cost of a dodge from deciding the result.
    hero->dodgeManager->NoCost = true;
    raid.React(attack);
    EXPECT_EQ(hero->Animator()->GetInt("Dodge"), 1);
    hero->skillManager->RemoveSkill(raid);
    EXPECT_EQ(hero->rayController->detectionList.size(), senses);
}

}  // namespace
}  // namespace tallivar
