#include "engine/animation/figures/Figure.h"
#include "game/Framework/ticks/TimeScaleManager.h"
#include "game/spare/Framework/triggers/FlowTriggers.h"
#include "game/spare/Framework/triggers/SimpleState.h"
#include "game/spare/Framework/triggers/TriggerAreas.h"
#include "game/spare/presentation/clips/FigureTriggers.h"
#include "tests/game/Framework/core/StageTest.h"

namespace tallivar {
namespace {

// Leaves "+name" and "-name" in the trace.
struct TracedTrigger : TriggerObject {
    explicit TracedTrigger(Trace& trace) : trace(trace) {}
    void TurnOnHandle() override { trace("+" + ObjectName()); }
    void TurnOffHandle() override { trace("-" + ObjectName()); }
    Trace& trace;
};

struct TriggersTest : StageTest {
    TriggerObject& Traced(const char* name) { return SceneObject::Make(name).Add<TracedTrigger>(trace); }
    template <class T>
    T& Leading(TriggerList triggers) {
        T& leader = SceneObject::Make("Leader").Add<T>();
        leader.triggers = std::move(triggers);
        return leader;
    }
};

TEST_F(TriggersTest, ASwitchDropsTheActionThatIsStillToCome) {
    TriggerObject& lamp = Traced("lamp");
    lamp.TurnOff();
    lamp.turnOnDelay = 2;
    lamp.TurnOn();
    app.Run(1);
    lamp.Flip();
    app.Run(2);
    EXPECT_EQ(trace.Take(), "-lamp");
    EXPECT_FALSE(lamp.HasTurnOn());

    lamp.TurnOn();
    app.Run(1);
    lamp.TurnOn();
    app.Run(1.1);
    EXPECT_EQ(trace.Take(), "+lamp");
}

TEST_F(TriggersTest, ASequenceGivesEachItsTurnAlsoWhenAStepLeadsOn) {
    TriggerObject& first = Traced("a");
    KeshMessage& leadsOn = SceneObject::Make("On").Add<KeshMessage>();
    SequenceTrigger& steps = Leading<SequenceTrigger>({first, nullptr, leadsOn, Traced("b")});
    leadsOn.handles.Add(&steps, &SequenceTrigger::TurnOn);
    steps.multiTurnOn = true;
    for (int turn = 0; turn < 5; ++turn) steps.TurnOn();
    first.TurnOff();
    steps.ResetData();
    steps.TurnOn();
    EXPECT_EQ(trace.Take(), "+a +b -a +a");
}

TEST_F(TriggersTest, AWaitRestartsPausesAndEndsWithItsTrigger) {
    WaitTrigger& wait = Leading<WaitTrigger>({Traced("bell")});
    wait.multiTurnOn = true;
    wait.TurnOn();
    app.Run(0.8);
    wait.TurnOn();
    app.Run(0.8);
    CoroutineManager::instance()->PauseAllCoroutines();
    app.Run(2);
    EXPECT_EQ(trace.Take(), "");
    CoroutineManager::instance()->ResumeAllCoroutines();
    app.Run(0.3);
    EXPECT_EQ(trace.Take(), "+bell");

    wait.triggers = {Traced("late")};
    wait.TurnOn();
    wait.GetObject().SetActive(false);
    app.Run(2);
    EXPECT_EQ(trace.Take(), "");
}

TEST_F(TriggersTest, AScriptIsWiredInATemplate) {
    Put(R"({ "TriggerOnStart": { "triggers": ["All"] }, "TriggerOnAwake": { "triggers": ["Early"] }, "children": [
        { "name": "Early", "BusyTrigger": {} },
        { "name": "All", "PlayTriggers": { "triggers": ["../Busy", "../Fork", "../Sign", "../Adopt"] } },
        { "name": "Busy", "BusyTrigger": {} },
        { "name": "Fork", "TriggerByBusy": { "busyTrigger": "../Busy", "afterHandles": [{ "on": "../Fog", "call": "TurnOn" }] } },
        { "name": "Fog", "ActiveTrigger": { "show": false } },
        { "name": "Adopt", "position": [5, 0, 0], "ChangeParentTrigger": { "target": "../Busy", "newParent": ".", "setPositionZero": true } },
        { "name": "Sign", "Cutout": { "order": 3 }, "DepthOrder": { "offset": 100 },
          "ChangeSortingTrigger": { "targetRender": ".", "sortingLayer": "Air", "overrideOrder": true, "sortingOrder": 9 } }] })");
    app.Step();
    EXPECT_FALSE(Find<TriggerObject>("Early").IsTurnOn()) << "no start-up has begun";
    EXPECT_FALSE(Named("Fog").IsActive());
    EXPECT_EQ(Named("Busy").Position().x, 5);

