// Hooks, routines and delayed calls that do anything at all to the scene, by dice. The promises about hooks must hold throughout.
#include "engine/core/Engine.h"
#include "engine/core/Random.h"
#include "engine/core/scene/Scenes.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

// The limit on pranks is shared by all imps. It bounds the recursion too, since a prank can run
// hooks that play further pranks.
struct Playground {
    int pranksLeft = 0;
    int created = 0, destroyed = 0;
};

void PlayPrank();

// Keeps its own record of the hooks it has received and checks each new one against it. Every hook
// updates the record before it calls Stir, because a prank may run other hooks of this same
// component before Stir returns.
struct Imp : Component {
    void OnCreated() override {
        // The exchange sets the flag and yields its old value, so a second call of the hook fails
        // here.
        EXPECT_FALSE(std::exchange(created, true));
        ++The<Playground>().created;
        Stir();
    }
    void OnEnabled() override {
        EXPECT_TRUE(created && !destroyed && !std::exchange(on, true));
        Stir();
    }
    void OnStarted() override {
        EXPECT_TRUE(on && !std::exchange(started, true));
        // The routine and the delayed call are set up before Stir, which may destroy this
        // component.
        Start(Haunt());
        Call(&Imp::Stir, 0.03f);
        Stir();
    }
    void OnFrame() override {
        EXPECT_TRUE(on && started);
        Stir();
    }
    void OnDisabled() override {
        EXPECT_TRUE(std::exchange(on, false));
        Stir();
    }
    void OnDestroyed() override {
        EXPECT_TRUE(created && !on && !std::exchange(destroyed, true));
        ++The<Playground>().destroyed;
        Stir();
    }

    void Stir() {
        if (The<Random>().Chance(0.4f)) PlayPrank();
    }
    Routine Haunt() {
        for (;;) {
            co_await NextFrame();
            // Checked right after resuming and not after Stir, whose prank may deactivate the
            // object while this routine is still running.
            EXPECT_TRUE(GetObject().IsActive() && !destroyed);
            Stir();
        }
    }

    bool created = false, on = false, started = false, destroyed = false;
};

struct LateImp : Imp {
    static constexpr int order = 10;
};

// The tree is built of three objects, each with an imp, before it enters the scene, so adopting it
// brings in several components at once.
DetachedTree Brood() {
    DetachedTree brood = SceneObject::MakeDetached("brood");
    brood->Add<LateImp>();
    for (int i = 0; i < 2; ++i) SceneObject::Make("imp", brood.get()).Add<Imp>();
    return brood;
}

void PlayPrank() {
    const std::vector<SceneObject*> all = Scenes::AllObjects(Inactive::Too);
    // An empty scene costs no prank. Once the counter has dropped below 0 every further call
    // returns here.
    if (all.empty() || --The<Playground>().pranksLeft < 0) return;
    Random& dice = The<Random>();
    SceneObject& one = *all[dice.Range(0, std::ssize(all))];
    SceneObject& other = *all[dice.Range(0, std::ssize(all))];
    Imp* const imp = one.Get<Imp>();

    switch (dice.Range(0, 10)) {
        case 0: return one.SetActive(false);
        case 1: return one.SetActive(true);
        // An object can't be put below one of its own descendants, which would throw, so in that
        // case it becomes a root.
        case 2: return one.SetParent(other.IsWithin(one) ? nullptr : &other);
        case 3: return one.SetParent(nullptr);
        case 4: return Destroy(one);
        case 5: return DestroyNow(one);
        case 6: return DestroyNow(imp);
        case 7: one.Add<Imp>(); return;
        case 8: Scenes::Adopt(Brood(), &one); return;
        default:
            if (imp) imp->SetEnabled(!imp->Enabled());
    }
}

TEST(Hooks, KeepTheirPromisesWhateverTheyDoToTheScene) {
    const LogTrace log;
    // Stops at the first seed that fails, and the scoped trace names it, so the same run can be
    // repeated.
    for (int seed = 0; seed < 500 && !HasFailure(); ++seed) {
        SCOPED_TRACE(seed);
        Engine engine;
        The<Random>().Seed(seed);
        The<Playground>().pranksLeft = 150;
        for (int i = 0; i < 4; ++i) Scenes::Adopt(Brood());
        for (int frame = 0; frame < 12; ++frame) {
            engine.Step();
            for (const Imp* imp : Scenes::FindAll<Imp>(Inactive::Too)) {
                // Between frames the record must agree with the engine. An imp on an object that
                // was never active may still lack its OnCreated.
                EXPECT_EQ(imp->on, imp->Enabled() && imp->GetObject().IsActive());
                EXPECT_TRUE(imp->created || !imp->GetObject().IsActive());
            }
        }
        while (!Scenes::Roots().empty()) DestroyNow(Scenes::Roots().front());
        // Hooks may add objects even while the roots are being destroyed, hence the loop until
        // none is left; the limit on pranks lets it end. After that each OnCreated must have had
        // its OnDestroyed.
        EXPECT_EQ(The<Playground>().destroyed, The<Playground>().created);
    }
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

}  // namespace
}  // namespace tallivar
