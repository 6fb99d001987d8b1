// The states and triggers of state graphs, and the nodes with the same functions.
#include "game/battle/ai/AIControllerGroup.h"
#include "game/battle/ai/nodes/FSMNodes.h"
#include "game/battle/ai/states/SharedStates.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/spare/battle/ai/RangeRecords.h"
#include "game/spare/battle/ai/states/SetAnimParamState.h"
#include "tests/game/battle/ai/MindTest.h"

namespace tallivar {
namespace {

// Fixture for creatures whose graph has nothing but the Sense state until the test adds its own
// states or nodes, so the test decides what the creature does. Places are offsets from middle, and
// WithBoth puts the hero at (0, 0).
class MindKinds : public MindTest {
protected:
    MindKinds() {
        BeginWith();
        Qa("/tgm 1");
    }
};

TEST_F(MindKinds, StatesMoveAndChangeTheCharacter) {
    // Makes a check that the creature is near a point on the ground plane. The inner lambda copies
    // x, z and within because it runs after this call has returned. With a limit of 0.05 around
    // (4, 0) it proves that the creature has not left its starting place.
    const auto at = [&](float x, float z, float within = 0.45f) {
        return [=, this](Character& who) { return glm::distance(PlaceOf(who), Vec2(x, z)) <= within; };
    };
    // A row gives one behaviour as a state, as a node or as both. The creature starts at x = 4
    // with the hero at 0, so walking at full intensity for 0.5 s covers 1.6 and ends at 2.4, while
    // intensity 0.5 covers 0.8 and ends at 3.2. Moving to a radius of 3 stops just inside it, near
    // 2.8, and leaving to a radius of 6 stops just outside it, near 6.2. At this place a negative
    // facing is toward the hero and a positive one is away.
    const struct {
        std::string deed, node;
        float seconds;
        std::function<bool(Character&)> holds;
    } rows[] = {
        {R"("Idle": {})", R"("IdleStateNode")", 1, at(4, 0, 0.05f)},
        {R"("Walk": { "enter": 1, "tick": 1 })", R"("WalkStateNode")", 0.5f, at(2.4f, 0)},
        {R"("Walk": {})", R"("WalkStateNode", "intensity": 0.5)", 0.5f, at(3.2f, 0, 0.25f)},
        // The offset is mirrored to the creature's side, and a box ignores an axis with a negative size.
        {R"("MoveToTarget": { "enter": [[2, 0, 0], [0.4, -1, 0.4], 1], "tick": 1 })",
         R"("MoveToTargetStateNode", "offset": [2, 0, 0], "size": [0.4, -1, 0.4])", 2, at(2, 0)},
        {R"("MoveToPlayer": { "enter": [[0, 0, 0], 3, 1], "tick": 1 })", R"("MoveToTargetStateNode", "type": "Radius", "radius": 3)", 2,
         at(2.8f, 0)},
        {R"("MoveToTargetViaHallLabExit": { "enter": [[0, 0, 0], 3, 1], "tick": 1 })", "", 2, at(2.8f, 0)},
        {"", R"("MoveToTargetStateNode", "lockX": true)", 1, at(4, 0, 0.05f)},
        {R"("LeaveToTarget": { "enter": [[0, 0, 0], 6, 1], "tick": 1 })", R"("LeaveToTargetStateNode", "type": "Radius", "radius": 6)", 2,
         [&](Character& who) { return at(6.2f, 0)(who) && who.Facing() > 0; }},
        {R"("RandomMoveWithTarget": { "enter": [[4, 0, 2], [5, 0, 3], 1], "tick": 1 })",
         R"("RandomMoveWithTargetStateNode", "size": [1, 1, 1], "sizeMax": [5, 1, 3])", 2,
         [&](Character& who) { return at(0, 0, 3.5f)(who); }},
        // Each point is inside the zone where the walk ends. That must not cause an endless loop.
        {"", R"("RandomMoveWithTargetStateNode", "type": "Radius", "radius": 20, "radiusMax": 1)", 0.2f, [](Character&) { return true; }},
        {R"("Wandering": { "enter": 1, "tick": 1 })", "", 1, [&](Character& who) { return !at(4, 0, 0.1f)(who); }},
        {R"("Turn": {})", R"("TurnStateNode")", 0.3f, [](Character& who) { return who.Facing() > 0; }},
        {R"("FixedFacingDirection": { "enter": true })", "", 0.3f, [](Character& who) { return who.Facing() > 0; }},
        {R"("FixedFacingDirection": { "enter": false })", "", 0.3f, [](Character& who) { return who.Facing() < 0; }},
        {R"("InputDirRandom": {})", R"("InputDirRandomStateNode")", 0, [](Character& who) { return who.Motor()->CurrentDir().z != 0; }},
        {R"("SetMotorRandomDir": {})", "", 0.1f, [](Character& who) { return who.Motor()->CurrentDir().x <= 0; }},
        {R"("AttackTarget": { "enter": "Action1", "tick": ["Action1"] })", R"("AttackTargetStateNode")", 0.1f,
         [](Character& who) { return IsIn("Attack", who); }},
        {R"("Action": { "enter": "Action1" })", R"("ActionStateNode", "parameter": "Action1", "updateMode": "click")", 0.1f,
         [](Character& who) { return IsIn("Attack", who); }},
        {R"("SkillTarget": { "enter": "Burst" })", R"("SkillTargetStateNode", "skillId": "Burst")", 0.1f,
         [](Character& who) { return IsIn("Burst", who); }},
        {R"("AutoTryAttack": { "tick": ["Action1", "click"] })", R"("SkillTargetStateNode")", 0.1f,
         [](Character& who) { return IsIn("idle", who); }},
        {R"("AddBuffToSelf": { "enter": 4 })", "", 0, [](Character& who) { return who.buffManager->HasBuffEntity(4); }},
        {R"("StateChange": { "enter": 2 })", R"("StateChangeStateNode", "stateValue": 2)", 0,
         [](Character& who) { return StateValue(who) == 2; }},
        {R"("TagChange": { "enter": "Neutral" })", R"("TagChangeStateNode", "tagName": "Neutral")", 0,
         [](Character& who) { return who.entityTags == EntityTagList{EntityTag::Neutral}; }},
        {R"("Appear": { "enter": [false, 4, "hides"] })", R"("AppearStateNode", "speed": 4)", 0.5f,
         [](Character& who) { return who.battleObjectManager->IsAllInvincible(); }},
        // These do nothing without the sense, talk point or target marker that they need.
        {R"("SeekNoise": {})", R"("SeekNoiseStateNode")", 0.2f, at(4, 0, 0.05f)},
        {R"("CheckAttack": { "enter": 3 })", R"("CheckAttackStateNode")", 0.2f, at(4, 0, 0.05f)},
        {R"("InputDirDodgeAttack": {})", R"("InputDodgeAttackStateNode")", 0.2f, at(4, 0, 0.05f)},
        {R"("BeHurtedToGetTarget": {})", R"("BeHurtedToGetTargetStateNode")", 0.2f, at(4, 0, 0.05f)},
        {R"("SkillSign": { "tick": "Burst" })", R"("SkillSignStateNode", "skillId": "Burst")", 0.2f, at(4, 0, 0.05f)},
        {R"("Talk": { "enter": ["Hello"] })", R"("TalkStateNode", "talkContext": "Hello")", 0.2f, at(4, 0, 0.05f)},
        {R"("OpenTalk": {})", R"("ClearTargetStateNode")", 0.2f, at(4, 0, 0.05f)},
    };
    for (const auto& row : rows) {
        // The row has only the inner part of the graph text, so it is wrapped in a starting state
        // or node named A. An empty part must stay empty and not be wrapped, because WithBoth
        // skips a form only when its whole text is empty.
        WithBoth(row.deed.empty() ? "" : R"("A": { "start": true, "do": [{)" + row.deed + "}] }",
                 row.node.empty() ? "" : R"("A": { "isStart": true, "is": )" + row.node + "}", [&](Character& who) {
                     Pass(row.seconds);
                     // The second number in the message is the offset along z, which PlaceOf
                     // stores in y.
                     EXPECT_TRUE(row.holds(who)) << "at " << PlaceOf(who).x << ", " << PlaceOf(who).y;
                 });
    }
}

// The creature is 4 m from the hero, faces it, has half its health, and has just drawn its random number.
TEST_F(MindKinds, TriggersMatchTheSituationOfTheCharacter) {
    // The random number lies between 0 and 1, so a range of 0 to 1.1 takes it for certain and 1.1
    // to 2 never does. The ranges that shift are chosen to give the same certainty. At half
    // health, -3 to -1 and 3 to 3.2 blend into (-3 + 3) / 2 = 0 and (-1 + 3.2) / 2 = 1.1. The
    // distance of 4 is beyond the span of 1 to 3, so the second range, 0 to 1.1, applies in full.
    const struct {
        std::string trigger, node;
        bool holds;
    } rows[] = {
        {R"("Wait")", R"("WaitConditionNode")", true},
        {R"("Wait", "value": [1, 2])", R"("WaitConditionNode", "rangeMin": 1, "rangeMax": 2)", false},
        {R"("SeekTarget")", R"("SeekTargetConditionNode")", true},
        {R"("ReactionTarget")", R"("ReactionTargetConditionNode")", false},
        {R"("AttackTarget", "value": [[4, 0, 0], 0.5])",
         R"("TargetCheckConditionNode", "type": "Radius", "offset": [4, 0, 0], "radius": 0.5)", true},
        {R"("AttackTarget", "value": [[-4, 0, 0], 0.5])", R"("TargetCheckConditionNode", "offset": [-4, 0, 0], "size": [1, -1, -1])",
         false},
        {R"("AttackTarget", "value": [[0, 5, 0], [12, -1, 4], 1])",
         R"("TargetCheckConditionNode", "offset": [0, 5, 0], "size": [9, -1, 1])", true},
        {R"("CheckDistanceToPlayer", "value": [[0, 0, 0], 4.1])", "", true},
        {R"("CheckDistanceToPlayer", "value": [[0, 0, 0], 3.9])", "", false},
        {R"("AnimCheck", "value": "idle")", R"("AnimCheckConditionNode", "animTag": "idle")", true},
        {R"("AnimCheck", "value": ["idle", "Walk"])", R"("AnimCheckConditionNode")", false},
        {R"("AnimIntParameterCheck", "value": ["Burst", 0])", "", true},
        {R"("AnimFloatParameterCheck", "value": ["WalkSpeed", 0.123])", "", false},
        {R"("State", "value": 0)", R"("StateConditionNode")", true},
        {R"("State", "value": 2)", R"("StateConditionNode", "stateValue": 0.5)", false},
        {R"("Tag", "value": "LowLevel")", R"("TagConditionNode", "tagStr": "LowLevel")", true},
        {R"("Died")", R"("DiedConditionNode")", false},
        {R"("Died", "not": true)", R"("DiedConditionNode", "isTrue": false)", true},
        {R"("HPRateCheck", "value": 0.5)", "", true},
        {R"("HPRateCheck", "value": 0.6)", "", false},
        {R"("SkillCheck", "value": "Burst")", R"("SkillCheckConditionNode", "skillId": "Burst")", true},
        {R"("SkillCheck", "value": "Fly")", R"("SkillCheckConditionNode", "skillId": "Fly")", false},
        {R"("MultiSkillCheckAnd", "value": ["Burst"])", R"("MultiConditionNode")", true},
        {R"("MultiSkillCheckOr", "value": ["Burst", "Fly"])", "", false},
        {R"("SkillReleasing", "value": "Burst")", R"("SkillReleasingConditionNode", "skillId": "Burst")", false},
        {R"("CheckShot", "value": "Burst")", R"("CheckShotConditionNode", "skillId": "Burst")", false},
        {R"("GroundDashEnter", "value": "Burst")", R"("GroundDashEnterConditionNode", "skillId": "Burst")", false},
        {R"("RandomValue", "value": [0, 1.1])", R"("RandomValueConditionNode", "rangeMax": 1.1)", true},
        {R"("RandomValue", "value": [1.1, 2])", R"("RandomValueConditionNode", "rangeMin": 1.1, "rangeMax": 2)", false},
        {R"("RandomValueWithHPRate", "value": [-3, -1, 3, 3.2])",
         R"("RandomValueWithHPRateConditionNode", "rangeMin": -3, "rangeMax": -1, "rangeMinAt1": 3, "rangeMaxAt1": 3.2)", true},
        {R"("RandomValueWithTarDis", "value": [[5, 6, 0, 1.1], [1, 3]])",
         R"("RandomValueWithTarDisConditionNode", "rangeMin": 5, "rangeMax": 6, "rangeMaxAt1": 1.1, "disRangeMin": 1, "disRangeMax": 3)",
         true},
        {R"("RandomValueWithTarDis", "value": [[5, 6, 0, 1.1], [3, 3]])", "", false},
        {R"("BeHurt")", R"("BeHurtConditionNode")", false},
        {R"("HurtAccumulate", "value": 1)", R"("HurtAccumulateConditionNode", "checkValue": 1)", false},
        {R"("HurtTarget")", R"("HurtTargetConditionNode")", false},
        {R"("SeekNoise")", R"("SeekNoiseConditionNode")", false},
        {R"("CheckAttack")", R"("CheckAttackConditionNode")", false},
        {R"("Barrier")", R"("BarrierConditionNode")", false},
        {R"("MoveToPoint")", R"("MoveToPointConditionNode")", false},
        {R"("Talk")", R"("TalkConditionNode")", false},
        {R"("CollisionCheck", "value": "Horns")", R"("SignArriveConditionNode", "triggerDis": 9)", false},
        {R"("ControlByPlayer")", "", false},
        {R"("SeekExp")", "", false},
    };
    for (const auto& row : rows) {
        // State A draws the random number that the RandomValue triggers need, and B writes 7 as
        // the mark that the trigger has fired. The trigger text follows "when" directly, so a row
        // can bring its own "value" or "not" along.
        const std::string states = R"("A": { "start": true, "do": [{ "RandomValue": {} }], "go": [{ "to": "B", "when": )" + row.trigger +
                                   R"(}] }, "B": { "do": [{ "StateChange": { "enter": 7 } }] })";
        // In a node graph the condition is a node of its own between A and B. The row ends up
        // inside its braces, so it can set further fields after the type.
        const std::string nodes =
            R"("A": { "is": "RandomValueStateNode", "isStart": true, "exit": ["If"] }, "If": { "pass": ["B"], "is": )" + row.node +
            R"(}, "B": { "is": "StateChangeStateNode", "stateValue": 7 })";
        WithBoth(states, row.node.empty() ? "" : nodes, [&](Character& who) {
            // No time passes between attaching the graph and this line, so the triggers are first
            // evaluated in Pass with the health already halved. The HPRateCheck rows and the
            // blended range above depend on that.
            who.status->SetHP(who.status->MaxHP() / 2);
            Pass(0.1f);
            // Comparing both ways also catches a trigger that fires when it should not. Without a
            // transition the creature stays in A, and the value never becomes 7.
            EXPECT_EQ(StateValue(who) == 7, row.holds);
        });
    }
}

// The first hit moves A to B, and B needs a hit of its own to reach C. The values 1 and 2 show
// which of them has been entered.
TEST_F(MindKinds, HitConditionsCountHitsSinceTheStateWasEntered) {
    WithBoth(
        R"("A": { "start": true, "go": [{ "to": "B", "when": "BeHurt" }] },
                "B": { "do": [{ "StateChange": { "enter": 1 } }], "go": [{ "to": "C", "when": "HurtAccumulate", "value": 1 }] },
                "C": { "do": [{ "StateChange": { "enter": 2 } }] })",
        R"("A": { "is": "IdleStateNode", "isStart": true, "exit": ["Flinched"] }, "Flinched": { "is": "BeHurtConditionNode", "pass": ["B"] },
                "B": { "is": "StateChangeStateNode", "stateValue": 1, "exit": ["Bled"] },
                "Bled": { "is": "HurtAccumulateConditionNode", "checkValue": 1, "pass": ["C"] }, "C": { "is": "StateChangeStateNode", "stateValue": 2 })",
        [&](Character& who) {
            MakeTough(who);
            AllowShots(true);
            ASSERT_TRUE(RunUntil([&] { return StateValue(who) == 1; }));
            // The hit that led to B must not count toward its limit of 1. If it did, C would be
            // entered almost at once and the value would already be 2 after this pause.
            Pass(0.2f);
            EXPECT_EQ(StateValue(who), 1);
            EXPECT_TRUE(RunUntil([&] { return StateValue(who) == 2; }));
            // WithBoth calls this check twice, so shots are turned off again before the creature
            // for the node graph is spawned.
            AllowShots(false);
        });
}

