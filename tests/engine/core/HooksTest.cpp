/*
 * Checks the order in which components receive their hooks, and how scenes, destruction and fixed
 * steps fit into a frame. Witness components write one mark for each hook into the global Trace,
 * so an expected string is a complete record of calls and their order. Hooks may change the scene
 * while it is being worked on, which a Witness does through its deed. Trees are built detached and
 * come to life when a scene adopts them, and the tests step the Engine by hand and empty the trace
 * between phases.
 */
#include "engine/core/Engine.h"
#include "engine/core/scene/Scenes.h"
#include "engine/core/time/Time.h"
#include "tests/support/LogTrace.h"
#include "tests/support/Trace.h"

namespace tallivar {
namespace {

// Writes "a*" when created, + enabled, - disabled, > started, . in a frame, ~ destroyed; and does its deed once, in one of those.
struct Witness : Component {
    void OnCreated() override { Note('*'); }
    void OnEnabled() override { Note('+'); }
    void OnStarted() override { Note('>'); }
    void OnFrame() override { Note('.'); }
    void OnDisabled() override { Note('-'); }
    void OnDestroyed() override { Note('~'); }

    void Note(char hook) {
        The<Trace>()(ObjectName() + hook);
        // The deed is cleared before it runs, so that hooks it triggers cannot repeat it. It may
        // destroy this very component, whose memory must last until the hook returns, as the next
        // line still counts.
        if (hook == when && deed) std::exchange(deed, nullptr)(GetObject());
        ++hooks;
    }

