/*
 * Drives state graphs through a host that does nothing but take notes. The kinds of states and
 * triggers are registered before the tests run, a Creature puts host and machine on one object,
 * and the machine calls the host as states are entered and left and triggers armed and released.
 * The host writes each call into a trace and keeps its values and keys, so a test fires a trigger
 * by handing its key back to the machine and then compares the trace. Cues let a test act in the
 * middle of such a call.
 */
#include <gmock/gmock.h>

#include <functional>

#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/core/Engine.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/graph/Blackboard.h"
#include "engine/graph/states/StateGraphMachine.h"
#include "engine/graph/states/StateKinds.h"
#include "tests/support/ContentRoot.h"
#include "tests/support/LogTrace.h"
#include "tests/support/Trace.h"

namespace tallivar {

enum class PressStyle { press, click };
ENUM_NAMES(PressStyle, press, click);

namespace {

// The host gets a state or trigger as a number and uses it as an index here, so the order must
// match the numbers given to Add below: state 2 is "AttackTarget", and so is trigger 1.
const char* const stateNames[] = {"TargetManage", "MoveToTarget", "AttackTarget", "Idle", "Visit"};
const char* const triggerNames[] = {"Wait", "AttackTarget"};

// The constant is there to have the kinds registered while the program starts, before a graph is
// loaded. The slots say which types a kind takes for each value, and loading converts or refuses
// the JSON accordingly.
const bool kindsAreKnown = [] {
    using namespace slots;
    StateKind::Add("TargetManage", 0).Enter(List(Vector2));
    // The second value may be a vector or a number, and the last may be left out, as the chaser
    // does.
    StateKind::Add("MoveToTarget", 1).Enter(List(Vector3, Vector3 | Number, Number, Optional(Bool))).Tick(Number);
    StateKind::Add("AttackTarget", 2).Enter(Text).Tick(List(Text, Enum<PressStyle>()));
    StateKind::Add("Idle", 3);
    StateKind::Add("Visit", 4).Enter(List(AnObject(), Number, A<GraphVariables>(), ListOf(AnObject())));
    TriggerKind::Add("Wait", 0).Value(Optional(Vector2));
    TriggerKind::Add("AttackTarget", 1).Value(List(Vector3, Number, Number));
    return true;
}();

// Notes "+Idle" and "-Idle" for deeds, "?Wait" and "/Wait" for triggers, and lets a test step in there.
class NotingHost : public Component, public GraphHost {
public:
    Trace trace;
    // Each cue runs once, right after the note it is filed under has been written.
    std::map<std::string, std::function<void()>> cues;
    std::map<std::string, GraphValue> values;  // the last one of each note, and under "tick"
    std::map<std::string, GraphKey> armed;

    void Enter(GraphKey key, int state, const GraphValue& enter, const GraphValue& tick) override {
        // Names are never removed, so this also catches a key that is given out again after its
        // Leave or Release.
        EXPECT_TRUE(names_.emplace(key, stateNames[state]).second) << "a key is used twice";
        values["tick"] = tick;
        Note("+" + names_[key], enter);
    }
    void Leave(GraphKey key, const GraphValue& exit) override { Note("-" + names_.at(key), exit); }
    // There is no key here, so no Leave can follow.
    void EnterOnce(int state, const GraphValue& enter) override { Note(std::string("once:") + stateNames[state], enter); }
    void Arm(GraphKey key, int trigger, bool waitsFor, const GraphValue& value) override {
        EXPECT_TRUE(names_.emplace(key, triggerNames[trigger]).second) << "a key is used twice";
        // Keeps the latest key of each trigger even after its release, which lets a test fire one
        // that is no longer waited for.
        armed[names_[key]] = key;
        Note((waitsFor ? "?" : "?not:") + names_[key], value);
    }
    void Release(GraphKey key, const GraphValue& value) override { Note("/" + names_.at(key), value); }
    Object* Self() override { return &GetObject(); }

private:
    void Note(const std::string& what, const GraphValue& value) {
        trace(what);
        values[what] = value;
        // The cue is taken out of the map before it runs, so it may file itself again under the
        // same note. The extracted node keeps the function alive during the call.
        if (const auto cue = cues.extract(what)) cue.mapped()();
    }

