/*
 * Checks the work that is handed out frame by frame: ticking registered objects, bringing work
 * back to the main thread, and scaling time by tag. Tests build an Engine and a few small objects,
 * move on by engine.Step() or a direct call, and compare the outcome. Tickers write into a shared
 * Trace, so one string shows both who was called and in what order.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <thread>

#include "engine/core/time/Time.h"
#include "game/Framework/ticks/BattleFlags.h"
#include "game/Framework/ticks/MainThreadQueue.h"
#include "game/Framework/ticks/TimeScaleManager.h"
#include "game/Framework/ticks/UpdateRunner.h"
#include "tests/support/LogTrace.h"
#include "tests/support/Trace.h"

namespace tallivar {
namespace {

// Frames are written as its name, physics steps with a dot behind it.
struct Ticker : IUpdateable {
    Ticker(Trace& trace, std::string name) : trace(trace), name(std::move(name)) { UpdateRunner::instance()->AddUpdateable(this); }
    void HandleUpdate(float) override {
        trace(name);
        // The deed is moved out before it runs, so it runs once and may even destroy this ticker:
        // the function lives in the local variable, and no member is touched afterwards.
        if (const auto deed = std::exchange(atNextFrame, nullptr)) deed();
    }
    void HandleFixedUpdate(float) override { trace(name + "."); }

    Trace& trace;
    std::string name;
    std::function<void()> atNextFrame;
};

struct Bolt : Ticker {
    using Ticker::Ticker;
    bool StopIfNotRunning() const override { return true; }
};

struct Warning : Component, Bolt {
    using Bolt::Bolt;
    void OnEnabled() override { UpdateRunner::instance()->AddUpdateable(this); }
};

class UpdateRunnerTest : public testing::Test {
protected:
    std::string Frame() {
        engine.Step();
        return trace.Take();
    }

    Engine engine;
    Trace trace;
    UpdateRunner& runner = *UpdateRunner::instance();
};

TEST_F(UpdateRunnerTest, RequestsDuringAPassWaitForTheNext) {
    Ticker a(trace, "a"), b(trace, "b"), c(trace, "c"), joining(trace, "j"), undecided(trace, "u");
    runner.RemoveUpdateable(&joining);
    runner.RemoveUpdateable(&undecided);
    runner.AddUpdateable(&a);
    // These requests fall inside a's own tick. For b they cancel out, and it is ticked as usual; c
    // is passed over at once, which makes the skipped count 1; joining waits for the next frame;
    // undecided is not ticked at all.
    a.atNextFrame = [&] {
        runner.RemoveUpdateable(&b);
        runner.AddUpdateable(&b);
        runner.RemoveUpdateable(&c);
        runner.AddUpdateable(&joining);
        runner.AddUpdateable(&undecided);
        runner.RemoveUpdateable(&undecided);
    };
    EXPECT_EQ(Frame(), "a. b. c. a b");
    EXPECT_EQ(runner.LastUpdateSkippedCount(), 1);
    EXPECT_EQ(Frame(), "a. b. j. a b j");
}

TEST_F(UpdateRunnerTest, ARemovalCanBeWithdrawnWhileItWaits) {
    Ticker a(trace, "a"), b(trace, "b");
    a.atNextFrame = [&] {
        runner.RemoveUpdateable(&b);
        runner.ClearRemoveList();
    };
    EXPECT_EQ(Frame(), "a. b. a b");
    EXPECT_EQ(Frame(), "a. b. a b");
}

TEST_F(UpdateRunnerTest, TheRunDecidesWhoIsTicked) {
    Ticker widget(trace, "widget");
    Bolt bolt(trace, "bolt");
    // Before the battle a bolt gets its physics step but no frame tick, and in a running battle it
    // gets both. In one that has started but stands still, the physics step falls away even for
    // the widget.
    const std::pair<BattleFlags, const char*> cases[] = {
        {{.isStartBattle = false, .isRunning = false}, "widget. bolt. widget"},
        {{.isStartBattle = true, .isRunning = true}, "widget. bolt. widget bolt"},
        {{.isStartBattle = true, .isRunning = false}, "widget"},
    };
    for (const auto& [flags, expected] : cases) {
        BattleFlags::Now() = flags;
        EXPECT_EQ(Frame(), expected);
    }
}

TEST_F(UpdateRunnerTest, TheDeadAreNeverCalled) {
    BattleFlags::Now().isRunning = true;
    auto killer = std::make_unique<Ticker>(trace, "killer"), victim = std::make_unique<Ticker>(trace, "victim");
    Warning& warning = SceneObject::Make("Warning").Add<Warning>(trace, "warning");
    Ticker last(trace, "last");
    // Destroys two tickers whose turn is still to come and then the killer itself, in the middle
    // of the pass. The pass still reaches last, the one object that stays registered.
    killer->atNextFrame = [&] {
        victim.reset();
        DestroyNow(warning);
        killer.reset();
    };
    EXPECT_EQ(Frame(), "killer. victim. warning. last. killer last");
    EXPECT_EQ(runner.CurrentUpdateableCount(), 1);
}

TEST_F(UpdateRunnerTest, AnErrorEndsItsPassAndNamesTheClass) {
    LogTrace log;
    Ticker a(trace, "a"), b(trace, "b");
    // The throw costs b its tick in this frame. The deed is used up by then, so the next frame is
    // whole again.
    a.atNextFrame = [] { throw std::runtime_error("snapped"); };
    EXPECT_EQ(Frame(), "a. b. a");
    EXPECT_THAT(log.errors, testing::ElementsAre(testing::ContainsRegex("Ticker.*snapped")));
    EXPECT_EQ(Frame(), "a. b. a b");
}

TEST_F(UpdateRunnerTest, TellsAndClearsWhatAFightLeftBehind) {
    Bolt a(trace, "a"), b(trace, "b");
    Ticker widget(trace, "widget");
    SceneObject::Make("Warning").Add<Warning>(trace, "warning");
    // The widget is missing because it does not stop with the battle. A limit of 0 still names one
    // type and counts the remaining types.
    EXPECT_EQ(runner.GetBattleUpdateableDebugSummary(8), "Bolt:2, Warning:1");
    EXPECT_EQ(runner.GetBattleUpdateableDebugSummary(0), "Bolt:2, ...+1types");
    runner.ClearBattleUpdateables();
    EXPECT_EQ(runner.GetBattleUpdateableDebugSummary(8), "");
    EXPECT_EQ(Frame(), "widget. widget");
}

TEST(MainThreadQueue, RunsWhatAnotherThreadHasFinished) {
    Engine engine;
    Trace trace;
    MainThreadQueue& queue = *MainThreadQueue::instance();
    // An added item waits until isFinish is set, while a RunAction goes out at the next step. What
    // work queues as it runs is still done in that same step.
    const auto work = std::make_shared<MainThreadItem>([&] {
        trace("work");
        queue.RunAction([&] { trace("more"); });
    });
    queue.AddThread(work);
    queue.RunAction([&] { trace("action"); });
    const auto forgotten = std::make_shared<MainThreadItem>([&] { trace("forgotten"); });
    queue.AddImmediatelyThread(forgotten);
    queue.RemoveThread(forgotten);
    engine.Step();
    EXPECT_EQ(trace.Take(), "action");

    std::thread([&] { work->isFinish = true; }).join();
    engine.Step();
    EXPECT_EQ(trace.Take(), "work more");
}

struct Clockwork : Object, ITimeScaleObj {
    // The members are set before this body runs, so Tag() already answers and the -1 cannot
    // overwrite a rate that arrives during TimeScaleInit.
    explicit Clockwork(TimeScaleTag tag) : tag(tag) { TimeScaleInit(); }
    TimeScaleTag Tag() const override { return tag; }
    void SetTimeScale(std::optional<float> scale, int priority) override {
        ITimeScaleObj::SetTimeScale(scale, priority);
        applied = TimeScaleRate();
    }

    TimeScaleTag tag;
    float applied = -1;
};

TEST(TimeScale, ARateIsTheObjectsValueTimesItsTags) {
    using enum TimeScaleTag;
    Engine engine;
    Clockwork motor(Motor), both(Motor | FX), untagged(None), widget(UI), everything(All);
    TimeScaleManager::SetTimeScale(motor, 0.5f, 2);
    TimeScaleManager::SetGameplayTimeScale(0.5f, 3);
    const auto rates = [&] { return std::vector{motor.applied, both.applied, untagged.applied, widget.applied, everything.applied}; };
    // The motor has 0.5 of its own times 0.5 for gameplay, which is 0.25. Gameplay leaves out UI,
    // so neither widget nor everything, whose tags include UI, is slowed.
    EXPECT_THAT(rates(), testing::ElementsAre(0.25f, 0.5f, 0.5f, 1, 1));

    // Motor alone does not cover Motor | FX, so both keeps its 0.5, while an object without tags
    // is stopped too.
    TimeScaleManager::SetTimeScale(Motor, 0.f, 8);
    EXPECT_THAT(rates(), testing::ElementsAre(0, 0.5f, 0, 1, 1));
    TimeScaleManager::SetTimeScale(All, std::nullopt, 8);
    EXPECT_EQ(motor.applied, 0.25f);

    TimeScaleManager::SetTimeScale(0.f, 1);
    EXPECT_EQ(Time::Scale(), 0);
    TimeScaleManager::SetTimeScale(std::nullopt, 1);
    EXPECT_EQ(Time::Scale(), 1);
}

TEST(TimeScale, ACoverNeedsLiveObjectsAndGoesWithTheLast) {
    using enum TimeScaleTag;
    Engine engine;
    TimeScaleManager::SetTimeScale(FX, 0.f, 8);
    Clockwork turncoat(FX);
    EXPECT_EQ(turncoat.applied, 1);

    TimeScaleManager::SetTimeScale(FX, 0.f, 8);
    EXPECT_EQ(Clockwork(FX).applied, 0);
    // The tag changes before the removal, which therefore cannot go by the present tag. The cover
    // must end here, or mortal would start at 0.
    turncoat.tag = UI;
    turncoat.TimeScaleRemove();
    {
        const Clockwork mortal(FX);
        EXPECT_EQ(mortal.applied, 1);
        TimeScaleManager::SetTimeScale(FX, 0.f, 8);
    }
    EXPECT_EQ(Clockwork(FX).applied, 1);
}

}  // namespace
}  // namespace tallivar
