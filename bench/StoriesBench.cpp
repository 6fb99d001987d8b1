/*
 * Compares state graphs and timelines with the bare calls they end in, so that the ratios show
 * what the machinery around a callback costs. Each bench sets up its objects once, then times the
 * real thing and the same calls made by hand on separate hosts or clips. The graph bench feeds
 * itself: a machine arms a trigger through its host, and raising the key kept there makes the
 * transition that arms the next one.
 */
#include "engine/core/Engine.h"
#include "engine/core/fields/JsonFields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/graph/states/StateGraphMachine.h"
#include "engine/graph/states/StateKinds.h"
#include "engine/timeline/Director.h"
#include "tools/bench/Bench.h"

namespace tallivar {
namespace {

// Does the least that a real host must: it keeps the values to tick with, and the key to raise.
class KeepingHost : public Component, public GraphHost {
public:
    // The key from the latest Arm. The bench raises it, so it must be replaced on each transition.
    GraphKey armed = 0;

    void Enter(GraphKey, int, const GraphValue&, const GraphValue& tick) override { tick_ = tick; }
    void Leave(GraphKey, const GraphValue&) override { tick_ = {}; }
    void EnterOnce(int, const GraphValue&) override {}
    void Arm(GraphKey key, int, bool, const GraphValue& value) override {
        armed = key;
        value_ = value;
    }
    void Release(GraphKey, const GraphValue&) override { value_ = {}; }
    Object* Self() override { return this; }

private:
    GraphValue tick_, value_;
};

BENCH(StateGraphs) {
    Engine engine;
    StateKind::Add("BenchWalk", 0).Tick(slots::List(slots::Vector3, slots::Number));
    TriggerKind::Add("BenchWait", 0).Value(slots::Vector2);
    const auto graph = std::make_shared<StateGraph>();
    // The two states lead to each other, so there is a transition to make in every round, however
    // many rounds are timed.
    graph->Load(Json::Parse(R"({
        "There": { "start": true, "do": [ { "BenchWalk": { "tick": [[1, 0, 0], 1] } } ], "go": [ { "to": "Back", "when": "BenchWait", "value": [1, 2] } ] },
        "Back": { "do": [ { "BenchWalk": { "tick": [[-1, 0, 0], 1] } } ], "go": [ { "to": "There", "when": "BenchWait", "value": [1, 2] } ] } })"));

    std::vector<std::pair<StateGraphMachine*, KeepingHost*>> creatures;
    std::vector<GraphHost*> bareHosts;
    for (int i = 0; i < 300; ++i) {
        SceneObject& object = SceneObject::Make("Creature");
        const auto [machine, host] = creatures.emplace_back(&object.Add<StateGraphMachine>(), &object.Add<KeepingHost>());
        machine->SetGraph(graph);
        machine->Start(*host);
        // A second host on the same object. No machine is started with it, so it gets nothing but
        // the direct calls.
        bareHosts.push_back(&object.Add<KeepingHost>());
    }

    // The same values as in the graph's text, so both sides pass on equal data.
    const GraphValue tick(GraphValue::List{Vec3(1, 0, 0), 1.f}), wait(Vec2(1, 2)), none;
    const auto transitions = [&] {
        for (const auto& [machine, host] : creatures) machine->Raise(host->armed);
    };
    const auto directly = [&] {
        // One transition as its host sees it: the old trigger is released, the old state left, the
        // next one entered and its trigger armed. The keys can be any numbers, because KeepingHost
        // does no more than store the one from Arm.
        for (GraphHost* host : bareHosts) {
            host->Release(2, wait);
            host->Leave(1, none);
            host->Enter(3, 0, none, tick);
            host->Arm(4, 0, true, wait);
        }
    };
    bench.Compare("300 machines, a transition each", transitions, "the same calls directly", directly, 4);
}

// A clip with very little work of its own: a progress of 0.5 at a weight of 0.5 gives 0.25.
// Storing the product gives the calculation a use.
class BlendingClip : public BaseTimelineBehaviour {
public:
    void OnUpdate(const Playhead& playhead) override { value_ = timelineClip.ProgressAt(playhead.time) * playhead.weight; }

private:
    double value_ = 0;
};
// Lets the JSON below name the class in "is".
REGISTER(BlendingClip);

BENCH(Timelines) {
    Engine engine;
    Json track, written;
    // The duration is so long that no clip ends while the bench runs.
    for (int i = 0; i < 30; ++i) track.Add(Json::Parse(R"({ "is": "BlendingClip", "duration": 1e9 })"));
    // Gives one track that holds all thirty clips.
    written.Set("tracks", Json::List()).Add(Json::Record()).Set("clips", track);
    const auto timeline = std::make_shared<Timeline>();
    FromJson(*timeline, written);

    std::vector<std::unique_ptr<BaseTimelineBehaviour>> bareClips;
    for (int i = 0; i < 20; ++i) {
        Director& director = SceneObject::Make("Stage").Add<Director>();
        director.timeline = timeline;
        director.Play();
        // 20 times 30 makes 600 bare clips, as many as the directors play, with the same duration.
        for (int clip = 0; clip < 30; ++clip) bareClips.emplace_back(std::make_unique<BlendingClip>())->timelineClip.duration = 1e9;
    }
    // The first frame after Play is stepped before timing starts, so its work isn't counted.
    engine.Step();

    const auto directly = [&] {
        for (const auto& clip : bareClips) clip->OnUpdate({1, 1.f / 60, 1});
    };
    bench.Compare("20 directors with 30 clips", WorkAt(Place::Timelines), "the same calls directly", directly, 4);
}

}  // namespace
}  // namespace tallivar