TEST_F(MindKinds, APatrolVisitsItsPointsInALoop) {
    GraphValue::List points;
    for (const Vec3& offset : {Vec3(6, 0, -2), Vec3(3, 0, -3), Vec3(3, 0, 0)}) {
        SceneObject& point = SceneObject::Make("Point");
        // The first way, from (4, 0) to (6, -2), is about 2.8 long. The others are about 3.2, 3
        // and 3.6.
        point.SetPosition(middle + offset);
        points.emplace_back(&point);
    }
    for (const bool useNodes : {false, true}) {
        Character& who = Subject(4, 0);
        // Both forms read the list by its key, as "@round" or through pointsKey. It has to be
        // stored before a graph is attached, since GiveNodes passes the creature's variables to
        // the machine at that moment.
        who.GetObject().GetOrAdd<GraphVariables>().Set("round", points);
        SceneObject* holder = nullptr;
        if (useNodes) {
            // A leads back to itself through the arrival condition, so each arrival enters it
            // again and selects the next point. An initIndex of 3 is one past the last of three
            // points, and the loop below still expects point 0 first.
            holder = &GiveNodes(
                who, R"("A": { "is": "MoveWithPointsStateNode", "isStart": true, "pointsKey": "round", "initIndex": 3, "exit": ["There"] },
                                        "There": { "is": "MoveToPointConditionNode", "type": "Radius", "radius": 0.3, "pass": ["A"] })");
        } else {
            GiveMind(who, R"("A": { "start": true, "do": [{ "MoveWithPoints": { "enter": "@round", "tick": [[0, 0, 0], [0, 0, 0], 1] } }],
                                    "go": [{ "to": "A", "when": "MoveToPoint", "value": 0.3 }] })");
        }
        // The last 0 shows that the round closes after point 2. The limit of 0.35 is a little
        // wider than the arrival radius of 0.3, so a creature that turns to its next point on
        // arrival is still seen at this one.
        for (const int index : {0, 1, 2, 0}) {
            const Vec3 point = points[index].AsObject<SceneObject>()->Position();
            EXPECT_TRUE(RunUntil([&] { return glm::distance(who.Position(), point) < 0.35f; }, 2.2f)) << useNodes << " " << index;
        }
        // The holder is null in the round with the state graph. Otherwise the node machine goes
        // first, while the creature that it controls still exists.
        DestroyNow(holder);
        who.Despawn();
    }
}