    std::map<GraphKey, std::string> names_;
};

// Two states start together. "Sense" has no way out and stays active, while the other three take
// turns: "Approach", "Attack", "Rest" and back.
constexpr const char* chaser = R"({
  "Sense":    { "start": true, "do": [ { "TargetManage": { "enter": [[10, 0.75]] } } ] },
  "Approach": { "start": true, "do": [ { "MoveToTarget": { "enter": [[1, 0, 0], 0.8, 1], "tick": 1 } } ],
                "go": [ { "to": "Attack", "when": "AttackTarget", "value": [[1, 0, 0], 1.2, 0.2] } ] },
  "Attack":   { "do": [ { "AttackTarget": { "enter": "Action1", "tick": ["Action1", "click"] } } ],
                "go": [ { "to": "Rest", "when": "Wait", "value": [0.3, 0.3] } ] },
  "Rest":     { "do": [ { "Idle": {} } ], "go": [ { "to": "Approach", "when": "Wait", "value": [0.5, 0.9] } ] } })";

// "Dig" leads back to itself when its negated trigger fires, and to "Flee" only if the event is
// about this very creature. "Flee" acts once and takes a "Hurt" about anyone as its way back.
constexpr const char* mole = R"({
  "Dig":  { "start": true, "do": [ { "Idle": {} } ],
            "go": [ { "to": "Dig", "when": "Wait", "not": true }, { "to": "Flee", "event": "Hurt", "is": "@self" } ] },
  "Flee": { "do": [ { "AttackTarget": { "enter": "Run", "once": true } } ], "go": [ { "to": "Dig", "event": "Hurt" } ] } })";

AssetRef<StateGraph> GraphOf(const char* text) {
    const auto graph = std::make_shared<StateGraph>();
    graph->Load(Json::Parse(text));
    return graph;
}

struct Creature {
    SceneObject& object;
    NotingHost& host = object.Add<NotingHost>();
    StateGraphMachine& machine = object.Add<StateGraphMachine>();

    // The default argument is evaluated at each call, so every creature without a given body gets
    // an object of its own.
    explicit Creature(const char* mind, SceneObject& body = SceneObject::Make("Creature")) : object(body) {
        machine.SetGraph(GraphOf(mind));
    }
    std::string Start() {
        machine.Start(host);
        return host.trace.Take();
    }
    std::string Fire(const std::string& trigger) {
        // Throws if the trigger has never been armed, so a misspelt name can't pass for one that
        // does nothing.
        machine.Raise(host.armed.at(trigger));
        return host.trace.Take();
    }
};

class StateGraphTest : public testing::Test {
    Engine engine_;
};

TEST_F(StateGraphTest, TheChaserGoesRoundAndItsValuesHaveTheirExactTypes) {
    Creature creature(chaser);
    auto& values = creature.host.values;
    EXPECT_EQ(creature.Start(), "+TargetManage +MoveToTarget ?AttackTarget");
    EXPECT_EQ(values["+TargetManage"][0].As<Vec2>(), Vec2(10, 0.75f));
    // The same slot that takes a vector takes 0.8 as a float, and the whole number 1 arrives as a
    // float too.
    EXPECT_TRUE(values["+MoveToTarget"] == GraphValue(GraphValue::List{Vec3(1, 0, 0), 0.8f, 1.f}));
    EXPECT_EQ(values["tick"].As<float>(), 1.f);

    // The order of a step: the fired trigger is released, the old state is left, the new one is
    // entered, and only then are its own triggers armed.
    EXPECT_EQ(creature.Fire("AttackTarget"), "/AttackTarget -MoveToTarget +AttackTarget ?Wait");
    EXPECT_EQ(values["tick"][1].As<PressStyle>(), PressStyle::click);
    EXPECT_EQ(creature.Fire("AttackTarget"), "") << "nobody waits for that key any more";
    EXPECT_EQ(creature.Fire("Wait"), "/Wait -AttackTarget +Idle ?Wait");
    // The graph gives no exit value for this state, yet Leave receives the name that was given for
    // entering.
    EXPECT_EQ(values["-AttackTarget"].ToText(), "Action1") << "the button is let go by its name";
    EXPECT_EQ(creature.Fire("Wait"), "/Wait -Idle +MoveToTarget ?AttackTarget");

    creature.object.SetActive(false);
    // Each active state is left in turn, and the triggers of a state are released before its deeds
    // end.
    EXPECT_EQ(creature.host.trace.Take(), "-TargetManage /AttackTarget -MoveToTarget");
    creature.object.SetActive(true);
    EXPECT_EQ(creature.Start(), "+TargetManage +MoveToTarget ?AttackTarget");
    // The machine is running, so the new graph takes over at once, without another Start.
    creature.machine.SetGraph(GraphOf(mole));
    EXPECT_EQ(creature.host.trace.Take(), "-TargetManage /AttackTarget -MoveToTarget +Idle ?not:Wait");
    EXPECT_EQ(creature.Fire("Wait"), "/Wait -Idle +Idle ?not:Wait");
}

