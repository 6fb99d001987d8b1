// States and triggers that need a sense, a talk point or a target marker, and the optional components of an AI.
#include "engine/core/fields/Fields.h"
#include "engine/graph/Blackboard.h"
#include "game/battle/actions/buttons/SkillAction.h"
#include "game/battle/ai/states/SharedStates.h"
#include "game/battle/character/senses/MemorySenses.h"
#include "game/battle/character/senses/ObstacleSenses.h"
#include "game/battle/feedback/TallivarEffectManager.h"
#include "game/battle/feedback/icons/IconKeepShowForms.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/skills/SkillAbility.h"
#include "game/battle/skills/SkillInterfaces.h"
#include "game/battle/skills/SkillManager.h"
#include "game/config/enums/RunKinds.h"
#include "game/input/receivers/InputReceiver.h"
#include "game/run/loot/VSEnemyRewardController.h"
#include "game/story/talks/UITextShowManager.h"
#include "game/world/interaction/TalkPoint.h"
#include "tests/game/battle/ai/MindTest.h"

namespace tallivar {
namespace {

// A skill with a target marker in front of the creature. All its shots have missed.
class SignSkillAbility final : public SkillAbility, public ISignShow, public IAttackMiss {
public:
    SkillType Type() const override { return SkillType::Release; }
    // The template places this child 1.5 in front of the skill object. The marker test starts from
    // there and waits until the child has come within 1 of the target.
    SceneObject* SignShow() const override { return GetObject().Child("Sign"); }
    // A constant true makes CheckShot hold without a single shot being fired, so the test of
    // missed shots needs no projectile.
    bool MissComplete() const override { return true; }
};
REGISTER(SignSkillAbility);

// Gives the tests three creatures that extend "grin". test_watcher carries the sensors, skills and
// talk point that the triggers ask for, while test_loyal and test_touchy add optional AI
// controllers instead.
class SensingKinds : public MindTest {
protected:
    // The detections for barriers and attacks start switched off (openBarrier and isOpenSeek are
    // false), so a transition that fires shows that they were switched on. The ray of "Horns" is 3
    // long, which reaches a hero at x 6 from a creature at x 4.
    SensingKinds()
        : MindTest({{"templates/creatures/test_watcher.json", R"({
              "include": "grin", "name": "test_watcher",
              "RayController": { "ignoreColliderList": ["."], "handleTypeList": ["Barrier", "GetNoise", "GetHurt", "CheckAttack"],
                                 "detectionList": ["Feeler", "Eyes", "Horns"] },
              "children": [
                { "name": "Actions", "MoveAction": { "NeedBlockDetect": true }, "TalkAction": {}, "TalkPoint": {} },
                { "name": "Skills", "children": [ { "name": "Point", "SignSkillAbility": { "skillID": "Point" },
                                                    "children": [ { "name": "Sign", "position": [-1.5, 0, 0] } ] },
                                                  { "name": "Dive", "GroundDashKeepSkillAbility": { "skillID": "Dive" } } ] },
                { "name": "Feeler", "RaySensor": { "layers": ["Scenery", "BarrierMain"], "seesVolumes": false }, "Detection3DToBarrier": { "openBarrier": false } },
                { "name": "Eyes", "RangeSensor": { "radius": 9, "layers": ["Enemy"] }, "SightSensor": { "range": ".", "blockedBy": ["Scenery"] },
                  "Detection3DToCheckAttack": { "isOpenSeek": false } },
                { "name": "Horns", "position": [0, 0.8, 0], "RaySensor": { "layers": ["HeroHurt"], "direction": "Right", "length": 3 },
                  "DetectionRay3DToCustom": { "autoCheck": true } } ] })"},
                    {"templates/creatures/test_loyal.json", R"({ "include": "grin", "name": "test_loyal",
                        "AIControllerExtraWithLockTarget": { "sourceTarget": "Home" }, "children": [ { "name": "Home" } ] })"},
                    {"templates/creatures/test_touchy.json", R"({ "include": "grin", "name": "test_touchy",
                        "AIControllerExtraWithBeDamageSetTarget": {}, "AIControllerExtraWithTargetShow": {}, "AIControllerExtraWithCallAlley": {} })"}}) {
        BeginWith();
        MakeTough(Hero());
    }

