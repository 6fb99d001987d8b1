/*
 * Measures the game's small shared tools: the list of ticking items, the event centre, modifiers,
 * callbacks, pools and managed routines. The first two are compared with plain loops over the same
 * objects, so the ratio is the price of the bookkeeping. The rest are timed alone, each in a round
 * that begins and ends, so that repeating it doesn't pile anything up. One small class plays the
 * listener and the ticking item throughout.
 */
#include <deque>

#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventName.h"
#include "game/Framework/pools/SceneObjectPool.h"
#include "game/Framework/routines/CoroutineManager.h"
#include "game/Framework/ticks/BattleFlags.h"
#include "game/Framework/ticks/UpdateRunner.h"
#include "game/common/Callbacks.h"
#include "game/common/Numerics.h"
#include "game/common/SimplePool.h"
#include "game/devtools/stats/BattleRuntimeStats.h"
#include "tools/bench/Bench.h"

namespace tallivar {
namespace {

struct Drifter : Object, IUpdateable {
    // The attribute keeps the compiler from inlining this or reasoning about its body from
    // outside. Otherwise the plain loops could shrink to almost nothing and the comparison would
    // mean little.
    [[gnu::noipa]] void HandleUpdate(float deltaTime) override { age += deltaTime; }
    [[gnu::noipa]] virtual void Hear(int type, int change) { coins += change; }
    void Notice() { ++coins; }

    float age = 0;
    int coins = 0;
};

// The pointers lead into the deque, which must therefore outlive the list. For IUpdateable the
// conversion also finds the right base within each Drifter.
template <class Base>
std::vector<Base*> PointersTo(std::deque<Drifter>& drifters) {
    std::vector<Base*> pointers;
    for (Drifter& drifter : drifters) pointers.push_back(&drifter);
    return pointers;
}

// Ends after a single wait, so the routines started round after round don't gather.
Routine Blink() { co_await NextFrame(); }

}  // namespace

BENCH(TickList) {
    Engine engine;
    BattleFlags::Now().isRunning = true;
    UpdateRunner& runner = *UpdateRunner::instance();
    std::deque<Drifter> drifters(1000);
    const std::vector<IUpdateable*> items = PointersTo<IUpdateable>(drifters);
    for (IUpdateable* item : items) runner.AddUpdateable(item);

    const auto plainLoop = [&] {
        for (IUpdateable* item : items) item->HandleUpdate(1 / 60.f);
    };
    bench.Compare(
        "a tick of 1,000 items", [&] { runner.OnFrame(); }, "a plain loop", plainLoop, 2);
    bench.Time("the same, with 50 leaving and joining", [&] {
        // Every twentieth of 1,000 items makes 50: 0, 20, 40 up to 980. They are back in before
        // the tick, so it has the full number to deal with, as in the comparison above.
        for (size_t i = 0; i < items.size(); i += 20) runner.RemoveUpdateable(items[i]);
        for (size_t i = 0; i < items.size(); i += 20) runner.AddUpdateable(items[i]);
        runner.OnFrame();
    });
}

BENCH(EventCentre) {
    Engine engine;
    EventCenter centre;
    std::deque<Drifter> drifters(10);
    const std::vector<Drifter*> listeners = PointersTo<Drifter>(drifters);
    for (Drifter* listener : listeners) centre.AddListener(ON_TOKEN_CHANGED, listener, &Drifter::Hear);
    // Forty more names fill the centre, so that a post has to find its own among others. Nothing
    // is posted under them.
    for (int id = 0; id < 40; ++id) centre.AddListener(WithId("Other", id), listeners[0], &Drifter::Notice);

    const auto posts = [&] {
        // A hundred posts to ten listeners make 1,000 calls, as many as the plain loops make.
        for (int post = 0; post < 100; ++post) centre.PostEvent(ON_TOKEN_CHANGED, 1, 1);
    };
    const auto plainLoops = [&] {
        for (int post = 0; post < 100; ++post) {
            for (Drifter* listener : listeners) listener->Hear(1, 1);
        }
    };
    bench.Compare("100 posts to ten listeners", posts, "plain loops", plainLoops, 3);
    bench.Time("a name that comes and goes", [&] {
        centre.AddListener(CHANGED, listeners[0], &Drifter::Notice);
        centre.RemoveListener(CHANGED, listeners[0], &Drifter::Notice);
    });
}

BENCH(SmallChange) {
    Engine engine;
    Drifter drifter;
    FloatNumeric speed{10};
    bench.Time("a modifier comes and goes", [&] {
        // The modifier lives inside the lambda, so each round has a new one whose life ends with
        // the round.
        FloatModifierMulti haste{1.2f};
        speed.AddModifier(haste);
        KeepResult(speed.FinalValue());
    });

    EventManager<> onDead;
    bench.Time("a one-time callback", [&] {
        onDead.Once(&drifter, &Drifter::Notice);
        onDead.Invoke();
    });

    SceneObjectPool<> pool(&SceneObject::Make("Number"));
    bench.Time("a pooled object, a scratch list and a report", [&] {
        // The object goes straight back, so the pool is as full after the round as before it.
        pool.Despawn(pool.Spawn());
        Scratch<int>()->resize(100);
        BattleRuntimeStats::RecordTargetQuery(3);
    });

    bench.Time("a frame that starts a managed routine", [&] {
        CoroutineManager::instance()->StartManagedCoroutine(Blink());
        engine.Step();
    });
}

}  // namespace tallivar
