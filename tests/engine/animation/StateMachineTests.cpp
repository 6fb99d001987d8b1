/*
 * Pins down the order in which a state machine enters, updates and leaves its states, above all
 * when a behaviour or an event calls back into the machine half-way through an update. Traced
 * behaviours, created from the plan's JSON, note their steps in the shared Steps, whose answer can
 * call the machine again at a chosen step. The fixture brings the machine into Idle and empties
 * the trace, so a test sees just the steps it causes. The later tests turn to clocks, plans that
 * include others, times taken from animations, and the messages for broken files.
 */
#include "engine/animation/machines/StateMachine.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "tests/engine/animation/MotionTest.h"
#include "tests/support/ContentRoot.h"

namespace tallivar {
namespace {

// The steps of all Traced behaviours: "+A" entered, "~A" updated, "-A" left. A test may answer each step.
struct Steps {
    Trace trace;
    std::function<void(const std::string& step)> answer;

    // Writes the step down before answering it, so whatever the answer causes stands after it in
    // the trace. The answer may lead back into Note.
    void Note(const std::string& step) {
        trace(step);
        if (answer) answer(step);
    }
};

// The word after the sign comes from the plan's "as", so one type serves every state. A state can
// have two of them under the keys "Traced" and "Traced:2".
class Traced : public StateBehaviour {
public:
    void OnEnter(StateMachine&, const StateInfo&, int) override { The<Steps>().Note("+" + as); }
    void OnUpdate(StateMachine&, const StateInfo&, int) override { The<Steps>().Note("~" + as); }
    void OnLeave(StateMachine&, const StateInfo&, int) override { The<Steps>().Note("-" + as); }
    static void Describe(Fields<Traced>& f) { f("as", &Traced::as); }

    std::string as;
};
REGISTER(Traced);

// Skill leads round from Idle through Prepare (1) and Hold (2) back to Idle (3), as a game writing
// its phases would. Idle and Walk blend over 0.3 s, while the other ways have no "over". Attack
// has no way out of its own, and Death is a state with states inside.
constexpr const char* skills = R"({
  "values": { "Skill": 0, "Move": 0.0, "Died": false, "Poke": "trigger", "Pace": 1.0 },
  "states": {
    "Idle":    { "show": "idle", "tag": "idle", "does": { "Traced": { "as": "Idle" } },
                 "to": [{ "state": "Prepare", "if": "Skill == 1" }, { "state": "Walk", "if": "Move > 0.1", "over": 0.3 },
                        { "state": "Attack", "if": "Poke" }] },
    "Walk":    { "does": { "Traced": { "as": "Walk" } }, "to": [{ "state": "Idle", "if": "Move <= 0.1", "over": 0.3 }] },
    "Prepare": { "does": { "Traced": { "as": "Prepare" }, "Traced:2": { "as": "prepare" } }, "to": [{ "state": "Hold", "if": "Skill == 2" }] },
    "Hold":    { "does": { "Traced": { "as": "Hold" } }, "to": [{ "state": "Idle", "if": "Skill == 3" }] },
    "Attack":  { "show": "attack", "speed": "Pace", "does": { "Traced": { "as": "Attack" } } },
    "Death":   { "does": { "Traced": { "as": "Death" } },
                 "states": { "Fall": { "to": [{ "state": "Lie", "after": 0.2 }] }, "Lie": { "does": { "Traced": { "as": "Lie" } } } } } },
  "fromAny": [{ "state": "Death", "if": "Died" }] })";

class StateMachineTest : public MotionTest {
protected:
    StateMachineTest() {
        machine.SetController(FromText<MachinePlan>(skills));
        // The first update enters the first state and spends none of its time there, so tests
        // begin at time 0 of Idle.
        EXPECT_EQ(After(0.1f), "+Idle");
    }

    // Take also empties the trace, so each call returns the steps since the last one.
    std::string After(float seconds) {
        machine.Update(seconds);
        return The<Steps>().trace.Take();
    }

    // Answers the first such step.
    void At(std::string wanted, std::function<void()> answer) {
        // The flag is set before the answer runs, because the answer may update the machine and
        // come to the same step again. Each call of At replaces the answer given before.
        The<Steps>().answer = [=, done = false](const std::string& step) mutable {
            if (step == wanted && !std::exchange(done, true)) answer();
        };
    }

