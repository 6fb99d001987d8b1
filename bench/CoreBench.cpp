/*
 * Measures the engine's own overhead: for calling frame hooks, for raising an event, and for
 * things that are at rest. The first two are set against a bare loop of virtual calls to the same
 * components, so that the ratio shows what the engine adds to each call. The last one has no
 * counterpart and times an empty frame that gets fuller step by step.
 */
#include "engine/core/Engine.h"
#include "engine/core/Event.h"
#include "engine/core/scene/SceneObject.h"
#include "tools/bench/Bench.h"

namespace tallivar {
namespace {

struct FrameCounter : Component {
    void OnFrame() override { ++count; }
    // A million seconds are more than eleven days, so no routine wakes up while it is measured.
    Routine Sleep() { co_await Seconds(1e6f); }
    int count = 0;
};

std::vector<Component*> MakeCounters(int count) {
    std::vector<Component*> counters;
    for (int i = 0; i < count; ++i) counters.push_back(&SceneObject::Make("Counter").Add<FrameCounter>());
    return counters;
}

// Through a pointer that the compiler can't see behind, or it would guess the class and call nothing.
void CallAll(const std::vector<Component*>& components) {
    void (Component::*volatile hidden)() = &Component::OnFrame;
    // The volatile pointer is read once, before the loop; reading it for each component would add
    // a load to the calls that serve as the measure.
    const auto hook = hidden;
    for (Component* component : components) (component->*hook)();
}

}  // namespace

BENCH(Hooks) {
    Engine engine;
    const std::vector<Component*> counters = MakeCounters(5000);
    bench.Compare(
        "a frame with 5,000 frame hooks", [&] { engine.Step(); }, "the same virtual calls", [&] { CallAll(counters); }, 2);
}

BENCH(Events) {
    Engine engine;
    const std::vector<Component*> counters = MakeCounters(10);
    Event<> event;
    // The cast is sound because MakeCounters puts nothing but FrameCounters into the list.
    for (Component* counter : counters) event.Add(static_cast<FrameCounter*>(counter), &FrameCounter::OnFrame);
    bench.Compare(
        "an event with ten listeners", [&] { event.Raise(); }, "the same virtual calls", [&] { CallAll(counters); }, 2);
}

BENCH(Rest) {
    Engine engine;
    bench.Time("an empty frame", [&] { engine.Step(); });
    // The objects stay in the engine, so the next two timings include them, and the last one has
    // the routines on top.
    for (Component* counter : MakeCounters(10000)) counter->SetEnabled(false);
    bench.Time("with 10,000 objects at rest", [&] { engine.Step(); });
    FrameCounter& sleeper = SceneObject::Make("Sleeper").Add<FrameCounter>();
    for (int i = 0; i < 1000; ++i) sleeper.Start(sleeper.Sleep());
    bench.Time("and 1,000 waiting routines", [&] { engine.Step(); });
}

}  // namespace tallivar
