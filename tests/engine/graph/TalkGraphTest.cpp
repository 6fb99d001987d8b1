/*
 * Plays small talks from JSON and compares what they say, ask and do with a trace. A TalkRunner
 * goes from node to node; a node that needs an answer returns Running and hands out a callback
 * through TalkRequests, and calling it moves the talk on. The fixture listens to these requests,
 * keeps the latest line and choice for the test to answer, and notes how the talk ends. The tasks
 * write into the same shared trace, so their steps appear in order among the lines.
 */
#include <gmock/gmock.h>

#include "engine/core/Engine.h"
#include "engine/graph/talks/BasicNodes.h"
#include "engine/graph/talks/TalkRunner.h"
#include "engine/graph/talks/TalkValue.h"
#include "tests/support/LogTrace.h"
#include "tests/support/Trace.h"

namespace tallivar {
namespace {

struct PlainStatement : TalkStatement {
    std::string text;

    explicit PlainStatement(std::string said) : text(std::move(said)) {}
    std::string Text() const override { return text; }
};

class SayingNode : public DialogueNode {
public:
    TalkValue<std::string> text;

    TalkStatus Execute() override {
        // The talk waits here until the listener calls proceed, which picks the node's next one
        // through Continue.
        Say(std::make_shared<PlainStatement>(text.Get(Variables())), [this] { Continue(); });
        return TalkStatus::Running;
    }
    static void Describe(Fields<SayingNode>& f) {
        f.Base<DialogueNode>();
        f("text", &SayingNode::text);
    }
};
REGISTER(SayingNode);

class AskingNode : public DialogueNode {
    TalkStatus Execute() override {
        // The number of the chosen answer is the index into "next".
        Offer({.select = [this](int output) { Continue(output); }});
        return TalkStatus::Running;
    }
};
REGISTER(AskingNode);

class FlagCondition : public TalkCondition {
public:
    TalkValue<bool> flag;

    bool Holds() override { return flag.Get(Variables()); }
    static void Describe(Fields<FlagCondition>& f) { f("flag", &FlagCondition::flag); }
};
REGISTER(FlagCondition);

// Ends after so many updates, and leaves a routine behind that chimes a second after its start.
class NotingTask : public TalkTask {
public:
    int frames = 0;
    bool succeeds = true;

    void OnExecute() override {
        The<Trace>()("execute");
        // Started before End, so that a task that ends at once leaves its routine behind as well.
        Start(Chime());
        if (frames == 0) End(succeeds);
    }
    void OnUpdate() override {
        The<Trace>()("update");
        // With 2 frames the second update ends the task; with 0 OnExecute has ended it already and
        // no update comes.
        if (--frames == 0) End(succeeds);
    }
    void OnStop() override { The<Trace>()("stop"); }
    static void Describe(Fields<NotingTask>& f) {
        f("frames", &NotingTask::frames);
        f("succeeds", &NotingTask::succeeds);
    }

private:
    Routine Chime() {
        co_await Seconds(1);
        The<Trace>()("chime");
    }
};
REGISTER(NotingTask);

class Speaker : public Component, public TalkActor {
    std::string ActorName() const override { return ObjectName(); }
    AnyAssetRef Portrait() const override { return {}; }
    Colour DialogueColour() const override { return {}; }
    Vec3 DialoguePosition() const override { return {}; }
    SceneObject* Body() const override { return &GetObject(); }
};

// It is an Object too, so that it can be named as the owner of its listeners.
class TalkGraphTest : public testing::Test, public Object {
protected:
    TalkGraphTest() {
        The<TalkRequests>().onLine.Add(this, [this](const TalkLine& asked) {
            trace((asked.actor ? asked.actor->ActorName() + ":" : "") + asked.statement->Text());
            line = asked;
        });
        The<TalkRequests>().onChoice.Add(this, [this](const TalkChoice& asked) { choice = asked; });
        // "still running" would show that the runner announces its end before it has really
        // stopped.
        runner.finished.Add(this, [this](bool success) { trace(runner.IsRunning() ? "still running" : success ? "done" : "failed"); });
    }

    void Load(const std::string& nodes) {
        const auto talk = std::make_shared<Talk>();
        talk->Load(Json::Parse(R"({ "actors": ["Keeper"], "variables": { "met": false }, "nodes": {)" + nodes + "} }"));
        runner.talk = talk;
    }

