/*
 * Runs coroutines and delayed calls on a fresh engine and compares what they said, each word with
 * its frame number, with an expected trace. Actor supplies small routines that are nested into one
 * another, so a trace shows both when a wait ended and in which order the layers went on.
 * Stopping, deactivating, destroying and failing are tried from inside a running routine as well.
 * Frame 0 stands for what ran inside Start, before the engine took a step.
 */
#include "engine/core/Engine.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Task.h"
#include "engine/core/time/Time.h"
#include "tests/support/LogTrace.h"
#include "tests/support/Trace.h"

namespace tallivar {
namespace {

// Writes the word with the number of the frame.
void Say(std::string_view word) { The<Trace>()(Format("{0}@{1}", word, Time::Frame())); }

// As a local of a coroutine it speaks when the body ends or when the suspended coroutine is
// destroyed, so the trace shows when a stopped routine really lets go of its locals.
struct CleanUp {
    ~CleanUp() { Say("clean"); }
};

struct Actor : Component {
    // The co_return makes this a coroutine although it never waits; awaiting it must not cost a
    // frame.
    Routine AtOnce() { co_return Say("inner"); }
    Routine After(Wait wait) {
        co_await wait;
        Say("after");
    }
    Routine Failing() {
        co_await NextFrame();
        throw std::runtime_error("no");
    }
    // The deed may stop this very routine. The code up to the next co_await still runs, so "on" is
    // said, but AtOnce is then not entered and cleanUp is destroyed.
    Routine Doing(std::function<void()> deed) {
        const CleanUp cleanUp;
        co_await NextFrame();
        deed();
        Say("on");
        co_await AtOnce();
        Say("too far");
    }
    Routine Around(Routine inner) {
        try {
            co_await std::move(inner);
        } catch (const std::exception& error) {
            Say(error.what());
        }
        Say("out");
    }
    // Drives another routine by hand: each Step runs the body to its next wait, which is passed on
    // to the engine, and an empty result means that the body has ended.
    Routine Hosting(Routine body) {
        for (;;) {
            const std::optional<Wait> wait = body.Step();
            if (!wait) break;
            co_await *wait;
            Say("host");
        }
    }
    Task<int> Loading(Wait wait) {
        const CleanUp cleanUp;
        co_await wait;
        co_return 7;
    }
    // Being static, it has no Actor as its this, so the end of the task's owner reaches it as an
    // error from co_await.
    static Routine Taking(Task<int> task) {
        const int result = co_await task;
        Say(std::to_string(result));
    }
    void Ring() { Say("ring"); }
    void Knock() { Say("knock"); }