    const Visual& sign = Find<Visual>("Sign");
    EXPECT_EQ(std::pair(sign.layer, sign.Order()), std::pair(DrawLayer::Air, 109));
    Find<TriggerObject>("Sign").TurnOff();
    EXPECT_EQ(std::pair(sign.layer, sign.Order()), std::pair(DrawLayer::Stage, 103));
}

TEST_F(TriggersTest, APropIsClickedSlowsTimeAndDrawsItsAnswer) {
    Put(R"({ "name": "Clock", "Cutout": {}, "Collider": { "size": [2, 2, 2] }, "TimescaleArtGroup": {},
        "TimeScaleController": { "tags": "GameObj", "scale": 0.5 }, "EnableTrigger": { "scripts": ["."] },
        "ClickArea": { "pressHandles": [{ "on": ".", "call": "TurnOn" }], "releaseHandles": [{ "on": ".", "call": "TurnOff" }],
                       "clickHandles": [{ "on": ".", "call": "SetTimeScale" }] } })");
    Grip({0, 0});
    EXPECT_FALSE(Find<Visual>("Clock").Enabled());
    Hold(false);
    EXPECT_TRUE(Find<Visual>("Clock").Enabled());
    EXPECT_EQ(TimeScaleManager::TagScale(TimeScaleTag::GameObj), 0.5f);

    TriggerObject &heads = Traced("heads"), &tails = Traced("tails");
    RandomTrigger& coin = Leading<RandomTrigger>({heads, nullptr, tails});
    coin.multiTurnOn = true;
    for (int toss = 0; toss < 99; ++toss) coin.TurnOn();
    EXPECT_TRUE(heads.HasTurnOn() && tails.HasTurnOn());
}

template <class Area>
struct AreaTest : StageTest {};
using Areas = testing::Types<TriggerArea, TriggerArea3D>;
TYPED_TEST_SUITE(AreaTest, Areas);

TYPED_TEST(AreaTest, CountsEachVisitorOnceAndOnlyThoseOfItsTag) {
    constexpr bool isFlat = std::same_as<TypeParam, TriggerArea>;
    const char* collider = isFlat ? "FlatBox" : "Collider";
    auto& area =
        this->Put(isFlat ? R"({ "FlatBox": { "isTrigger": true } })" : R"({ "Collider": { "volume": true } })").template Add<TypeParam>();
    area.filterTag = "Player";
    this->Follow(area.enterHandles, "enter");
    this->Follow(area.exitHandles, "exit");
    this->Put(Format(R"({{ "tag": "Enemy", "layer": "Enemy", "{0}": {{}} }})", collider));
    SceneObject& hero = this->Put(Format(R"({{ "tag": "Player", "layer": "Hero", "{0}": {{}}, "{0}:2": {{}} }})", collider));

    for (const float x : {0, 5, 0}) {
        hero.SetPosition({x, 0, 0});
        this->app.Run(0.1);
        EXPECT_EQ(area.IsTriggerIn(), x == 0);
    }
    EXPECT_EQ(this->trace.Take(), "enter exit enter");
    area.SetValid(false);
    EXPECT_EQ(this->trace.Take(), isFlat ? "exit" : "");

    area.SetValid(true);
    this->app.Run(0.1);
    EXPECT_EQ(this->trace.Take(), "enter");
    DestroyNow(hero);
    EXPECT_FALSE(area.IsTriggerIn());
}

TEST_F(TriggersTest, ACollisionAreaMeetsSolidsAndTakesOneThatWasOffForANewcomer) {
    CollisionArea& area = *Put(R"({ "FlatBox": {}, "CollisionArea": {} })").Get<CollisionArea>();
    Follow(area.onEnterEvent, "enter");
    Follow(area.onStayEvent, "stay");
    Follow(area.onExitEvent, "exit");
    Put(R"({ "FlatBox": { "isTrigger": true } })");
    SceneObject& crate = Put(R"({ "FlatBox": {} })");
    app.Step();
    app.Step();
    crate.SetActive(false);
    crate.SetActive(true);
    app.Step();
    crate.SetActive(false);
    app.Run(0.1);
    EXPECT_EQ(trace.Take(), "enter stay enter exit");
}

struct PropStatesTest : TriggersTest {
    PropStatesTest() {
        Put(R"({ "name": "Stall", "KeshStateMachine": { "totalStates": ["Asleep", "Awake"] }, "children": [
            { "name": "Asleep", "SimpleState": { "actions": [".:2"] }, "TriggerAction": { "offTriggersWhenExit": true } },
            { "name": "Awake", "SimpleState": { "actions": [".:2"] }, "TriggerAction": { "offTriggersWhenExit": true } },
            { "name": "Knock", "ChangeStateTrigger": { "stateMachine": "..", "newIndex": 1, "multiTurnOn": true } }] })");
        Find<TriggerAction>("Asleep").triggers = {Traced("snore")};
        Find<TriggerAction>("Awake").triggers = {Traced("light")};
        Follow(Machine().OnStateChanged, "changed");
        app.Step();
    }
    KeshStateMachine& Machine() { return Find<KeshStateMachine>("Stall"); }
};