// Long and Short are both starting states, so they are active side by side, and each Wait must
// keep its own time.
TEST_F(MindKinds, WaitsAreIndependentAndLastTheSameAtAnyFrameRate) {
    for (const int rate : {30, 60, 240}) {
        // The rate is set before the creature is spawned, because Subject already lets time pass.
        framesASecond = rate;
        Character& who = Subject(4, 0);
        GiveMind(who, R"("Long": { "start": true, "go": [{ "to": "LongOver", "when": "Wait", "value": [2, 2] }] }, "LongOver": {},
                         "Short": { "start": true, "go": [{ "to": "ShortOver", "when": "Wait", "value": [1, 1] }] }, "ShortOver": {})");
        Pass(1.9f);
        EXPECT_TRUE(MindIsIn(who, "ShortOver") && MindIsIn(who, "Long")) << rate;
        // A disabled controller must not count time. By the clock 2.9 s have passed after this
        // pause, but Long has waited for only 1.9 s and must still be active.
        who.AIController->Disable = true;
        Pass(1);
        who.AIController->Disable = false;
        EXPECT_TRUE(MindIsIn(who, "Long")) << rate;
        // This brings the active time to 1.9 + 0.14 = 2.04 s. The 0.04 s beyond the wait of 2 s is
        // more than one frame at the lowest rate, where a frame lasts about 0.033 s.
        Pass(0.14f);
        EXPECT_TRUE(MindIsIn(who, "LongOver")) << rate;
        who.Despawn();
    }
}