    RoutineHandle handle;
};

Actor& MakeActor() { return SceneObject::Make("actor").Add<Actor>(); }

TEST(Routine, KeepsItsOrder) {
    const std::tuple<const char*, void (*)(Actor&), const char*> cases[] = {
        {"nested ones end at once", [](Actor& a) { a.Start(a.Around(a.Around(a.AtOnce()))); }, "inner@0 out@0 out@0"},
        {"seconds", [](Actor& a) { a.Start(a.Around(a.After(Seconds(0.05f)))); }, "after@3 out@3"},
        {"the end of the frame comes after the turns",
         [](Actor& a) {
             // Started first, yet its "after" must come second. The "out" that follows it tells
             // the two apart: the other way round the trace would read after, out, after.
             a.Start(a.Around(a.After(EndOfFrame())));
             a.Start(a.After(NextFrame()));
         },
         "after@1 after@1 out@1"},
        {"time scale 0",
         [](Actor& a) {
             // With time standing still Seconds(0.01f) never ends, so three routines give two
             // words: NextFrame in frame 1 and RealSeconds in frame 3.
             Time::SetScale(0);
             for (const Wait wait : {Seconds(0.01f), RealSeconds(0.05f), NextFrame()}) a.Start(a.After(wait));
         },
         "after@1 after@3"},
        {"an error is caught outside", [](Actor& a) { a.Start(a.Around(a.Failing())); }, "no@1 out@1"},
        {"an error in a wait passed on isn't the host's", [](Actor& a) { a.Start(a.Hosting(a.Around(a.Failing()))); }, "host@1 no@1 out@1"},
        {"stops itself", [](Actor& a) { a.handle = a.Start(a.Doing([&a] { a.handle.Stop(); })); }, "on@1 clean@1"},
        {"stops what awaits it", [](Actor& a) { a.handle = a.Start(a.Around(a.Doing([&a] { a.handle.Stop(); }))); },
         "on@1 inner@1 too far@1 clean@1"},
        {"deactivates its object", [](Actor& a) { a.Start(a.Doing([&a] { a.GetObject().SetActive(false); })); }, "on@1 clean@1"},
        {"destroys its object", [](Actor& a) { a.Start(a.Doing([&a] { DestroyNow(a.GetObject()); })); }, "on@1 clean@1"},
        {"goes on when switched off",
         [](Actor& a) {
             // Disabling the component leaves its routines running, unlike deactivating the
             // object, which ends them in the case above.
             a.Start(a.After(NextFrame()));
             a.SetEnabled(false);
         },
         "after@1"},
        {"a task's result is shared",
         [](Actor& a) {
             // The body of Loading runs once, hence one "clean", while both waiting routines
             // receive the 7.
             const Task<int> task = a.Loading(Seconds(0.03f));
             for (int i = 0; i < 2; ++i) a.Start(Actor::Taking(task));
         },
         "clean@2 7@2 7@2"},
        {"the owner dies during a load",
         [](Actor& a) {
             // The load ends with its owner in frame 1, long before its nine seconds are over. The
             // routine waiting for it belongs to another object, so it lives on and gets the error
             // in frame 2.
             Actor& owner = MakeActor();
             a.Start(a.Around(Actor::Taking(owner.Loading(Seconds(9)))));
             Destroy(owner.GetObject());
         },
         "clean@1 The owner of what was awaited is gone@2 out@2"},
        {"delayed calls",
         [](Actor& a) {
             // Calls follow their due times and not the order of asking: knock at 0.045 precedes
             // ring at 0.05, though both fall in frame 3. Cancelling removes the earlier knock but
             // not the one asked for afterwards, and deactivating the object stops none of them.
             a.Call(&Actor::Ring, 0.05f);
             a.Call(&Actor::Knock, 0.01f);
             a.CancelCalls(&Actor::Knock);
             a.Call(&Actor::Knock, 0.045f);
             a.Call(&Actor::Ring, 0);
             a.GetObject().SetActive(false);
         },
         "ring@1 knock@3 ring@3"},
    };
    // Declared outside the loop, so the check at the end covers the logs of all cases.
    const LogTrace log;
    for (const auto& [what, begin, expected] : cases) {
        Engine engine;
        begin(MakeActor());
        engine.Run(0.1);
        EXPECT_EQ(The<Trace>().Take(), expected) << what;
    }
    EXPECT_THAT(log.lines, testing::IsEmpty());
}

// Passing(3) nests four coroutines, of which the innermost throws. The error climbs through three
// awaiting ones and must still be logged a single time.
Task<> Passing(int depth) {
    if (depth > 0) co_return co_await Passing(depth - 1);
    co_await NextFrame();
    throw std::runtime_error("lost");
}

TEST(Routine, UnhandledErrorsAreLoggedOnce) {
    const LogTrace log;
    Engine engine;
    Actor& actor = MakeActor();
    actor.Start(actor.Failing());
    const Task<> task = Passing(3);
    engine.Step();
    EXPECT_TRUE(task.Done() && task.Failed());

    // A routine started on an inactive object is refused: its handle is done at once and a message
    // is logged.
    actor.GetObject().SetActive(false);
    EXPECT_TRUE(actor.Start(actor.AtOnce()).Done());
    EXPECT_THAT(log.lines, testing::ElementsAre("A coroutine: lost", "A coroutine: no", testing::HasSubstr("inactive")));
}

TEST(Routine, EndsWithAnyObjectAmongItsArguments) {
    Engine engine;
    auto guest = std::make_unique<Object>();
    const auto greet = [](Object&, Ref<Object>) -> Routine {
        co_await NextFrame();
        Say("hello");
    };
    Actor& actor = MakeActor();
    actor.Start(greet(*guest, actor));
    actor.Start(greet(actor, *guest));
    // Both routines were given the guest, one as a reference and the other as a Ref. Losing it
    // ends just one of them, so a single "hello" is expected.
    guest.reset();
    engine.Step();
    EXPECT_EQ(The<Trace>().Take(), "hello@1");
}

}  // namespace
}  // namespace tallivar
