/*
 * Runs coroutines under a host, and timed steps built from actions, and compares the order of what
 * they write with one string. In the first half a routine writes a numbered word per step and a
 * farewell when its frame is destroyed, so stops, errors, delays and pauses can be placed exactly
 * between the steps of its neighbours. In the second half listeners write a step's name when it
 * completes or fails. Time moves only when a test steps or runs the engine.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/core/time/Time.h"
#include "game/Framework/routines/CoroutineManager.h"
#include "game/spare/Framework/routines/StockActions.h"
#include "tests/support/LogTrace.h"
#include "tests/support/Trace.h"

namespace tallivar {
namespace {

class RoutineHostTest : public testing::Test {
protected:
    // Lives as a local inside a coroutine, so its destructor marks the moment the coroutine frame
    // is torn down, whether by a stop, an error or the end of its owner.
    struct Farewell {
        ~Farewell() { trace("~" + name); }
        Trace& trace;
        std::string name;
    };

    // Writes its name and the number of each step, and does `deed` in one of them.
    Routine Count(std::string name, int deedAt = 0, std::function<void()> deed = {}) {
        const Farewell farewell{trace, name};
        for (int step = 1;; ++step) {
            // Steps count from 1, so the default of 0 never matches and the empty function is
            // never called. The deed comes before the word: a routine that stops itself in step 2
            // still writes "reset2", while one that throws in step 3 writes no "a3".
            if (step == deedAt) deed();
            trace(name + std::to_string(step));
            co_await NextFrame();
        }
    }
    static Routine Around(Routine inner) { co_await std::move(inner); }

    // Returns everything written since the last Take, including first steps that ran inside the
    // start itself. Two frames after a start therefore show three steps.
    std::string Frames(int count) {
        while (count-- > 0) engine.Step();
        return trace.Take();
    }

    // Declared before the engine, so it is destroyed after it, and a routine torn down along with
    // the engine can still write its farewell.
    Trace trace;
    Engine engine;
    CoroutineManager& host = *CoroutineManager::instance();
};

TEST_F(RoutineHostTest, ARoutineMayStopItsOwnGroup) {
    const auto reset = [this] { host.StopManagedCoroutines(ManagedCoroutineGroup::Battle); };
    const ManagedCoroutine resetter = host.StartManagedCoroutine(Count("reset", 2, reset), ManagedCoroutineGroup::Battle);
    host.StartManagedCoroutine(Count("wave"), ManagedCoroutineGroup::Battle);
    const ManagedCoroutine music = host.StartManagedCoroutine(Count("music"));
    // First steps run at the start. In frame one the resetter stops its group: wave is destroyed
    // at once, but the resetter is still running, so it writes "reset2" and goes at its next wait.
    // Music belongs to another group and goes on to 3.
    EXPECT_EQ(Frames(2), "reset1 wave1 music1 ~wave reset2 ~reset music2 music3");
    EXPECT_TRUE(resetter.IsCompleted() && resetter.IsCancelled());
    EXPECT_EQ(host.GetRunningCount(ManagedCoroutineGroup::Battle), 0);

    host.StopManagedCoroutine(music);
    trace.Take();
    // Here the stop comes during the very first step, before StartManagedCoroutine has returned,
    // and the routine still ends without needing a frame.
    host.StartManagedCoroutine(Count("atOnce", 1, reset), ManagedCoroutineGroup::Battle);
    EXPECT_EQ(trace.Take(), "atOnce1 ~atOnce");
    host.StartManagedCoroutine(Around(Count("nested", 2, reset)), ManagedCoroutineGroup::Battle);
    EXPECT_EQ(Frames(1), "nested1 nested2 ~nested");
}

TEST_F(RoutineHostTest, AllGroupsStopTogether) {
    host.StartManagedCoroutine(Count("wave"), ManagedCoroutineGroup::Battle);
    host.StartManagedCoroutine(Count("music"));
    host.StopAllManagedCoroutines();
    EXPECT_EQ(Frames(1), "wave1 music1 ~wave ~music");
}

TEST_F(RoutineHostTest, AnErrorEndsOnlyItsRoutine) {
    LogTrace log;
    const ManagedCoroutine failing = host.StartManagedCoroutine(Count("a", 3, [] { throw std::runtime_error("snapped"); }));
    host.StartManagedCoroutine(Count("b"));
    // Frame one gives a2 and b2. In frame two a throws before writing and is destroyed, while b
    // goes on to b3, and frame three adds b4. The failed routine counts as completed but not as
    // cancelled.
    EXPECT_EQ(Frames(3), "a1 b1 a2 b2 ~a b3 b4");
    EXPECT_TRUE(failing.IsCompleted());
    EXPECT_FALSE(failing.IsCancelled());
    EXPECT_THAT(log.errors, testing::ElementsAre("Coroutine执行时发生错误，错误为:snapped"));
}

TEST_F(RoutineHostTest, ADelayCountsScaledTimeFromTheFrameOfItsStart) {
    Frames(1);
    const ManagedCoroutine soon = host.StartManagedCoroutine(Count("soon"), 3 / 60.f);
    // A delay of 3/60 passes two frames in silence and starts the routine in the third.
    EXPECT_EQ(Frames(2), "");
    EXPECT_EQ(Frames(1), "soon1");
    soon.Stop();

    Time::SetScale(0);
    const ManagedCoroutine never = host.StartManagedCoroutine(Count("never"), 0.1f);
    // The "~soon" comes from the Stop above. With time scaled to 0, sixty frames do not use up the
    // delay of 0.1.
    EXPECT_EQ(Frames(60), "~soon");
    EXPECT_FALSE(never.IsCompleted());
    never.Stop();
    Time::SetScale(1);
    // A routine stopped during its delay leaves no farewell either, since its body never began and
    // the local was never made.
    EXPECT_EQ(Frames(60), "");
}

TEST_F(RoutineHostTest, APauseHoldsStepsButNotWaitsThatHaveBegun) {
    host.StartManagedCoroutine(Count("held"));
    host.StartManagedCoroutine(Around(Count("nested")));
    UICoroutineManager::instance()->StartManagedCoroutine(Count("ui"));
    host.PauseAllCoroutines();
    host.StartManagedCoroutine(Count("late"));
    // The pause holds "held" and keeps "late" from its first step. "nested" goes on because its
    // outer routine was already waiting for the inner one, and "ui" belongs to another manager.
    // After the resume "held" continues with 2, without catching up.
    EXPECT_EQ(Frames(1), "held1 nested1 ui1 nested2 ui2");
    host.ResumeAllCoroutines();
    EXPECT_EQ(Frames(1), "held2 nested3 ui3 late1");
}

TEST_F(RoutineHostTest, ARoutineEndsWhileItsOwnerStillStands) {
    struct Sleeper : Component {
        // As a member coroutine its frame holds a pointer to the component, so it must not outlive
        // it. Destroying the component ends the routine within one frame, long before the 100
        // seconds are over.
        Routine Sleep(Trace& trace) {
            const Farewell farewell{trace, "sleep"};
            co_await Seconds(100);
        }
    };
    Sleeper& sleeper = SceneObject::Make("Sleeper").Add<Sleeper>();
    const ManagedCoroutine sleep = host.StartManagedCoroutine(sleeper.Sleep(trace));
    Destroy(sleeper);
    EXPECT_EQ(Frames(1), "~sleep");
    Frames(1);
    EXPECT_TRUE(sleep.IsCompleted());
}

class StepsTest : public testing::Test {
protected:
    template <class Step, class... Args>
    std::shared_ptr<Step> Watched(std::string name, Args... args) {
        auto step = std::make_shared<Step>(args...);
        step->AddListener(NodeAction::COMPLETE, &watcher, [this, name] { trace(name); });
        step->AddListener(NodeAction::FAIL, &watcher, [this, name](const std::string& reason) { trace(name + ":" + reason); });
        return step;
    }

    Engine engine;
    Trace trace;
    Object watcher;
};

// The empty sequence completes as soon as its turn comes, then the parallel step waits for the
// slower of its two delays, and "all" follows it. The second Start, and the late one on the
// finished step, add no words. The running sequence keeps itself alive once the local pointer is
// gone and lets go at its end.
TEST_F(StepsTest, AStepThatNobodyHoldsRunsToItsEndOnce) {
    const auto both = Watched<ParallelAction>("both");
    both->AddAction(Watched<DelayAction>("slow", 0.5f));
    both->AddAction(Watched<DelayAction>("quick", 0.1f));
    std::weak_ptr<SequenceAction> dropped;
    {
        const auto all = Watched<SequenceAction>("all");
        all->AddAction(Watched<SequenceAction>("empty"));
        all->AddAction(both);
        all->Start();
        all->Start();
        dropped = all;
    }
    engine.Run(1);
    both->Start();
    EXPECT_EQ(trace.Take(), "empty quick slow both all");
    EXPECT_TRUE(dropped.expired());
}

TEST_F(StepsTest, AFailureEndsTheSequenceAndDisposesTheRest) {
    const auto all = Watched<SequenceAction>("all");
    const auto first = Watched<DelayAction>("first", 0.1f), second = Watched<DelayAction>("second", 0.1f);
    all->AddAction(first);
    all->AddAction(second);
    all->Start();
    first->Fail("rain");
    engine.Run(1);
    // The failure passes from the first step to the sequence with its reason. The second step is
    // marked done without having run, so it writes nothing.
    EXPECT_EQ(trace.Take(), "first:rain all:rain");
    EXPECT_TRUE(second->Done());
}

TEST_F(StepsTest, ACancelledDelayLeavesTheOthers) {
    // Does nothing when started and so never finishes by itself, which leaves its delays as the
    // only thing under test. Cancelling an unknown id such as 99 has no effect.
    struct Idle : NodeAction {
        void OnStartImplement() override {}
    } step;
    step.Start();
    const int first = step.Delay(0.1f, [this] { trace("first"); });
    step.Delay(0.2f, [this] { trace("second"); });
    step.CancelDelay(first);
    step.CancelDelay(99);
    engine.Run(0.3);
    EXPECT_EQ(trace.Take(), "second");
}

TEST_F(StepsTest, AnErrorThatIsOnlyLoggedIsNoFailure) {
    LogTrace log;
    Watched<LogAction>("logged", "The tide is late", LogLevel::Error)->Start();
    EXPECT_THAT(log.errors, testing::ElementsAre("The tide is late"));
    EXPECT_EQ(trace.Take(), "logged");
}

TEST_F(StepsTest, ADownloadThatFailsSaysWhy) {
    LogTrace log;
    const auto download = std::make_shared<LoadTextAction>("gopher://harbour");
    download->Start();
    while (!download->Done()) engine.Step();
    EXPECT_TRUE(download->IsFail());
    EXPECT_THAT(log.lines, testing::ElementsAre("加载错误:" + download->FailReason()));
}

}  // namespace
}  // namespace tallivar
