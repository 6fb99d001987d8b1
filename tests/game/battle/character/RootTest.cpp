/*
 * Follows a battle character through first initialisation, death, revival and despawn, and checks
 * the registry that finds characters, the capsule size, the content check and the playing speed of
 * a simple controller's figure. Order is checked with a trace: callbacks append a word, and Take
 * returns the words in the order they came, joined by spaces, and empties the trace. Frames and
 * engine.Run are what let time pass, so steps between two such calls belong to the same frame.
 * That matters for the searches, whose answers may be held until the next frame.
 */
#include <algorithm>

#include "engine/animation/figures/Figure.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/Random.h"
#include "engine/core/The.h"
#include "engine/physics/Collider.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/ai/CharacterTotalControllerUtility.h"
#include "game/battle/ai/TargetUtility.h"
#include "game/battle/character/FindTotalManager.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/combat/DodgeManager.h"
#include "game/battle/character/looks/AnimatorEventsController.h"
#include "game/battle/character/looks/CustomAnimator.h"
#include "game/battle/character/motion/CharacterMotor.h"
#include "game/battle/character/senses/RayController.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/battle/skills/SkillAbility.h"
#include "game/battle/skills/SkillManager.h"
#include "game/spare/battle/character/SimpleTotalController.h"
#include "tests/game/battle/character/CharacterTest.h"

namespace tallivar {
namespace {

class Root : public CharacterTest {
protected:
    // Records the four steps of a death. A full death gives "dying played dead despawn", and a
    // step that is missing or repeated shows as a missing or repeated word.
    void Watch(Character& who) {
        who.onDeadAction1.Always([this] { trace("dying"); });
        who.onDeadAction2Before.Always([this] { trace("played"); });
        who.onDeadAction2.Always([this] { trace("dead"); });
        who.onDespawn.Add(&who, [this] { trace("despawn"); });
    }