    // The handle must be named in the template's handleTypeList, as "GetNoise" is for
    // RayHandle3DToGetNoise, because the result is dereferenced at once.
    template <class Handle>
    static Handle& Sense(const Character& who) {
        return *Ref(who.rayController->GetRayHandle<Handle>());
    }
    // Applies the damage of the attacker's first attack object straight to the victim, so no swing
    // has to play and no colliders have to meet. The attacker needs at least one entry in
    // attacklist, since front() of an empty list is undefined.
    static void Hit(const Character& attacker, Character& victim) {
        const BattleObjectManager& hub = *attacker.battleObjectManager;
        hub.attacklist.front().battleTrigger->GetBattleComponent<DamageBattleComponent>()->ManualDamage(victim);
    }
    // A creature that attacks other enemies.
    Character& Brute(float x, float z) {
        Character& brute = Puppet("sigh", x, z);
        brute.status->attackList = {EntityTag::Enemy};
        MakeTough(brute);
        return brute;
    }
};

// Each mind starts in A and moves to B when the trigger holds. B sets the state value to 7, which
// tells from outside whether the trigger has fired.
TEST_F(SensingKinds, TriggersBecomeTrueOnceThereIsSomethingToSense) {
    const struct {
        // Both texts are pasted into JSON behind "when" or "is", so they may bring further keys.
        // The row with "Horns" becomes { "to": "B", "when": "CollisionCheck", "value": "Horns" }.
        // A trigger without a node form leaves node empty.
        std::string trigger, node;
        std::function<void(Character&)> happens;
    } rows[] = {
        {R"("SeekNoise")", R"("SeekNoiseConditionNode")",
         [](Character& who) { Sense<RayHandle3DToGetNoise>(who).GetNoiseTrans(who.Position()); }},
        {R"("HurtTarget")", R"("HurtTargetConditionNode")", [](Character& who) { Hit(Hero(), who); }},
        {R"("ReactionTarget")", "", [](Character& who) { who.AIController->Targets().SetCurrentReactionTar(&Hero().GetObject()); }},
        {R"("Talk")", R"("TalkConditionNode")", [](Character& who) { who.GetObject().NeedInChildren<TalkPoint>().SetTalk(true); }},
        {R"("CollisionCheck", "value": "Horns")", "", [&](Character&) { Put(Hero(), 6, 0); }},
        {R"("ControlByPlayer")", "", [](Character& who) { who.GetObject().Add<InputReceiver>(); }},
        {R"("SeekExp")", "",
         [&](Character&) { Session().Reward->CreateRewardObjectAt(RewardInfoType::Experience, -1, 1, middle + Vec3(-6, 0, 0)); }},
        {R"("SkillReleasing", "value": "Burst")", R"("SkillReleasingConditionNode", "skillId": "Burst")",
         [](Character& who) { Action<SkillAction>(who).Down(0); }},
    };
    for (const auto& row : rows) {
        const std::string states = R"("A": { "start": true, "go": [{ "to": "B", "when": )" + row.trigger +
                                   R"( }] }, "B": { "do": [{ "StateChange": { "enter": 7 } }] })";
        const std::string nodes = R"("A": { "is": "IdleStateNode", "isStart": true, "exit": ["If"] }, "If": { "pass": ["B"], "is": )" +
                                  row.node + R"( }, "B": { "is": "StateChangeStateNode", "stateValue": 7 })";
        // For an empty node the whole graph text is left empty too, because nodes would then hold
        // an "is" without a value, which is broken JSON.
        WithBoth(
            states, row.node.empty() ? "" : nodes,
            [&](Character& who) {
                Pass(0.1f);
                EXPECT_NE(StateValue(who), 7) << "too early";
                row.happens(who);
                Pass(0.1f);
                EXPECT_EQ(StateValue(who), 7);
                who.GetObject().NeedInChildren<TalkPoint>().SetTalk(false);
            },
            "test_watcher");
        // Removes the orb of the "SeekExp" row, which would otherwise still lie there for the rows
        // after it.
        Session().Reward->Reset();
    }
}

