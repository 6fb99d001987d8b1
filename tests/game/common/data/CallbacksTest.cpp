/*
 * Tests the callback lists in situations where they change while they are being called.
 * EventManager keeps one-time and permanent callbacks, and PriorityActionEvent sorts its listeners
 * by number. Small counters and a trace record who was called and in what order.
 */
#include "game/common/Callbacks.h"

#include <gtest/gtest.h>

#include "tests/support/Trace.h"

namespace tallivar {
namespace {

struct Creature {
    void Die() { onDead.Invoke(*this); }
    EventManager<Creature&> onDead;
};

struct Witness : Object {
    void Count() { ++heard; }
    int heard = 0;
};

TEST(Callbacks, APooledEnemyCountsOneKillADeath) {
    Creature enemy;
    int kills = 0;
    const auto spawn = [&] { enemy.onDead.Once([&](Creature&) { ++kills; }); };

    spawn();
    enemy.Die();
    EXPECT_EQ(kills, 1);
    spawn();
    enemy.onDead.ForgetOnce();  // returned to the pool alive
    spawn();
    enemy.Die();
    enemy.Die();
    EXPECT_EQ(kills, 2);
}

TEST(Callbacks, TheHerosDeathActionRunsAtEveryDeath) {
    Creature hero;
    Witness run;
    hero.onDead.Always(&run, &Witness::Count);
    // Drops one-time callbacks only, so the permanent one still hears all three deaths.
    hero.onDead.ForgetOnce();
    for (int life = 0; life < 3; ++life) hero.Die();
    EXPECT_EQ(run.heard, 3);

    hero.onDead.Always(&run, &Witness::Count);
    hero.onDead.Remove(&run, &Witness::Count);
    hero.Die();
    EXPECT_EQ(run.heard, 4) << "one removal takes one of the two";
}

TEST(Callbacks, CallbacksRemovedDuringACallAreSkippedAndAddedOnesWait) {
    EventManager<> list;
    Witness removed, added;
    list.Once([&] {
        list.Remove(&removed, &Witness::Count);
        // Twenty additions would make a plain vector move its elements in the middle of the call.
        for (int more = 0; more < 20; ++more) list.Once(&added, &Witness::Count);
    });
    list.Always(&removed, &Witness::Count);

    list.Invoke();
    EXPECT_EQ(added.heard, 0);
    list.Invoke();
    EXPECT_EQ(added.heard, 20);
    EXPECT_EQ(removed.heard, 0);
    EXPECT_EQ(list.Count(), 0);
}

TEST(Callbacks, AOneTimeCallbackStaysAfterAnExceptionAndNeverCallsItself) {
    EventManager<> list;
    Trace trace;
    bool fails = true;
    list.Once([&] { trace("first"); });
    list.Once([&] {
        trace("second");
        if (std::exchange(fails, false)) throw std::runtime_error("not now");
        list.Invoke();
    });
    list.Once([&] { trace("third"); });

    EXPECT_THROW(list.Invoke(), std::runtime_error);
    EXPECT_EQ(trace.Take(), "first second");
    // The first callback ran and is gone, while the one that threw is still there. It now calls
    // the list from inside itself, which runs the third but neither itself again nor the third
    // twice.
    list.Invoke();
    EXPECT_EQ(trace.Take(), "second third");
}

TEST(Callbacks, ACallbackMayDestroyTheList) {
    auto list = std::make_unique<EventManager<>>();
    Witness later;
    // Frees the list while its Invoke is still running, so Invoke mustn't touch the list
    // afterwards or go on to the next callback.
    list->Once([&] { list.reset(); });
    list->Always(&later, &Witness::Count);
    list->Invoke();
    EXPECT_EQ(later.heard, 0);
}

TEST(Callbacks, ListenersRunByPriorityAndThenInTheOrderOfAdding) {
    PriorityActionEvent<std::string&> stage;
    Witness witness;
    for (const auto& [priority, mark] : {std::pair{5, 'd'}, {-1, 'a'}, {0, 'b'}, {0, 'c'}})
        stage.AddListener(priority, [mark](std::string& record) { record += mark; });
    stage.AddListener(9, &witness, &Witness::Count);
    // The listener added here would come first, but it has to wait for the next Invoke. The record
    // is therefore "abcd" and then "!abcd".
    stage.AddListener(-5, [&] { stage.AddListener(-9, [](std::string& record) { record += '!'; }); });
    // Removes nothing, because the witness was added with priority 9 and the priority has to
    // match.
    stage.RemoveListener(8, &witness, &Witness::Count);

    std::string record;
    stage.Invoke(record);
    stage.RemoveListener(9, &witness, &Witness::Count);
    stage.Invoke(record);
    EXPECT_EQ(record, "abcd!abcd");
    EXPECT_EQ(witness.heard, 1);
}

}  // namespace
}  // namespace tallivar