// Both transitions could fire in the first update: a Wait without a range holds at once, and 0 to
// 2 includes any number drawn. The one listed first wins and leaves A, which releases the trigger
// for C.
TEST_F(MindKinds, ATriggerReleasedInTheSameUpdateIsNotEvaluated) {
    Character& who = Subject(4, 0);
    GiveMind(who, R"("A": { "start": true, "do": [{ "RandomValue": {} }],
                            "go": [{ "to": "B", "when": "Wait" }, { "to": "C", "when": "RandomValue", "value": [0, 2] }] }, "B": {}, "C": {})");
    Frames(1);
    EXPECT_TRUE(MindIsIn(who, "B"));
    // The number drawn in A is still there, which shows that the RandomValue trigger did not use
    // it up.
    EXPECT_TRUE(who.AIController->FindState<RandomValueState>()->CurrentRandomValue());
}

TEST_F(MindKinds, FleeingWorksStraightAwayFromTheCamera) {
    Character& who = Subject(0, -2);
    GiveMind(who, R"("A": { "start": true, "do": [{ "LeaveToTarget": { "enter": [[0, 0, 0], 5, 1], "tick": 1 } }] })");
    Pass(1.5f);
    // The creature starts at z = -2 and has to leave a radius of 5, so it needs about 3 more along
    // z. PlaceOf returns that offset as y.
    EXPECT_LT(PlaceOf(who).y, -4.9f);
}