// A and B both walk, so what sets them apart is the transition that asks for the barrier. In B
// nothing waits for it any more.
TEST_F(SensingKinds, ABarrierIsDetectedOnlyWhileATransitionWaitsForIt) {
    WithBoth(
        R"("A": { "start": true, "do": [{ "Walk": { "enter": 1, "tick": 1 } }], "go": [{ "to": "B", "when": "Barrier" }] },
           "B": { "do": [{ "StateChange": { "enter": 7 } }, { "Walk": { "enter": 1, "tick": 1 } }] })",
        R"("A": { "is": "WalkStateNode", "isStart": true, "exit": ["If"] }, "If": { "is": "BarrierConditionNode", "pass": ["B"] },
           "B": { "is": "StateChangeStateNode", "stateValue": 7 })",
        [&](Character& who) {
            Put(Hero(), 0, -6);
            Pass(0.2f);
            EXPECT_NE(StateValue(who), 7);
            EXPECT_TRUE(RunUntil([&] { return StateValue(who) == 7; }, 6));
            // The flag was false in the template, had to be switched on for B to be reached, and
            // must be false again now that the waiting transition is left behind.
            EXPECT_FALSE(who.rayController->GetRayDetection<Detection3DToBarrier>()->openBarrier);
        },
        "test_watcher");
}

TEST_F(SensingKinds, ACreatureNoticesAnAttackAndFlees) {
    Character& brute = Brute(2, 0);
    WithBoth(
        R"("Look": { "start": true, "do": [{ "CheckAttack": { "enter": 5, "tick": 60 } }], "go": [{ "to": "Run", "when": "CheckAttack" }] },
           "Run": { "do": [{ "CheckAttack": { "enter": 5, "tick": 60 } }, { "InputDirDodgeAttack": {} }] })",
        R"("Look": { "is": "CheckAttackStateNode", "isStart": true, "range": 5, "frequency": 100, "exit": ["Seen"] },
           "Seen": { "is": "CheckAttackConditionNode", "pass": ["Run"] }, "Run": { "is": "InputDodgeAttackStateNode" })",
        [&](Character& who) {
            Pass(0.4f);
            EXPECT_NEAR(PlaceOf(who).x, 4, 0.1f);
            Put(brute, 2, 0);
            // This makes the brute attack. The creature then has 2 s to get from x 4 past 5.5,
            // which leads away from the brute at x 2.
            brute.Animator()->SetFloat("Angry", 1);
            Pass(2);
            EXPECT_GT(PlaceOf(who).x, 5.5f);
            // Both runs share the one brute. If it were still attacking when the second run
            // begins, the first check there, that the creature stays at x 4, could fail.
            brute.Animator()->SetFloat("Angry", 0);
        },
        "test_watcher");
}

TEST_F(SensingKinds, ANoiseAheadIsFollowedAndOneBehindIsForgotten) {
    WithBoth(
        R"("A": { "start": true, "do": [{ "SeekNoise": {} }] })",
        R"("A": { "is": "SeekNoiseStateNode", "isStart": true, "exit": ["Again"] }, "Again": { "is": "WaitConditionNode", "pass": ["A"] })",
        [&](Character& who) {
            auto& hearing = Sense<RayHandle3DToGetNoise>(who);
            // The creature faces the negative x side, so this noise is ahead of it and 2 to the
            // side. Following it gives the movement a positive z, and the noise is kept.
            hearing.GetNoiseTrans(who.Position() + Vec3(-2, 0, 2));
            Frames(3);
            EXPECT_GT(who.Motor()->CurrentDir().z, 0);
            EXPECT_TRUE(hearing.NoiseTrans());

            // Now the noise comes from behind its back. Within 3 frames it is dropped, yet the
            // creature still turns round, which the positive Facing shows a little later.
            hearing.GetNoiseTrans(who.Position() + Vec3(2, 0, 0));
            Frames(3);
            EXPECT_FALSE(hearing.NoiseTrans());
            Pass(0.1f);
            EXPECT_GT(who.Facing(), 0);
        },
        "test_watcher");
}