    static FindTotalManager& Registry() { return *FindTotalManager::Instance(); }
};

// These add to the trace when their part is initialised.
struct TracedSense : RayDetection3D {
    void Init() override { The<Trace>()("senses"); }
    bool CheckToRay(GravityMotor*) override { return false; }
    void RayToGetHit() override {}
    Sensor* GetSensor() override { return nullptr; }
};
struct TracedSkill : SkillAbility {
    SkillType Type() const override { return SkillType::Passive; }
    void Init(CharacterTotalController&) override { The<Trace>()("skills"); }
};
struct TracedAction : ActionBase {
    void Init() override { The<Trace>()("actions"); }
};
struct TracedReaction : AnimationEvent {
    void Init(AnimatorEventsController&) override { The<Trace>()("events"); }
    void AnimationEnter(AnimatorEventsController&) override {}
};

TEST_F(Root, AfterAWarmUpThePartsAreInitialisedInOrderAtTheFirstRevive) {
    // While this scope is open, a new character is neither initialised nor registered, which the
    // null reference below confirms. The work is left to the first ReviveHandle, so the traced
    // parts can still be added in between.
    auto scope = Character::EnterWarmupInitSuppressScope();
    Character& sigh = Make({.components = R"("DodgeManager": {}, "SkillManager": {}, "ActionManager": {}, "RayController": {},)"});
    scope.Dispose();
    EXPECT_EQ(Registry().GetTotalReference(sigh), nullptr);

    // A sense has to be entered in the detection list by hand. The skill and the action are only
    // added to the character's object, and the reaction to the object that holds the event
    // controller.
    sigh.rayController->detectionList.emplace_back(sigh.GetObject().Add<TracedSense>());
    sigh.GetObject().Add<TracedSkill>();
    sigh.GetObject().Add<TracedAction>();
    sigh.animEventController->GetObject().Add<TracedReaction>();
    Trace& told = The<Trace>();
    sigh.status->EnhanceSlotValue.onValueChanged.Add(&sigh, [&] { told("status"); });
    sigh.dodgeManager->ValueManager.OnChargeChanged.Add(&sigh, [&] { told("dodge"); });
    sigh.status->onHPChange.Add(&sigh, [&] { told("health"); });
    // This event belongs to the class and not to one character, so a second character registered
    // during the test would add to the trace as well.
    Character::OnAddTotal().Add(&sigh, [&] { told("registered"); });
    sigh.onReviveAction1.Always([&] { told("revived"); });
    sigh.ReviveHandle(0.5f);
    // "registered" comes twice, once at the end of the initialisation and once in the revive that
    // follows the health change. The registry must still hold the character a single time, as the
    // size of 1 below shows.
    EXPECT_EQ(told.Take(), "status senses skills actions dodge events registered health registered revived");
    EXPECT_EQ(sigh.status->HP(), 7.5f);
    EXPECT_EQ(Registry().GetTotalRecycle(EntityTag::Enemy)->size(), 1);
}

TEST_F(Root, AReviveRestoresTheCharacterInAFixedOrder) {
    Character& sigh = Make({.components = R"("DodgeManager": {},)"});
    // Read before the death, because a corpse is on another layer and the comparison needs the
    // original one.
    const int ownLayer = sigh.GetObject().Layer();
    // Writes the step and then a word for each condition that holds at that moment. "corpse:
    // dying" therefore also says that the layer has changed, the character is hidden and its first
    // body trigger is off.
    const auto tell = [&](const char* step) {
        const bool isStruck = sigh.battleObjectManager->bodyList[0].battleTrigger->Enabled();
        trace(Format("{0}:{1}{2}{3}{4}", step, sigh.DeadStart() ? " dying" : "", sigh.GetObject().Layer() == ownLayer ? " solid" : "",
                     sigh.status->isHide ? "" : " seen", isStruck ? " struck" : ""));
    };
    sigh.onDeadAction1.Always([&] { tell("death"); });
    sigh.Eliminate();
    Frames(5);
    // Called directly, so the test need not wait for the dying animation to finish.
    sigh.DeadHandle();
    tell("corpse");
    // These handlers are added after the death, so they record only what the revive raises.
    sigh.status->onHPChange.Add(&sigh, [&] { tell("health"); });
    Character::OnAddTotal().Add(&sigh, [&] { tell("registered"); });
    sigh.onReviveAction1.Always([&] { tell("revived"); });
    sigh.ReviveHandle();
    // The revive ends the dying state and restores the layer before it changes the health. The
    // character is shown and can be struck again before it is registered, so listeners to the
    // registration find it complete.
    EXPECT_EQ(trace.Take(),
              "death: solid seen struck corpse: dying health: solid registered: solid seen struck revived: solid seen struck");
}

// A character tagged BeBroken or Eternal stops after "dying" and stays registered. A revive does
// not cancel the wait of the earlier death: its "played" still arrives, but no "dead" follows from
// it. With a second death after the revive, "played" comes twice, yet "dead" and "despawn" come
// once.
TEST_F(Root, TheStepsOfADeathDependOnTagsAndRevives) {
    const struct {
        const char* tags;
        void (*meanwhile)(Character&);
        const char* told;
    } cases[] = {
        {R"(["Enemy"])", [](Character&) {}, "dying played dead despawn"},
        {R"(["BeBroken"])", [](Character&) {}, "dying"},
        {R"(["Enemy", "Eternal"])", [](Character&) {}, "dying"},
        {R"(["Enemy"])", [](Character& c) { c.ReviveHandle(); }, "dying played"},
        {R"(["Enemy"])", [](Character& c) { c.ReviveHandle(), c.Eliminate(); }, "dying dying played played dead despawn"},
    };
    for (const auto& [tags, meanwhile, told] : cases) {
        Character& sigh = Make({.tags = tags});
        Watch(sigh);
        sigh.Eliminate();
        Frames(10);
        // Ten frames after the blow the dying animation is still running, so a revive here falls
        // between "dying" and "played".
        meanwhile(sigh);
        engine.Run(3);
        EXPECT_EQ(trace.Take(), told) << tags;
        // The end of the expected text doubles as the expectation for the registry: only a
        // character that despawned may be gone from it.
        EXPECT_EQ(Registry().GetTotalReference(sigh) == nullptr, std::string_view(told).ends_with("despawn")) << told;
    }
}

TEST_F(Root, ADeathThatNeverFinishesItsAnimationEndsAfterElevenSeconds) {
    Character& sigh = Make();
    Watch(sigh);
    sigh.customAnimator->SetSpeed(0);
    // Nothing calls Eliminate here. Being placed at a height of -10 is what kills the character,
    // and with an animation speed of 0 only the time limit can end the death. The two runs place
    // that limit between 10.9 and 11.2 seconds.
    sigh.GetObject().SetPosition({0, -10, 0});
    engine.Run(10.9);
    EXPECT_EQ(trace.Take(), "dying");
    engine.Run(0.3);
    EXPECT_EQ(trace.Take(), "played dead despawn");
}

TEST_F(Root, ALyingCapsuleSwapsRadiusAndHeight) {
    Character& sigh = Make();
    sigh.GetCollider()->SetShape({.kind = ShapeKind::Capsule, .radius = 0.5f, .height = 3, .axis = CapsuleAxis::X});
    sigh.GetObject().SetLocalScale(Vec3(2));
    // The capsule lies along X, so its length counts as width. The radius is half the length times
    // the scale, 3 / 2 * 2 = 3, and the height is the diameter times the scale, 2 * 0.5 * 2 = 2.
    EXPECT_EQ(Vec2(sigh.Radius(), sigh.Height()), Vec2(3, 2));
    // The radius is written to the shape's height as a diameter, 2 * 1 = 2, without regard to the
    // scale of 2.
    sigh.SetRadius(1);
    EXPECT_EQ(sigh.GetCollider()->GetShape().height, 2);
}

TEST_F(Root, TheContentCheckNamesWhatIsMissing) {
    const DetachedTree bare = ReadTree(Json::Parse(R"({ "CharacterTotalController": {}, "CharacterStatus": { "statusID": 7 } })"));
    std::vector<std::string> faults;
    bare->Need<Character>().Check(faults);
    using testing::HasSubstr;
    // ElementsAre also fixes the order and the number of the faults, so a new check that fails on
    // this bare character has to be added here.
    EXPECT_THAT(faults, testing::ElementsAre(HasSubstr("CustomAnimator"), HasSubstr("row 7"), HasSubstr("ChangeLayer"),
                                             HasSubstr("BattleObjectManager")));

    // The key "Dies" has an entry in the effect manager and "Dead" has none, so exactly one fault
    // is expected.
    const DetachedTree mute = ReadTree(Json::Parse(R"({ "FXDeadAction": { "fxList": [{ "fxKey": "Dies" }, { "fxKey": "Dead" }] },
                                                        "CharacterFXManager": { "fxCmdList": [{ "key": "Dies", "fxGo": "." }] } })"));
    // Check appends to the list, so the faults of the first tree have to go.
    faults.clear();
    mute->InChildren<SelfChecking>(Inactive::Too)->Check(faults);
    EXPECT_THAT(faults, testing::ElementsAre(HasSubstr("Dead")));
}

TEST_F(Root, RadiusQueriesFindWhatASearchOfEverythingFinds) {
    // A fixed seed makes a failure repeatable.
    Random dice(5);
    std::vector<Ref<Character>> all;
    for (int count = 0; count < 120; ++count) {
        const char* tags[] = {R"(["Enemy"])", R"(["Elite", "Enemy"])", R"(["Elite"])", R"(["NPC"])"};
        const std::string json = std::string(R"({ "CharacterTotalController": { "entityTags": )") + tags[count % 4] + "} }";
        all.emplace_back(Put(json, dice.InsideUnitSphere() * 25.f).Need<Character>());
    }
    const EntityTagList wanted{EntityTag::Enemy, EntityTag::Elite};
    for (int round = 0; round < 100; ++round) {
        const Vec3 centre = dice.InsideUnitSphere() * 20.f;
        // The first round uses a radius that takes in everyone, which tests a search far larger
        // than the populated area.
        const float radius = round == 0 ? 1e30f : dice.Range(0.f, 15.f);
        const Character* excluded = all.back().Get();
        std::vector<Character*> expected;
        for (const Ref<Character>& one : all) {
            // Height is left out of the distance, and a character exactly on the radius counts as
            // near.
            const bool isNear = one && glm::length((one->Position() - centre) * Vec3(1, 0, 1)) <= radius;
            if (isNear && one != excluded && one->EntityTags().HasAny(wanted)) expected.push_back(one.Get());
        }
        const TotalList found = Registry().QueryTargetsRecycle(TargetQuery::Radius(wanted, centre, radius, excluded, round % 3 != 2));
        // The order is free but duplicates are not: a character tagged both Elite and Enemy
        // matches twice and must still be listed once.
        ASSERT_THAT(*found, testing::UnorderedElementsAreArray(expected)) << round;

        // A character is destroyed or unregistered during the frame. Sometimes another one moves, which affects searches from the next
        // frame on.
        round % 2 ? DestroyNow(all.back()->GetObject()) : Registry().RemoveTotal(*all.back());
        all.pop_back();
        // Rounds 1 to 5 run within one frame, so a removal has to take effect on searches without
        // waiting for the next. The loop removes the last 100 of 120 characters, so the one moved
        // here always exists.
        if (round % 5 != 0) continue;
        all[0]->GetObject().SetPosition(dice.InsideUnitSphere() * 25.f);
        Frames(1);
    }
}

TEST_F(Root, TargetSearchesPreferWhoWalksAwayAndAreCachedForAFrame) {
    Character& self = Make({.tags = R"(["Player"])"});
    Character& far = Make({.position = {8, 0, 0}});
    Character& near = Make({.position = {2, 0, 0}});
    const EntityTagList enemies{EntityTag::Enemy};
    EXPECT_EQ(Registry().GetTotalNearest(self, &enemies), &near);
    near.motor->SetPushVe({-1, 0});
    // No frame has passed since the previous search, so this one is worked out anew. The push on
    // the character at 2 makes the one at 8 win.
    EXPECT_EQ(Registry().GetTotalNearest(self, &enemies), &far);
    EXPECT_EQ(TargetUtility::GetTarget(self, FindTargetType::FacingNearest, enemies, 20), &far);

    // A character exactly at the limit is not found: a limit of 2 leaves out the one at 2, and a
    // limit of 8 the one at 8. The empty answer is not kept, but the next one is, so a limit of 20
    // still gives the near character until a frame has passed.
    EXPECT_EQ(TargetUtility::GetTarget(self, FindTargetType::AroundFarthest, enemies, 2), nullptr);
    EXPECT_EQ(TargetUtility::GetTarget(self, FindTargetType::AroundFarthest, enemies, 8), &near);
    EXPECT_EQ(TargetUtility::GetTarget(self, FindTargetType::AroundFarthest, enemies, 20), &near);
    Frames(1);
    EXPECT_EQ(TargetUtility::GetTarget(self, FindTargetType::AroundFarthest, enemies, 20), &far);

    near.motor->SetPushVe({});
    EXPECT_EQ(Registry().GetTotalNearest(self, &enemies), &near);
    near.GetObject().SetActive(false);
    EXPECT_EQ(Registry().GetTotalNearest(self, &enemies), &far);
    EXPECT_EQ(TargetUtility::GetTarget(self, FindTargetType::AroundNearest, enemies, 20), &far);
}

TEST_F(Root, ASimpleTotalControllerSlowsItsFigure) {
    auto& simple =
        Put(R"({ "SimpleTotalController": { "anima": "." }, "Figure": { "skeleton": "sigh" }, "CustomAnimatorForAnimation": {} })")
            .Need<SimpleTotalController>();
    simple.TimeScale(0.25f);
    EXPECT_EQ(simple.anima->timeScale, 0.25f);
    simple.StopTimeScale();
    EXPECT_EQ(simple.anima->timeScale, 1);

    // The value is a percentage added to the speed: 2 * (1 + 50 / 100) = 3.
    simple.customAnimator->AnimSpeedValue().SetBaseValue(50);
    simple.customAnimator->SetSpeed(2);
    EXPECT_EQ(simple.anima->GetTracks().timeScale, 3);
}

}  // namespace

}  // namespace tallivar