// The inner graph turns the creature on entry and then every 0.5 s by entering Turn again. The
// outer graph runs it together with Mark, and leaves both after 1.3 s if the creature is alive.
TEST_F(MindKinds, ANestedGraphRestartsAndAStateCanReenterItself) {
    auto inner = std::make_shared<NodeGraph>();
    inner->Load(Json::Parse(R"({ "Turn": { "is": "TurnStateNode", "isStart": true, "exit": ["Again"] },
                                 "Again": { "is": "WaitConditionNode", "rangeMin": 0.5, "rangeMax": 0.5, "pass": ["Turn"] } })"));
    auto outer = std::make_shared<NodeGraph>();
    outer->Load(
        Json::Parse(R"({ "Both": { "is": "MultiStateNode", "isStart": true, "multiStateNodes": ["Nested", "Mark"], "exit": ["Enough"] },
                                 "Nested": { "is": "GraphStateNode" }, "Mark": { "is": "StateChangeStateNode", "stateValue": 1 },
                                 "Enough": { "is": "MultiConditionNode", "multiConditionNodes": ["Late", "Alive"], "pass": ["Rest"] },
                                 "Late": { "is": "WaitConditionNode", "rangeMin": 1.3, "rangeMax": 1.3 },
                                 "Alive": { "is": "DiedConditionNode", "isTrue": false },
                                 "Rest": { "is": "StateChangeStateNode", "stateValue": 2 } })"));
    // The JSON only declares the nested node, so its graph is connected here. That has to happen
    // before the machine becomes active.
    outer->NodesOf<GraphStateNode>().front()->subGraph = inner;
    Character& who = Subject(4, 0);
    SceneObject& holder = SceneObject::Make("Nodes", &who.GetObject());
    // The holder is inactive while the component is added, so that the machine does not start
    // before it has a graph.
    holder.SetActive(false);
    holder.Add<FSMGraphMachine>().graph = outer;
    holder.SetActive(true);

    std::vector<Vec2> seen;
    // The looks are at 0.25, 0.75, 1.25, 1.75 and 2.25 s, between the turns at 0, 0.5 and 1 s. The
    // creature faces -1 at first, so it is seen at 1, -1 and 1. The turn due at 1.5 s no longer
    // happens, as Rest was entered at 1.3 s, so the facing stays 1 while the value becomes 2.
    for (int look = 0; look < 5; ++look) {
        Pass(look == 0 ? 0.25f : 0.5f);
        seen.emplace_back(who.Facing(), StateValue(who));
    }
    EXPECT_EQ(seen, (std::vector<Vec2>{{1, 1}, {-1, 1}, {1, 1}, {1, 2}, {1, 2}}));
}