TEST_F(StateGraphTest, AnActiveTargetStateIsNotEnteredAgain) {
    Creature creature(
        R"({ "A": { "start": true, "go": [ { "to": "B", "when": "Wait" } ] }, "B": { "start": true, "do": [ { "Idle": {} } ] } })");
    creature.Start();
    // "A" has no deeds and "B" is active already, so only the release of the trigger is noted.
    EXPECT_EQ(creature.Fire("Wait"), "/Wait");
    EXPECT_TRUE(creature.machine.IsIn("B") && !creature.machine.IsIn("A"));
}

TEST_F(StateGraphTest, AnEventTriggersOnlyMatchingTransitionsAndOnlyOneStep) {
    Creature hurt(mole), other(mole);
    hurt.Start();
    other.Start();
    // Both creatures are in "Dig", but "is": "@self" holds only for the one named here. It stops
    // in "Flee", although that state has a way out on the same event.
    GraphEvents::Raise("Hurt", &hurt.object);
    EXPECT_EQ(hurt.host.trace.Take(), "/Wait -Idle once:AttackTarget");
    EXPECT_EQ(other.host.trace.Take(), "");
    // "Flee" asks for no subject, so an event without one is enough. Its deed was done once, hence
    // no "-AttackTarget".
    GraphEvents::Raise("Hurt");
    EXPECT_EQ(hurt.host.trace.Take(), "+Idle ?not:Wait");
}

TEST_F(StateGraphTest, EventsDuringAnEntryAreProcessedRightAfterwards) {
    // Each deed happens inside the host's Enter for "Idle". The machine first finishes the entry,
    // which shows in "?not:Wait", and then takes up the event, the stop or the new start. An
    // exception doesn't keep the trigger from being armed either; it is the one error in the log.
    const std::pair<std::function<void(Creature&)>, const char*> rows[] = {
        {[](Creature& c) { GraphEvents::Raise("Hurt", &c.object); }, "+Idle ?not:Wait /Wait -Idle once:AttackTarget"},
        {[](Creature& c) { c.machine.Stop(); }, "+Idle ?not:Wait /Wait -Idle"},
        {[](Creature& c) { c.machine.Start(c.host); }, "+Idle ?not:Wait /Wait -Idle +Idle ?not:Wait"},
        {[](Creature& c) { DestroyNow(c.object); }, "+Idle"},
        {[](Creature& c) { throw std::runtime_error("no legs"); }, "+Idle ?not:Wait"},
    };
    const LogTrace log;
    for (const auto& row : rows) {
        Creature creature(mole);
        creature.host.cues["+Idle"] = [&] { row.first(creature); };
        EXPECT_EQ(creature.Start(), row.second);
    }
    EXPECT_EQ(log.errors.size(), 1u);
}

TEST_F(StateGraphTest, ATriggerThatAlwaysFiresAtOnceIsCaughtAsAnEndlessLoop) {
    const LogTrace log;
    Creature creature(mole);
    std::function<void()> fire = [&] {
        // A cue is gone once it has run, so it files itself again before raising the trigger.
        // "Dig" then enters itself again and again, until the machine gives up with a single
        // error.
        creature.host.cues["?not:Wait"] = fire;
        creature.machine.Raise(creature.host.armed["Wait"]);
    };
    creature.host.cues["?not:Wait"] = fire;
    creature.Start();
    EXPECT_THAT(log.errors, testing::ElementsAre("The mind of Creature goes round in a circle."));
}