    char when = 0;
    void (*deed)(SceneObject&) = nullptr;
    int hooks = 0;
};

// The order is read from the type. The higher number puts its hooks after those of a plain
// Witness.
struct LateWitness : Witness {
    static constexpr int order = 100;
};

template <class T = Witness>
SceneObject& Witnessed(SceneObject& object) {
    object.Add<T>();
    return object;
}

// A root without a witness and two children with one. Nothing is traced yet, since hooks wait
// until the tree is adopted.
DetachedTree Family() {
    DetachedTree root = SceneObject::MakeDetached("r");
    Witnessed(SceneObject::Make("a", root.get()));
    Witnessed(SceneObject::Make("b", root.get()));
    return root;
}

TEST(Hooks, HooksMayChangeTheSceneInAnyWay) {
    struct Case {
        const char* what;
        char when;
        void (*deed)(SceneObject& a);
        const char* expected;  // Coming to life | two frames | destroyed.
    };
    // A component hears OnDestroyed only if it was created, and OnDisabled only if it was enabled.
    // So a sibling deactivated before its creation leaves no mark at all, while one whose
    // OnCreated throws is never enabled but still destroyed.
    const Case cases[] = {
        {"nothing", 0, nullptr, "a* b* a+ b+ | a> b> a. b. a. b. | a- b- a~ b~"},
        {"deactivates its sibling", '*', [](SceneObject& a) { a.Child("../b")->SetActive(false); }, "a* a+ | a> a. a. | a- a~"},
        {"switches its sibling off", '*',
         [](SceneObject& a) {
             // Switching off a component is not the same as deactivating its object: b is still
             // created, but neither enabled nor started. "done" shows that b* does not happen
             // inside this call.
             a.Child("../b")->Get<Witness>()->SetEnabled(false);
             The<Trace>()("done");
         },
         "a* done b* a+ | a> a. a. | a- a~ b~"},
        {"deactivates all", '+', [](SceneObject& a) { a.Parent()->SetActive(false); }, "a* b* a+ a- | | a~ b~"},
        {"throws", '*', [](SceneObject&) { throw 1; }, "a* b* b+ | b> b. b. | b- a~ b~"},
        {"destroys itself when created", '*', [](SceneObject& a) { DestroyNow(a); }, "a* a~ b* b+ | b> b. b. | b- b~"},
        {"destroys all at once", '.', [](SceneObject& a) { DestroyNow(a.Parent()); }, "a* b* a+ b+ | a> b> a. a- b- a~ b~ |"},
        {"marks its sibling", '.', [](SceneObject& a) { Destroy(a.Child("../b")); }, "a* b* a+ b+ | a> b> a. b. b- b~ a. | a- a~"},
        {"switches its sibling off and on", '.',
         [](SceneObject& a) {
             // Both hooks run at once within the frame of a, and b is not started a second time.
             for (const bool on : {false, true}) a.Child("../b")->Get<Witness>()->SetEnabled(on);
         },
         "a* b* a+ b+ | a> b> a. b- b+ a. b. | a- b- a~ b~"},
        {"makes another", '>', [](SceneObject& a) { Witnessed(SceneObject::Make("c", &a)); },
         "a* b* a+ b+ | a> c* c+ b> c> a. b. c. a. b. c. | a- c- b- a~ c~ b~"},
        {"rescues its sibling", '-', [](SceneObject& a) { a.Child("../b")->SetParent(nullptr); },
         "a* b* a+ b+ | a> b> a. b. a. b. | a- a~"},
        {"destroys all again", '~', [](SceneObject& a) { DestroyNow(a.Parent()); }, "a* b* a+ b+ | a> b> a. b. a. b. | a- b- a~ b~"},
    };
    const LogTrace log;
    for (const Case& test : cases) {
        Engine engine;
        DetachedTree family = Family();
        // The root has no witness, so this finds the one on a.
        family->InChildren<Witness>()->when = test.when;
        family->InChildren<Witness>()->deed = test.deed;
        // Kept as a Ref because a deed may destroy the root before the test does. DestroyNow then
        // receives a null reference and has nothing to do.
        const Ref<SceneObject> root = Scenes::Adopt(std::move(family));
        The<Trace>()("|");
        engine.Run(2 / 60.0);
        The<Trace>()("|");
        DestroyNow(root);
        EXPECT_EQ(The<Trace>().Take(), test.expected) << test.what;
        EXPECT_FALSE(root);
    }
    // Only one case throws. Its 1 is no std::exception, so the log has no message to quote.
    EXPECT_THAT(log.errors, testing::ElementsAre("Witness on r/a: an exception of unknown kind"));
}

TEST(Hooks, HooksRunOnActivationSortedByOrder) {
    Engine engine;
    DetachedTree family = Family();
    Witnessed<LateWitness>(*family).SetActive(false);
    family->Child("b")->Get<Witness>()->SetEnabled(false);
    SceneObject& root = Scenes::Adopt(std::move(family));
    engine.Step();
    EXPECT_EQ(The<Trace>().Take(), "");
    // The search passes over inactive objects.
    EXPECT_EQ(root.InChildren<Witness>(), nullptr);

    root.SetActive(true);
    root.Child("b")->Get<Witness>()->SetEnabled(true);
    engine.Step();
    // Sorting by order puts r last although it is the parent. b+ comes after r+ because b was
    // switched on by a separate call.
    EXPECT_EQ(The<Trace>().Take(), "a* b* r* a+ r+ b+ a> b> r> a. b. r.");
    EXPECT_EQ(root.Child("a")->InParents<LateWitness>(), root.Get<Witness>());
}

struct TwoFrameReading : SceneReading {
    float Progress() const override { return 0; }
    // True on the second call alone, so whoever asks must stop after the first yes.
    bool Done() override { return ++asked == 2; }
    std::vector<DetachedTree> TakeObjects() override {
        // The failure comes only when the objects are taken, after the reading has reported that
        // it is done.
        if (name == "missing") throw std::runtime_error("no such file");
        std::vector<DetachedTree> objects;
        for (const char* ending : {"1", "2"}) Witnessed(*objects.emplace_back(SceneObject::MakeDetached(name + ending)));
        return objects;
    }
    std::string name;
    int asked = 0;
};

// While it lives, every scene has two witnesses and takes two frames to read.
struct TwoFrameScenes {
    static std::unique_ptr<SceneReading> Read(const std::string& name) {
        auto reading = std::make_unique<TwoFrameReading>();
        reading->name = name;
        return reading;
    }
    ~TwoFrameScenes() { Scenes::SetReader(before); }