TEST_F(MindKinds, AGroupSharesATargetWithMembersThatHaveNone) {
    Character &finder = Subject(4, 0), &idle = Subject(4, -2), &busy = Subject(4, -4);
    auto& group = SceneObject::Make("Group").Add<AIControllerGroup>();
    group.needGetTogether = true;
    group.list = {finder.AIController, idle.AIController, busy.AIController};
    group.Init();
    EXPECT_FALSE(group.IsWarn());

    SceneObject& intruder = SceneObject::Make("Intruder");
    // No frame may run from here until the checks below. The Sense state would select a target for
    // this creature again, and it would no longer count as a member without one.
    idle.AIController->Targets().ClearTar();
    AITargetKeeper& targets = finder.AIController->Targets();
    targets.SetCurrentReactionTar(&intruder);
    // The time of seeking adds up over the calls, and a pause does not start it over. The first
    // two calls reach 1 s without sharing the target, yet the two after the pause, also 1 s
    // together, are enough because part of the earlier time is kept.
    targets.SeekReaction(0.5f);
    targets.SeekReaction(0.5f);
    targets.NoSeekReaction(0.4f);
    targets.SeekReaction(0.5f);
    EXPECT_FALSE(idle.AIController->AITarget());
    targets.SeekReaction(0.5f);
    EXPECT_EQ(idle.AIController->AITarget(), &intruder);
    // This member already had a target, so the group must not replace it.
    EXPECT_EQ(busy.AIController->AITarget(), &Hero().GetObject());
    EXPECT_TRUE(group.IsWarn());

    // A target that becomes inactive is replaced in the same update.
    intruder.SetActive(false);
    Frames(1);
    EXPECT_EQ(idle.AIController->AITarget(), &Hero().GetObject());
}

