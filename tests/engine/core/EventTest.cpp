/*
 * Checks that Ref notices the death of its object and that Event survives whatever its listeners
 * do while it is raised. Ears write what they hear into a shared Trace, and an Audience joins an
 * event with two listening ears and a spare one. The tests compare the trace, which shows both who
 * heard a value and in which order.
 */
#include "engine/core/Event.h"

#include "tests/support/LogTrace.h"
#include "tests/support/Trace.h"

namespace tallivar {
namespace {

// A second base beside Object, so that a Ref to it must still find the same object through another
// type.
struct Hearing {
    virtual ~Hearing() = default;
    virtual void Hear(int) = 0;
};

struct Ear : Object, Hearing {
    Ear(std::string name, Trace& trace) : name(std::move(name)), trace(trace) {}
    void Hear(int value) override {
        trace(name + std::to_string(value));
        // The function is moved out before the call. A nested raise then cannot run it again, and
        // it stays alive even if it destroys this ear, after which no member may be touched.
        if (const auto once = std::exchange(then, nullptr)) once();
    }
    void Nod() { trace(name); }

    std::string name;
    Trace& trace;
    std::function<void()> then;
};

struct Audience {
    Audience() {
        for (Ear* ear : {a.get(), b.get()}) event->Add(ear, &Ear::Hear);
    }
    // Declared first because the ears keep a reference to it.
    Trace trace;
    std::unique_ptr<Event<int>> event = std::make_unique<Event<int>>();
    std::unique_ptr<Ear> a = std::make_unique<Ear>("a", trace), b = std::make_unique<Ear>("b", trace),
                         c = std::make_unique<Ear>("c", trace);
};

TEST(Ref, BecomesNullAndStaysUsableAsAKey) {
    Trace trace;
    auto ear = std::make_unique<Ear>("a", trace);
    const Ref<Ear> ref = ear.get();
    const Ref<Hearing> face = static_cast<Hearing*>(ear.get());
    const std::unordered_map<Ref<Ear>, int> map{{ref, 1}};
    EXPECT_TRUE(ref == face && ref == ear.get() && face.As<Ear>() == ref);

    ear.reset();
    const Ear heir("b", trace);
    // A dead reference equals nullptr but keeps its identity: it differs from one that was never
    // set, and the map still finds it.
    EXPECT_TRUE(!ref && !face && ref == nullptr && ref != Ref<Ear>());
    // Numbers are not reused, so a new object at the same address cannot be taken for the old one.
    EXPECT_GT(heir.Id(), ref.Id());
    EXPECT_TRUE(map.contains(ref));
    EXPECT_THAT([&] { ref->Nod(); }, testing::ThrowsMessage<Gone>(testing::StrEq("The Ear is gone")));
}

TEST(Event, ListenersMayChangeTheEventInAnyWay) {
    // Removing or adding takes effect from the next raise, so b still hears 1 after its removal. A
    // destroyed listener is skipped at once. A nested raise runs to its end before the outer one
    // goes on.
    const std::tuple<const char*, void (*)(Audience&), const char*> cases[] = {
        {"removes the next", [](Audience& all) { all.event->Remove(all.b.get(), &Ear::Hear); }, "a1 b1 a2"},
        {"removes all", [](Audience& all) { all.event->RemoveAll(); }, "a1 b1"},
        {"adds one", [](Audience& all) { all.event->Add(all.c.get(), &Ear::Nod); }, "a1 b1 a2 b2 c"},
        {"destroys the next", [](Audience& all) { all.b.reset(); }, "a1 a2"},
        {"destroys itself", [](Audience& all) { all.a.reset(); }, "a1 b1 b2"},
        {"destroys the event", [](Audience& all) { all.event.reset(); }, "a1 b1"},
        {"raises again", [](Audience& all) { all.event->Raise(9); }, "a1 a9 b9 b1 a2 b2"},
        {"throws", [](Audience&) { throw std::runtime_error("no"); }, "a1 b1 a2 b2"},
    };
    const LogTrace log;
    for (const auto& [what, deed, expected] : cases) {
        Audience all;
        all.a->then = [&all, deed = deed] { deed(all); };
        all.event->Raise(1);
        if (all.event) all.event->Raise(2);
        EXPECT_EQ(all.trace.Take(), expected) << what;
    }
    EXPECT_THAT(log.errors, testing::ElementsAre("A listener of Ear: no"));
}

TEST(Event, RemovesTheLastEqualListenerAndLetsErrorsThroughIfAsked) {
    Audience all;
    all.event->Add(all.a.get(), &Ear::Hear);
    all.event->Raise(1);
    // The list is a, b, a. Taking the last leaves "a2 b2"; taking the first would give "b2 a2".
    all.event->Remove(all.a.get(), &Ear::Hear);
    all.event->Raise(2);
    all.a->then = [] { throw std::runtime_error("no"); };
    // The exception leaves at once, so b does not hear 3.
    EXPECT_THROW(all.event->RaiseThrough(3), std::runtime_error);
    EXPECT_EQ(all.trace.Take(), "a1 b1 a1 a2 b2 a3");
}

TEST(Event, ALambdaEndsWithItsTokenAndWrittenListenersStay) {
    struct Nodding : WrittenCall {
        void Call(Object& target) const override { static_cast<Ear&>(target).Nod(); }
    };
    Audience all;
    // The lambda ends its own subscription and then still reads its captures. Forty characters
    // usually exceed a string's inner buffer, so releasing them too early would be noticed.
    Subscription token = all.event->Add([&, word = std::string(40, 'x')] {
        token.End();
        all.trace(word.substr(39));
    });
    // Written listeners are called before the others, although this one was added last, and
    // RemoveAll leaves them in place.
    all.event->AddWritten({all.c.get(), std::make_shared<Nodding>()});
    all.event->Raise(1);
    all.event->Raise(2);
    all.event->RemoveAll();
    all.event->Raise(3);
    EXPECT_EQ(all.trace.Take(), "c a1 b1 x c a2 b2 c");
}

}  // namespace
}  // namespace tallivar