TEST_F(SensingKinds, ATargetMarkerMovesToTheTarget) {
    WithBoth(
        R"("A": { "start": true, "do": [{ "SkillSign": { "tick": "Point" } }],
                  "go": [{ "to": "B", "when": "SignArrive", "value": ["Point", 1] }] }, "B": { "do": [{ "StateChange": { "enter": 7 } }] })",
        R"("A": { "is": "SkillSignStateNode", "isStart": true, "skillId": "Point", "exit": ["If"] },
           "If": { "is": "SignArriveConditionNode", "triggerDis": 1, "pass": ["B"] }, "B": { "is": "StateChangeStateNode", "stateValue": 7 })",
        [&](Character& who) {
            // The marker needs time to travel: after 0.3 s it must not have arrived yet, and 3 s
            // later at the latest it must.
            Pass(0.3f);
            EXPECT_NE(StateValue(who), 7);
            EXPECT_TRUE(RunUntil([&] { return StateValue(who) == 7; }, 3));
        },
        "test_watcher");
}

TEST_F(SensingKinds, TriggersDetectMissedShotsAndFinishedDives) {
    Character& who = Subject(4, 0, "test_watcher");
    // Two start states make two separate paths in one mind, so "Missed" and "Landed" can be active
    // at the same time.
    GiveMind(who, R"("Shot": { "start": true, "go": [{ "to": "Missed", "when": "CheckShot", "value": "Point" }] }, "Missed": {},
                     "Dive": { "start": true, "go": [{ "to": "Landed", "when": "GroundDashEnter", "value": "Dive" }] }, "Landed": {})");
    Frames(2);
    EXPECT_TRUE(MindIsIn(who, "Missed"));
    EXPECT_FALSE(MindIsIn(who, "Landed"));
    // Updates the skill once by hand instead of casting it. That is enough for GroundDashEnter to
    // hold in the next frame.
    who.skillManager->GetSkillAbility("Dive")->ReleaseUpdate({});
    Frames(1);
    EXPECT_TRUE(MindIsIn(who, "Landed"));
}

TEST_F(SensingKinds, ASpeechBubbleIsShownWhileItsStateIsActive) {
    // With equal bounds the wait lasts 1 s without any chance in it. The checks at 0.5 s and 2 s
    // thus lie clearly inside and after the talking state.
    WithBoth(
        R"("A": { "start": true, "do": [{ "Talk": { "enter": ["Hello", false] } }], "go": [{ "to": "B", "when": "Wait", "value": [1, 1] }] }, "B": {})",
        R"("A": { "is": "TalkStateNode", "isStart": true, "talkContext": "Hello", "exit": ["If"] },
           "If": { "is": "WaitConditionNode", "rangeMin": 1, "rangeMax": 1, "pass": ["B"] }, "B": { "is": "IdleStateNode" })",
        [&](Character& who) {
            const auto isSpeaking = [&] {
                return UITextShowManager::Current()->GetActiveTalkBox(who.GetObject().NeedInChildren<TalkPoint>()) != nullptr;
            };
            Pass(0.5f);
            EXPECT_TRUE(isSpeaking());
            Pass(1.5f);
            EXPECT_FALSE(isSpeaking());
        },
        "test_watcher");
}