TEST_F(MindKinds, SetAnimParamStatePressesASkillButton) {
    Character& who = Subject(4, 0);
    // The state is used here without a graph, so the test has to call Init with the controller
    // before EnterState.
    SetAnimParamState state;
    state.Init(*who.AIController);
    state.EnterState("Burst");
    Pass(0.1f);
    EXPECT_TRUE(IsIn("Burst", who));
    // The second argument becomes the outer radius of the range.
    EXPECT_EQ(FSMObjGetter::GetRangeSphere(1, 2).maxRadius, 2);
}

TEST_F(MindKinds, TheContentCheckReportsNamesThatTheCreatureLacks) {
    Character& who = Subject(4, 0);
    // A is not a starting state and is never entered, so the faults must come from reading the
    // graph and not from running it.
    GiveMind(
        who,
        R"("A": { "do": [{ "SkillTarget": { "enter": "Fly" } }, { "AttackTarget": { "enter": "Action3" } }, { "SkillTarget": { "enter": "Burst" } }],
                            "go": [{ "to": "A", "when": "AnimCheck", "value": "swim" }, { "to": "A", "event": "OnRain" }] })");
    std::vector<std::string> faults;
    who.AIController->Check(faults);
    using testing::HasSubstr;
    // The order and the number of faults are checked too. Fly gives two, one for the missing skill
    // and one for its button, while Burst gives none because the creature has it.
    EXPECT_THAT(faults, testing::ElementsAre(HasSubstr("no skill Fly"), HasSubstr("button for the skill Fly"), HasSubstr("Action3"),
                                             HasSubstr("swim"), HasSubstr("event")));
}

}  // namespace
}  // namespace tallivar