    // Writes the value and lets the machine act on it at once, usually from inside a running
    // update. The bar marks the return of this inner update: the changes it made stand before the
    // bar.
    void WriteNow(int skill) {
        machine.SetInt("Skill", skill);
        machine.Update(0);
        The<Steps>().Note("|");
    }

    SceneObject& object = SceneObject::Make("Model");
    StateMachine& machine = object.Add<StateMachine>();
};

TEST_F(StateMachineTest, SkillWritesItsPhasesFromInsideItsSteps) {
    machine.SetInt("Skill", 1);
    // A transition enters the new state, with its behaviours in file order, before it leaves the
    // old one.
    EXPECT_EQ(After(0.1f), "+Prepare +prepare -Idle");
    At("~Prepare", [&] { WriteNow(2); });
    // The inner update has already left Prepare when the outer one goes on, so the second
    // behaviour gets no "~prepare".
    EXPECT_EQ(After(0.1f), "~Prepare +Hold -Prepare -prepare |");
    At("~Hold", [&] { WriteNow(3); });
    EXPECT_EQ(After(0.1f), "~Hold +Idle -Hold |");
    EXPECT_EQ(After(0.1f), "~Idle");
}

TEST_F(StateMachineTest, UpdateFromAnEnterStepFirstFinishesTheChange) {
    machine.SetInt("Skill", 1);
    At("+Prepare", [&] { WriteNow(2); });
    // The change to Prepare was half done when the inner update began. It is completed first, with
    // +prepare and -Idle, and then Hold is entered; otherwise Prepare would be left before it was
    // fully entered.
    EXPECT_EQ(After(0.1f), "+Prepare +prepare -Idle +Hold -Prepare -prepare |");
}

TEST_F(StateMachineTest, PlayFromALeaveStepTakesEffectInTheNextUpdate) {
    machine.Play("Hold");
    // Play leaves the old state first and then enters the new one, the other way round from a
    // transition.
    EXPECT_EQ(After(0), "-Idle +Hold");
    machine.SetInt("Skill", 3);
    At("-Hold", [&] {
        EXPECT_TRUE(machine.Next().IsTagged("idle"));
        // Without this, Skill would still be 3 and lead out of Hold again as soon as it had been
        // entered.
        machine.SetInt("Skill", 0);
        machine.Play("Hold");
    });
    EXPECT_EQ(After(0.1f), "+Idle -Hold");
    EXPECT_EQ(After(0.1f), "-Idle +Hold");
    // Playing the state that is already current starts it afresh, with a leave and an enter.
    machine.Play("Hold");
    EXPECT_EQ(After(0.1f), "-Hold +Hold");
}

TEST_F(StateMachineTest, PlayFromTheLeaveStepAtABlendsEndTakesEffectInTheNextUpdate) {
    machine.SetFloat("Move", 1);
    After(0.1f);
    At("-Idle", [&] { machine.Play("Hold"); });
    // The 0.3 s complete the blend, so Idle is left. Walk still gets its update, and the Play
    // asked for during the leave waits for the next one.
    EXPECT_EQ(After(0.3f), "-Idle ~Walk");
    EXPECT_EQ(After(0.1f), "-Walk +Hold");
}

TEST_F(StateMachineTest, TheLatestPlayWinsEvenIfItComesFromAnEvent) {
    machine.UseSkeleton(LoadSkeleton("grudge"));
    const auto listening = machine.onEvent.Add([](const KeyedEvent& event) { The<Steps>().Note(event.name); });
    // When "hit" arrives, Play("Idle") is already waiting. A Play from the event takes its place,
    // and an inner update carries out whichever is waiting at once, which is why the bar comes
    // last. Without a new Play, Idle stands.
    const std::pair<std::function<void()>, const char*> cases[] = {
        {[&] { machine.Play("Hold"); }, "hit -Attack +Hold"},
        {[&] { machine.Play("Hold"), WriteNow(0); }, "hit -Attack +Hold |"},
        {[&] { WriteNow(0); }, "hit -Attack +Idle |"},
    };
    for (const auto& [answer, expected] : cases) {
        machine.Play("Attack");
        After(0);
        machine.Play("Idle");
        At("hit", answer);
        EXPECT_EQ(After(1), expected);
    }
}