TEST_F(PropStatesTest, ChangeWithTheirActionsAndReportTheirEnd) {
    ChangeStateTrigger& knock = Find<ChangeStateTrigger>("Knock");
    Follow(knock.onStateFinish, "finished");
    knock.TurnOn();
    knock.TurnOn();
    EXPECT_EQ(trace.Take(), "+snore changed -snore +light changed");

    Find<SimpleState>("Asleep").FinishState();
    Find<SimpleState>("Awake").FinishState();
    knock.forceEnter = true;
    knock.TurnOn();
    knock.TurnOff();
    Find<SimpleState>("Awake").FinishState();
    EXPECT_EQ(trace.Take(), "finished -light +light changed");
    EXPECT_EQ(Machine().LastIndex(), -1);
}

TEST_F(PropStatesTest, RefuseWhatIsMissingOrSwitchedOff) {
    trace.Take();
    Machine().ChangeState(2);
    EXPECT_THAT(std::exchange(log.errors, {}), testing::ElementsAre("Stall找不到状态：2"));
    Named("Awake").SetActive(false);
    Machine().ChangeState(1);
    Machine().SetEnabled(false);
    Machine().ChangeState(0);
    EXPECT_EQ(trace.Take(), "-snore changed");
    EXPECT_EQ(Machine().CurrentIndex(), 1);
}

TEST_F(PropStatesTest, OneThatAnExitLeadsIntoIsLeftAgain) {
    trace.Take();
    Find<TriggerAction>("Asleep").exitEvent.Add(this, [&] { Machine().ChangeState(1); });
    Machine().Exit();
    EXPECT_EQ(trace.Take(), "+light changed -snore -light");
    Machine().ChangeState(1);
    EXPECT_EQ(trace.Take(), "+light changed");
}

struct FigureTriggersTest : StageTest {
    // Leaves the name of each new animation in the trace.
    void Watch(double seconds) {
        for (double played = 0; played < seconds; played += 1.0 / 60) {
            const std::string playing(Find<Figure>("Prop").Animation());
            if (std::exchange(last, playing) != playing) trace(playing);
            app.Step();
        }
    }
    SceneObject& PutProp(std::string_view components) {
        return Put(Format(R"({{ "name": "Prop", "Figure": {{ "skeleton": "neva" }}, {0} }})", components));
    }

    std::string last;
};

TEST_F(FigureTriggersTest, ALazyFigureStirsNowAndThenUntilItsStateEnds) {
    SceneObject& prop = PutProp(R"("KeshStateMachine": { "totalStates": ["."] },
        "LazyAnimAction": { "idleAnims": ["idle"], "lazyAnims": ["hurt"] })");
    prop.Get<Figure>()->GetTracks().defaultMix = 0.25f;
    Watch(6.4);
    EXPECT_EQ(trace.Take(), "hurt idle hurt idle");
    EXPECT_EQ(prop.Get<Figure>()->GetTracks().defaultMix, 0.25f);
    prop.Get<KeshStateMachine>()->Exit();
    Watch(12);
    EXPECT_EQ(trace.Take(), "");
}

TEST_F(FigureTriggersTest, AnAnimationTurnsItsTriggerOffAndARandomOneStartsOver) {
    SceneObject& prop = PutProp(R"("SKAnimTrigger": { "turnOn": "hurt", "turnOff": "dodge", "autoTurnOff": true },
        "RandomAnimTrigger": { "animations": ["dodge"] })");
    SKAnimTrigger& trigger = *prop.Get<SKAnimTrigger>();
    Follow(trigger.onFinishHandles, "on-done");
    Follow(trigger.offFinishHandles, "off-done");
    Follow(prop.Get<RandomAnimTrigger>()->onFinishHandles, "random-done");
    trigger.TurnOn();
    Watch(3);
    prop.Get<RandomAnimTrigger>()->TurnOn();
    Watch(3);
    EXPECT_EQ(trace.Take(), "hurt on-done dodge off-done random-done");
}

TEST_F(FigureTriggersTest, AStateLoopsItsAnimationOnTheFigureThatItNames) {
    PutProp(R"("children": [{ "name": "Mood", "KeshStateMachine": { "totalStates": ["."] },
        "AnimAction": { "skAnim": "..", "idleAnim": "hurt" } }])");
    app.Run(3);
    Figure& figure = Find<Figure>("Prop");
    EXPECT_EQ(figure.Animation(), "hurt");
    DestroyNow(figure.GetObject());
}

}  // namespace
}  // namespace tallivar