TEST_F(StateGraphTest, VariablesAreReadAtEachEntryAndEmptyIfTheirTypeIsWrong) {
    const ContentRoot root({{"templates/Walker.json", R"({ "children": [ { "name": "Hut" }, { "name": "Well" } ],
        "GraphVariables": { "objects": { "home": "Hut" }, "lists": { "round": ["Well", "Hut"] } } })"}});
    The<Assets>().AddRoot(root.Path());
    const Ref<SceneObject> walker = CopyTemplate("Walker");
    // "Visit" asks for a GraphVariables in its third place, so "@self" arrives as that component
    // and not as the object. "@result" is empty until an event brings a value.
    Creature creature(R"({ "Go": { "start": true, "do": [ { "Visit": { "enter": ["@home", "@result", "@self", "@round"] } } ],
                                   "go": [ { "to": "Go", "event": "Bell" } ] } })",
                      *walker);
    creature.Start();
    const GraphValue first = creature.host.values["+Visit"];
    const GraphValue round(GraphValue::List{walker->Child("Well"), walker->Child("Hut")});
    const GraphValue variables = static_cast<Object*>(walker->Get<GraphVariables>());
    EXPECT_TRUE(first == GraphValue(GraphValue::List{walker->Child("Hut"), {}, variables, round}));

    // A text is no object, so "@home" must now come out empty instead of failing. The event's 3
    // arrives as "@result".
    walker->Get<GraphVariables>()->Set("home", "far away");
    GraphEvents::Raise("Bell", 3);
    EXPECT_TRUE(creature.host.values["+Visit"] == GraphValue(GraphValue::List{{}, 3.f, variables, round}));
    EXPECT_EQ(first[0].ToText(), "Hut") << "what the host has kept stays as it was";
}

TEST_F(StateGraphTest, BrokenFilesSayWhereAndWhat) {
    const std::pair<std::string, std::string> rows[] = {
        {R"("do": [ { "MoveToTarget": { "enter": [[1, 0, 0], 0.8, "fast"], "tick": 1 } } ])",
         R"(MoveToTarget, enter[2]: expected a number, found "fast")"},
        {R"("do": [ { "MoveToTarget": { "enter": [[1, 0, 0], true, 1], "tick": 1 } } ])",
         "MoveToTarget, enter[1]: expected a vector of 3 or a number, found true"},
        {R"("do": [ { "MoveToTarget": { "enter": [[1, 0, 0], 1, 1] } } ])", "MoveToTarget, tick: expected a number, found null"},
        {R"("do": [ { "TargetManage": { "enter": [10, 0.75] } } ])", "TargetManage, enter: expected [a vector of 2], found [10,0.75]"},
        {R"("do": [ { "AttackTarget": { "enter": "X", "tick": ["X", "tap"] } } ])",
         R"(AttackTarget, tick[1]: expected one of press, click, found "tap")"},
        {R"("do": [ { "Idle": { "entre": 1 } } ])", R"(Idle, "entre" is none of enter, tick, exit, once)"},
        {R"("do": [ { "Idle": { "once": true, "tick": 1 } } ])", "Idle, what is done once has no tick and no exit"},
        {R"("do": [ { "Dance": {} } ])", R"(do: there is no kind of state "Dance")"},
        {R"("go": [ { "to": "Sleep", "when": "Wait" } ])", R"(go[0], there is no state "Sleep")"},
        {R"("go": [ { "to": "Approach", "when": "Dawn" } ])", R"(go[0], when: there is no trigger "Dawn")"},
        {R"("go": [ { "to": "Approach" } ])", R"(go[0], a transition needs "when" or "event")"},
    };
    const LogTrace log;
    for (const auto& [text, message] : rows) {
        // Every row is put into a state named "Approach", so a "to" with that name is valid and
        // only the intended mistake is left to complain about.
        const ContentRoot root({{"minds/chaser.json", R"({ "Approach": { "start": true, )" + text + " } }"}});
        The<Assets>().AddRoot(root.Path());
        // Loading through Assets gives an empty reference and a complaint that begins with the
        // path of the file; a direct Load, as at the end, throws.
        EXPECT_FALSE(The<Assets>().Load<StateGraph>("chaser"));
        EXPECT_EQ(The<Assets>().Complaints().back(), "minds/chaser.json: state \"Approach\", " + message);
    }
    EXPECT_THAT([] { GraphOf(R"({ "Rest": {} })"); }, testing::ThrowsMessage<JsonError>(R"(no state has "start": true)"));
}

}  // namespace
}  // namespace tallivar