// The first creature is hit and remembers its attacker. Both creatures then target that attacker.
TEST_F(SensingKinds, AnAttackerOfOneMemberBecomesTheTargetOfTheGroup) {
    Character& brute = Brute(-2, -2);
    Character &first = Subject(4, 0, "test_watcher"), &second = Subject(4, -3, "test_watcher");
    // The second creature keeps its own list: it gets the brute as a target through the group and
    // not from a hit.
    first.status->attackList = {EntityTag::Player, EntityTag::Enemy};

    auto& minds = SceneObject::Make("Minds").Add<AIControllerGroup>();
    minds.list = {first.AIController, second.AIController};
    auto& graphs = SceneObject::Make("Graphs").Add<NodeGraphGroup>();
    Frames(1);
    // The mind looks its group up as "@pack" and the node graph as groupKey "graphs", both in the
    // first creature's variables. The entries are therefore set before either graph is handed
    // over.
    first.GetObject().GetOrAdd<GraphVariables>().Set("pack", GraphValue(&minds));
    first.Get<GraphVariables>()->Set("graphs", GraphValue(&graphs));

    const std::string retaliation = R"("Struck": { "is": "HurtTargetConditionNode", "pass": ["Turn"] },
        "Turn": { "is": "BeHurtedToGetTargetStateNode", "groupKey": "graphs" })";
    const std::string waiting = R"("Wait": { "is": "IdleStateNode", "isStart": true, "exit": ["Struck"] }, )";
    SceneObject& firstNodes = GiveNodes(first, waiting + retaliation);
    SceneObject& secondNodes = GiveNodes(second, R"("Wait": { "is": "IdleStateNode", "isStart": true })");
    // The machines exist once GiveNodes has returned, so the list is filled here, and Init follows
    // when both are in it.
    graphs.list = {firstNodes.Get<FSMGraphMachine>(), secondNodes.Get<FSMGraphMachine>()};
    graphs.Init();
    GiveMind(first, R"("Wait": { "start": true, "go": [{ "to": "Turn", "when": "HurtTarget" }] },
                       "Turn": { "do": [{ "BeHurtedToGetTarget": { "enter": "@pack" } }] })");
    Pass(0.1f);
    for (const Character* who : {&first, &second}) EXPECT_EQ(who->AIController->AITarget(), &Hero().GetObject());

    Hit(brute, first);
    Pass(0.1f);
    for (const Character* who : {&first, &second}) EXPECT_EQ(who->AIController->AITarget(), &brute.GetObject());
    for (const SceneObject* nodes : {&firstNodes, &secondNodes}) EXPECT_EQ(nodes->Need<FSMGraphMachine>().AITarget(), &brute.GetObject());
}

// ---- Optional components of an AI

TEST_F(SensingKinds, ALockedTargetIsKeptAfterARevive) {
    // The second round spawns the template again after Despawn, so a lock that was lost with the
    // first life would show up there.
    for (int life = 0; life < 2; ++life) {
        Character& who = Spawn("test_loyal", 4, 0);
        Frames(2);
        SceneObject* home = who.GetObject().Child("Home");
        EXPECT_EQ(who.AIController->AITarget(), home) << life;
        who.AIController->SetEnabled(false);
        who.AIController->SetEnabled(true);
        Frames(2);
        EXPECT_EQ(who.AIController->AITarget(), home) << life;
        who.Despawn();
    }
}

TEST_F(SensingKinds, WithoutATargetTheAttackerIsTargetedAndAnIconIsShown) {
    Character& brute = Brute(-2, 0);
    Character& who = Subject(4, 0, "test_touchy");
    // With no tags to pick targets from by itself, the creature can't fill the gap after ClearTar
    // with the hero, and the brute must come from the hit.
    who.status->autoAttackList = {};
    MakeTough(who);
    AITargetKeeper& targets = who.AIController->Targets();
    Hit(brute, who);
    EXPECT_EQ(targets.TarTrans(), &Hero().GetObject()) << "it had a target";
    targets.ClearTar();
    Hit(brute, who);
    EXPECT_EQ(targets.TarTrans(), &brute.GetObject());

    const auto marks = [] {
        const IconKeepShowManager& icons = *TallivarEffectManager::instance()->iconKeepShow;
        return icons.EffectLayer().AllInChildren<IconKeepShowFormBase>().size();
    };
    // With no reaction time the next SeekReaction can complete at once. Setting the reaction
    // target alone must not show an icon yet.
    targets.reactionTime = 0;
    targets.SetCurrentReactionTar(&Hero().GetObject());
    EXPECT_EQ(marks(), 0u);
    // Two calls for the same target must leave one icon, not one for each call.
    targets.SeekReaction(1);
    targets.SeekReaction(1);
    EXPECT_EQ(marks(), 1u);
}

}  // namespace
}  // namespace tallivar