TEST_F(StateMachineTest, AFighterWhoStartsToWalkDoesNotMissABriefPress) {
    machine.SetController(The<Assets>().Load<MachinePlan>("fighter"));
    // Both values are set before a single update, which has to end in the attack although Move
    // asks for walking at the same time.
    machine.SetFloat("Move", 1);
    machine.SetInt("Action1", 2);
    After(0.1f);
    EXPECT_TRUE(machine.Main().IsTagged("attack"));
}

TEST_F(StateMachineTest, EachMachineHasItsOwnBehavioursInFileOrder) {
    StateMachine& twin = SceneObject::Make("Twin").Add<StateMachine>();
    twin.SetController(machine.Controller());
    // The twin shares the plan but must still say "Idle" here, which shows that the behaviours
    // belong to the machine. The list also shows that an outer state comes before those inside it.
    machine.Behaviours<Traced>().front()->as = "changed";
    for (const Traced* behaviour : twin.Behaviours<Traced>()) trace(behaviour->as);
    EXPECT_EQ(trace.Take(), "Idle Walk Prepare prepare Hold Attack Death Lie");
}

TEST_F(StateMachineTest, BlendKeepsTwoStatesAndTheNextOneCounts) {
    // Exactly 0.1 still counts as standing: Idle asks for more than 0.1 and Walk goes back at 0.1
    // or less, so no value satisfies both.
    machine.SetFloat("Move", 0.1f);
    EXPECT_EQ(After(0.1f), "~Idle");
    machine.SetFloat("Move", 1);
    // In the update that starts a blend the new state is entered but not yet updated; the old one
    // still is.
    EXPECT_EQ(After(0.1f), "+Walk ~Idle");
    EXPECT_EQ(After(0.1f), "~Idle ~Walk");
    machine.SetFloat("Move", 0);
    // A machine holds two states at most. Turning back during the blend therefore leaves the old
    // Idle at once, makes Walk the current state and enters Idle again as the next one. Main means
    // that next state for as long as the blend lasts.
    EXPECT_EQ(After(0.1f), "-Idle +Idle ~Walk");
    EXPECT_TRUE(machine.Current().IsNamed("Walk") && machine.Main().IsNamed("Idle"));
    EXPECT_EQ(After(0.3f), "-Walk ~Idle");
}

TEST_F(StateMachineTest, DiesOnceAlsoInTheMiddleOfATransition) {
    machine.SetFloat("Move", 1);
    After(0.1f);
    machine.SetBool("Died", true);
    // The unfinished blend is closed first, so Idle is left before Death is entered and Walk after
    // it.
    EXPECT_EQ(After(0.1f), "-Idle +Death -Walk");
    // Fall has no behaviour, so nothing is noted. Died is still true, yet Death isn't entered a
    // second time from within itself.
    EXPECT_EQ(After(0.1f), "");
    EXPECT_EQ(After(0.1f), "+Lie");
    EXPECT_TRUE(machine.Current().IsNamed("Death.Lie"));
    machine.Play("Hold");
    // Going from Fall to Lie stayed inside Death. Now both levels are left, the inner one first.
    EXPECT_EQ(After(0.1f), "-Lie -Death +Hold");
}

TEST_F(StateMachineTest, TimeRunsOnPastTheEndAndEventsComeOnce) {
    machine.UseSkeleton(LoadSkeleton("grudge"));
    After(4);
    // The time isn't wrapped at the end of the animation: 4 s of an idle that lasts 1.6 s make
    // 2.5.
    EXPECT_FLOAT_EQ(machine.Current().normalisedTime, 2.5f);

    const auto listening = machine.onEvent.Add([](const KeyedEvent& event) { The<Steps>().Note(event.name); });
    machine.SetTrigger("Poke");
    machine.SetFloat("Pace", 2);
    EXPECT_EQ(After(0.1f), "+Attack -Idle");
    // The transition that used the trigger has also reset it.
    EXPECT_FALSE(machine.GetBool("Poke"));
    // At a Pace of 2 the attack of 1 s takes 0.5 s, so each of these updates passes two lengths
    // and the time ends at 4. The event comes in the first one alone.
    EXPECT_EQ(After(1), "hit ~Attack");
    EXPECT_EQ(After(1), "~Attack");
    EXPECT_FLOAT_EQ(machine.Current().normalisedTime, 4);
    EXPECT_FLOAT_EQ(machine.Current().length, 0.5f);
    // The length is divided by the speed, so a state that stands still is infinitely long.
    machine.SetFloat("Pace", 0);
    EXPECT_TRUE(std::isinf(machine.Current().length));
}