    // Members are built in this order, so the engine is there before the object of the runner is
    // made in it.
    Engine engine;
    Trace& trace = The<Trace>();
    TalkRunner& runner = SceneObject::Make("Kiosk").Add<TalkRunner>();
    TalkLine line;
    TalkChoice choice;
};

// A talk begins with its first node. A condition takes the first way if it holds and the second if
// not, so "met" leads to "Again" and otherwise "Hello" comes first. "Again" has no next node,
// which ends the talk well, while "No" ends it as a failure.
constexpr const char* greeting = R"(
    "Met?":  { "is": "ConditionNode", "condition": { "is": "FlagCondition", "flag": "@met" }, "next": ["Again", "Hello"] },
    "Hello": { "is": "SayingNode", "actor": "Keeper", "text": "Hello", "next": ["Ask"] },
    "Again": { "is": "SayingNode", "text": "@harbour/news" },
    "Ask":   { "is": "AskingNode", "next": ["Hello", "No"] },
    "No":    { "is": "FinishNode", "success": false })";

TEST_F(TalkGraphTest, LinesChoicesAndVariablesLeadThroughIt) {
    Load(greeting);
    runner.BindActor("Keeper", &SceneObject::Make("Marta").Add<Speaker>().GetObject());
    runner.Start();
    EXPECT_EQ(trace.Take(), "Marta:Hello");
    // A copy, since line is replaced by the next request. Its proceed belongs to the first visit
    // of "Hello" and must not answer the second.
    const TalkLine first = line;
    first.proceed();
    choice.select(0);
    first.proceed();
    choice.select(1);
    EXPECT_EQ(trace.Take(), "Marta:Hello") << "old answers do nothing, though the talk is back at their node";
    line.proceed();
    choice.select(1);
    EXPECT_EQ(trace.Take(), "failed");

    // The runner keeps its variables from one Start to the next. "@harbour/news" is read from the
    // global blackboard "harbour" instead.
    runner.variables.Set("met", true);
    Blackboard::Global("harbour").Set("news", "Fog");
    runner.Start();
    line.proceed();
    EXPECT_EQ(trace.Take(), "Fog done");
}

TEST_F(TalkGraphTest, ATalkWithoutQuestionsEndsInsideStart) {
    Load(greeting);
    The<TalkRequests>().onLine.Add(this, [&](const TalkLine& asked) {
        asked.proceed();
        // The answer is given while the node is still in Execute. The runner must remember it and
        // go on only afterwards, so the talk is still running here.
        trace(runner.IsRunning() ? "answered" : "too early");
    });
    // There are only two ways on from "Ask". A choice beyond them ends the talk, and as a success.
    The<TalkRequests>().onChoice.Add(this, [](const TalkChoice& asked) { asked.select(7); });
    runner.Start();
    EXPECT_EQ(trace.Take(), "Hello answered done");
}

TEST_F(TalkGraphTest, DisablingOrDestroyingItDuringALineFailsTheTalk) {
    Load(greeting);
    // "Keeper" has no actor bound to it, so the line comes without a name.
    runner.Start();
    runner.GetObject().SetActive(false);
    line.proceed();
    EXPECT_EQ(trace.Take(), "Hello failed");

    runner.GetObject().SetActive(true);
    runner.Start();
    Destroy(runner.GetObject());
    // The object goes with the next step, and the talk must fail with it. The callback kept in
    // line outlives both and may still be called.
    engine.Step();
    line.proceed();
    EXPECT_EQ(trace.Take(), "Hello failed");
}

TEST_F(TalkGraphTest, AListenerToItsEndMayStartItAgain) {
    Load(R"("Act": { "is": "ActionNode", "task": { "is": "NotingTask", "frames": 1 } })");
    // The fixture's own listener was added first, so "done" is noted before the new "execute".
    runner.finished.Add(&runner, &TalkRunner::Start);
    runner.Start();
    engine.Step();
    engine.Step();
    // This drops the fixture's listener as well, so the last Stop adds the task's "stop" but no
    // "failed".
    runner.finished.RemoveAll();
    runner.Stop();
    EXPECT_EQ(trace.Take(), "execute update stop done execute update stop done execute stop");
}

TEST_F(TalkGraphTest, TasksAlwaysGetTheirStopStepAndTheirRoutinesDieWithTheTalk) {
    const std::pair<std::string, std::string> rows[] = {
        {R"("frames": 0)", "execute stop Bye chime failed"},
        {R"("frames": 2)", "execute update update stop Bye chime failed"},
        {R"("frames": 0, "succeeds": false)", "execute stop failed"},
        {R"("frames": 1, "succeeds": false)", "execute update stop failed"},
    };
    for (const auto& [settings, noted] : rows) {
        Load(R"("Act": { "is": "ActionNode", "next": ["Bye"], "task": { "is": "NotingTask", )" + settings +
             R"( } }, "Bye": { "is": "SayingNode", "text": "Bye" })");
        runner.Start();
        // Long enough for the chime at one second. If the task succeeds, the talk waits at "Bye"
        // and the chime is heard; if it fails, the talk ends at once and takes the routine along.
        // Stop then fails the talk that is still waiting.
        engine.Run(1.5);
        runner.Stop();
        EXPECT_EQ(trace.Take(), noted);
    }
}

TEST_F(TalkGraphTest, AnEndlessLoopIsStopped) {
    const LogTrace log;
    // Without a flag the condition doesn't hold, so the second way leads back to the node itself.
    // The null leaves the first way unconnected.
    Load(R"("Round": { "is": "ConditionNode", "condition": { "is": "FlagCondition" }, "next": [null, "Round"] })");
    runner.Start();
    EXPECT_EQ(trace.Take(), "failed");
    EXPECT_THAT(log.errors, testing::ElementsAre("The talk of Kiosk goes round in a circle."));
}

TEST_F(TalkGraphTest, BrokenFilesSayWhereAndWhat) {
    const std::pair<std::string, std::string> rows[] = {
        {R"({ "is": "SayingNode", "next": ["B"] })", R"(there is no node "B")"},
        {R"({ "is": "SayingNode", "actor": "Gull" })", R"("Gull" is not among the actors)"},
        {R"({ "is": "ActionNode" })", R"(an action needs a "task")"},
        {R"({ "is": "NotingTask" })", R"(there is no kind of DialogueNode called "NotingTask")"},
    };
    for (const auto& row : rows) {
        // The class in the last row is registered, but as a task, so it must be refused where a
        // node is wanted. Only the beginning and the end of a message are compared.
        EXPECT_THAT([&] { Load("\"A\": " + row.first); },
                    testing::ThrowsMessage<JsonError>(testing::AllOf(testing::StartsWith("node \"A\", "), testing::EndsWith(row.second))));
    }
}

}  // namespace
}  // namespace tallivar