    // Installs the reader on construction and remembers the previous one, which the destructor
    // puts back.
    Scenes::Reader before = Scenes::SetReader(Read);
};

TEST(Scenes, TheOldSceneIsDestroyedBeforeTheNewOneIsCreated) {
    const LogTrace log;
    const TwoFrameScenes reader;
    Engine engine;
    Scenes::Keep(Witnessed(SceneObject::Make("kept")));
    Witnessed(SceneObject::Make("old"));
    const SceneLoad missing = Scenes::Load("missing"), next = Scenes::Load("new");
    engine.Run(3 / 60.0);
    // Loads run one after another, two frames each. After three frames the first has failed
    // without harming the old scene, and the second needs one more.
    EXPECT_TRUE(missing.Done() && missing.Failed() && !next.Done() && Scenes::FindNamed("old"));

    The<Trace>().Take();
    engine.Step();
    EXPECT_EQ(The<Trace>().Take(), "old- old~ new1* new2* new1+ new2+ new1> new2> kept. new1. new2.");
    EXPECT_TRUE(next.Done() && !next.Failed());
    EXPECT_EQ(Scenes::Find<Witness>()->ObjectName(), "new1");
    EXPECT_EQ(log.errors.size(), 1u);
}

TEST(Scenes, AnAdditiveSceneIsLoadedAndUnloadedByItself) {
    const TwoFrameScenes reader;
    Engine engine;
    Witnessed(SceneObject::Make("old"));
    Scenes::Load("room", SceneMode::Additive);
    engine.Run(0.1);
    EXPECT_EQ(Scenes::FindNamed("room1")->SceneName(), "room");
    // Moving room2 below an object of another scene takes it out of "room", so unloading leaves it
    // alive.
    Scenes::FindNamed("room2")->SetParent(Scenes::FindNamed("old"));

    The<Trace>().Take();
    // The scene counts as unloaded at once, hence the second call returns false.
    EXPECT_TRUE(Scenes::Unload("room") && !Scenes::Unload("room") && !Scenes::IsLoaded("room"));
    engine.Step();
    EXPECT_EQ(The<Trace>().Take(), "room1- room1~ old. room2.");
}

TEST(Hooks, TimedDestructionAndThatOfAComponentWaitForTheEndOfTheFrame) {
    Engine engine;
    SceneObject &a = Witnessed(SceneObject::Make("a")), &b = Witnessed(SceneObject::Make("b"));
    Destroy(&a, 0.03f);
    // Marking a component twice must destroy it only once.
    for (int time = 0; time < 2; ++time) Destroy(b.Get<Witness>());
    engine.Run(0.1);
    // b loses its witness at the end of the first frame. The 0.03 s of a are over in the second,
    // at 0.033 s, after its OnFrame.
    EXPECT_EQ(The<Trace>().Take(), "a* a+ b* b+ a> b> a. b. b- b~ a. a- a~");
    EXPECT_TRUE(b.Components().empty());
}

TEST(Time, StepsKeepPaceWithScaledTime) {
    struct Stepper : Component {
        void OnStep() override { ++steps; }
        int steps = 0;
    };
    // Step lengths, scales, frames and the steps expected in total. The float 1.f / 60 is slightly
    // off and must not lose a step in 6000 frames. A frame of a whole second makes only 6 steps,
    // which limits the work after a long pause.
    const std::tuple<double, float, int, int> cases[] = {
        {1 / 60.0, 1, 6000, 6000}, {1.f / 60, 1, 6000, 6000}, {1 / 30.0, 1, 10, 20}, {1 / 60.0, 0.5f, 10, 5}, {1, 1, 2, 12}, {1, 0, 5, 0}};
    for (const auto& [delta, scale, frames, steps] : cases) {
        Engine engine;
        const Stepper& stepper = SceneObject::Make("s").Add<Stepper>();
        Time::SetScale(scale);
        for (int frame = 1; frame <= frames; ++frame) {
            engine.Step(delta);
            // The integer division rounds down: at half scale the first frame expects 5 * 1 / 10 =
            // 0 steps and the second 1.
            ASSERT_EQ(stepper.steps, steps * frame / frames) << delta << " at scale " << scale;
        }
        // Unscaled time counts long frames in full and goes on at scale 0.
        EXPECT_NEAR(Time::UnscaledNow(), delta * frames, 1e-6);
    }
}

}  // namespace
}  // namespace tallivar