TEST_F(StateMachineTest, StopsAfterEightTransitions) {
    machine.SetController(
        FromText<MachinePlan>(R"({ "states": { "A": { "does": { "Traced": { "as": "" } }, "to": [{ "state": "A" }] } } })"));
    // The way from A to itself has no condition, so one update could go on for ever. It enters A
    // once, makes eight transitions, each noted as an enter and a leave, and stops.
    EXPECT_EQ(After(0.1f), "+ + - + - + - + - + - + - + - + -");
}

TEST_F(StateMachineTest, ABehaviourMayDestroyTheMachine) {
    // Each of these discards the running behaviours in the middle of the change, so neither
    // +prepare nor -Idle may follow. Afterwards the values are back at their defaults and the
    // machine begins again at its first state.
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"rebind", [&] { machine.Rebind(); }},
        {"pooled and back", [&] { object.SetActive(false), object.SetActive(true); }},
        {"pooled while paused", [&] { machine.SetEnabled(false), object.SetActive(false), object.SetActive(true); }},
        {"another controller", [&] { machine.SetController(FromText<MachinePlan>(skills)); }},
    };
    for (const auto& [name, way] : ways) {
        machine.SetInt("Skill", 1);
        At("+Prepare", way);
        EXPECT_EQ(After(0.1f), "+Prepare") << name;
        EXPECT_EQ(machine.GetInt("Skill"), 0) << name;
        EXPECT_EQ(After(0.1f), "+Idle") << name;
    }

    // The paused case left the machine disabled. After calls Update directly and doesn't mind, but
    // the engine passes over disabled machines.
    machine.SetEnabled(true);
    machine.SetInt("Skill", 1);
    // The references object and machine are dead once this has run, so the test touches neither
    // afterwards and lets the engine do the updating.
    At("+Prepare", [&] { DestroyNow(object); });
    engine.Run(0.1);
    EXPECT_EQ(The<Steps>().trace.Take(), "+Prepare");
}

TEST_F(StateMachineTest, FollowsItsClockAndStandsStillWhileDisabled) {
    machine.clock = MachineClock::Step;
    engine.Step(0.05f);
    // One engine step of 0.05 s became three updates that add up to it.
    EXPECT_EQ(The<Steps>().trace.Take(), "~Idle ~Idle ~Idle");
    machine.SetEnabled(false);
    engine.Step(0.05f);
    machine.SetEnabled(true);
    // The step made while the machine was disabled adds nothing. Without a skeleton the state's
    // length counts as 1 s, so the normalised time equals the seconds.
    EXPECT_NEAR(machine.Current().normalisedTime, 0.05f, 1e-5f);

    machine.clock = MachineClock::Unscaled;
    // With the scale at 0 scaled time stands still, but this clock goes on and adds another 0.05.
    Time::SetScale(0);
    engine.Step(0.05f);
    EXPECT_NEAR(machine.Current().normalisedTime, 0.1f, 1e-5f);
}

TEST_F(StateMachineTest, AFileIncludesAnotherAndItsOwnWaysComeFirst) {
    const ContentRoot root{{"machines/included.json", R"({ "values": { "Go": false },
        "states": { "A": { "does": { "Traced": { "as": "A" }, "Traced:2": { "as": "dropped" } }, "to": [{ "state": "B", "if": "Go" }] },
                    "B": { "does": { "Traced": { "as": "B" } } } },
        "layers": [{ "states": { "Top": { "does": { "Traced": { "as": "Top" } } } } }] })"},
                           {"machines/circle.json", R"({ "include": "circle" })"}};
    The<Assets>().AddRoot(root.Path());
    // The including file changes A by merging: null removes the behaviour "Traced:2", and its own
    // way to C goes before the included way to B. The key "1" picks the included extra layer by
    // its number, since the main layer is 0.
    machine.SetController(FromText<MachinePlan>(R"({ "include": "included", "values": { "Turn": false },
        "states": { "C": { "does": { "Traced": { "as": "C" } }, "to": [{ "state": "A", "if": "!Turn" }] },
                    "A": { "does": { "Traced:2": null }, "to": [{ "state": "C", "if": "Turn" }] } },
        "layers": { "1": { "states": { "Top": { "does": { "Traced": { "as": "Changed" } } } } } } })"));
    // The included file's first state remains the first, although C is written before A here.
    EXPECT_EQ(After(0), "+A +Changed");
    machine.SetBool("Go", true);
    machine.SetBool("Turn", true);
    // Both ways out of A are open now, and the file's own one wins.
    EXPECT_EQ(After(0), "+C -A");
    machine.SetBool("Turn", false);
    // One update may take several ways in a row: back to A, whose own way is now closed, and on
    // through the included one to B.
    EXPECT_EQ(After(0), "+A -C +B -A");
    EXPECT_THROW(FromText<MachinePlan>(R"({ "include": "circle" })"), JsonError);
}

TEST_F(StateMachineTest, TimesComeFromTheAnimation) {
    // Neva's attack lasts 0.5 s and hits at 0.17 s; the state plays it in 0.25 s.
    const std::pair<std::string, float> cases[] = {
        {"0.8", 0.2f},           {R"("0.1s")", 0.1f}, {R"("hit")", 0.085f}, {R"("hit+0.1s")", 0.185f}, {R"("hit-0.05s")", 0.035f},
        {R"("unknown")", 0.125f}};
    machine.UseSkeleton(LoadSkeleton("neva"));
    for (const auto& [after, seconds] : cases) {
        machine.SetController(FromText<MachinePlan>(
            R"({ "states": { "A": { "show": "attack", "speed": 2, "to": [{ "state": "B", "after": )" + after + R"( }] }, "B": {} } })"));
        // Enters A without using up time. The machine must then still be in A 2 ms before the
        // expected moment and in B when it is reached.
        machine.Update(0);
        machine.Update(seconds - 0.002f);
        EXPECT_TRUE(machine.Main().IsNamed("A")) << after;
        machine.Update(0.002f);
        EXPECT_TRUE(machine.Main().IsNamed("B")) << after;
    }
    // A share has to be a JSON number; the same digits as a string without a unit are refused.
    EXPECT_THROW(StateTime().ReadJson("0.4"), JsonError);
}

TEST_F(StateMachineTest, BrokenFilesSayWhere) {
    // The message starts with the path of the state, "G.A" for one inside another, and is compared
    // as a whole.
    const std::pair<const char*, const char*> cases[] = {
        {R"({ "states": { "A": { "to": [{ "state": "B" }] } } })", R"(A: expected a state of this layer, found "B")"},
        {R"({ "states": { "A": { "to": [{ "state": "A", "if": "Go" }] } } })", R"(A: expected one of the machine's values, found "Go")"},
        {R"({ "states": { "G": { "states": { "A": { "shows": "idle" } } } } })",
         R"(G.A: "shows" is none of show, clip, tag, speed, does, to, states)"},
    };
    for (const auto& [text, message] : cases) {
        EXPECT_THAT([&] { FromText<MachinePlan>(text); }, testing::ThrowsMessage<JsonError>(testing::StrEq(message)));
    }
}

TEST_F(StateMachineTest, AnErrorIsLoggedForTheFileThatContainsIt) {
    const ContentRoot root({{"machines/base.json", R"({ "states": { "A": { "shows": "idle" } } })"},
                            {"machines/heir.json", R"({ "include": "base" })"},
                            {"machines/sound.json", R"({ "states": { "A": {} } })"},
                            {"machines/spoilt.json", R"({ "include": "sound", "states": { "B": { "shows": "idle" } } })"}});
    The<Assets>().AddRoot(root.Path());
    // Load returns nothing and records a complaint, where FromText lets the error through. For
    // heir the cause is listed under base.json, followed by a line saying that base can't be
    // included. For spoilt the error is its own, so sound.json isn't blamed.
    for (const char* name : {"heir", "spoilt"}) EXPECT_FALSE(The<Assets>().Load<MachinePlan>(name));
    EXPECT_THAT(The<Assets>().Complaints(),
                testing::ElementsAre(R"(machines/base.json: A: "shows" is none of show, clip, tag, speed, does, to, states)",
                                     R"(machines/heir.json: "base" can't be included)",
                                     R"(machines/spoilt.json: B: "shows" is none of show, clip, tag, speed, does, to, states)"));
}

}  // namespace
}  // namespace tallivar
