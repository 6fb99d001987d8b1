/*
 * Pins down which touch messages listeners get, and in which order. Listeners write short marks
 * into a shared trace; a test steps the engine, takes the text and compares it whole, so a
 * missing, extra or misplaced message shows. The first step brings the beginnings, and what is
 * done before the next step decides whether touches go on, end or start anew.
 */
#include "tests/engine/physics/Quay.h"
#include "tests/support/Trace.h"

namespace tallivar {
namespace {

// Writes "a+b" when a begins to touch b, "a=b" while that goes on and "a-b" at its end.
struct Feeler : Component, TouchListener {
    void OnTouch(const ColliderTouch& touch) override {
        // The phase is used as an index, so its values must run in the order begins, goes on,
        // ends.
        The<Trace>()(touch.own.ObjectName() + "+=-"[static_cast<int>(touch.phase)] + touch.other.ObjectName());
        // The deed is taken out before it is called: it runs only once, and it may destroy this
        // component, which is not used afterwards.
        if (const auto deed = std::exchange(then, nullptr)) deed(touch);
    }
    void (*then)(const ColliderTouch&) = nullptr;
};

struct Touching : Quay {
    Touching() {
        for (Collider* collider : {&a, &b}) collider->GetObject().Add<Feeler>();
    }
    std::string Step() {
        engine.Step();
        return The<Trace>().Take();
    }
    // Initialised before the constructor's body, which already needs both, and after the base with
    // its engine.
    Collider &a = Volume("a", {}), &b = Volume("b", {0.9f, 0, 0});
};

TEST(Touch, EndsAndBeginsAgainAsTheRulesSay) {
    // The text is what the second step yields. A collider that is off or gone hears nothing; its
    // partner hears an end if it was switched off, but nothing if it was destroyed.
    const std::tuple<const char*, void (*)(Touching&), const char*> cases[] = {
        {"nothing", [](Touching&) {}, "a=b b=a"},
        {"moved away",
         [](Touching& t) {
             t.b.GetObject().SetPosition({0.9f, 0, 0.9f});
         },
         "a-b b-a"},
        {"shrunk", [](Touching& t) { t.b.GetObject().SetLocalScale(Vec3(0.5f)); }, "a-b b-a"},
        {"another layer", [](Touching& t) { t.b.GetObject().SetLayer(24); }, "a-b b-a"},
        {"deactivated", [](Touching& t) { t.b.GetObject().SetActive(false); }, "a-b"},
        {"destroyed", [](Touching& t) { DestroyNow(t.b.GetObject()); }, ""},
        {"off and on in one call",
         [](Touching& t) {
             // b forgets its touch silently when switched off, so only a hears the end, and then
             // both hear a new beginning.
             for (const bool on : {false, true}) t.b.SetEnabled(on);
         },
         "a-b a+b b+a"},
        {"pooled and back",
         [](Touching& t) {
             // The step in between leaves "b-a" in the trace, as it does not take the text; the
             // last step adds the two beginnings.
             t.a.GetObject().SetActive(false);
             t.engine.Step();
             t.a.GetObject().SetActive(true);
         },
         "b-a a+b b+a"},
        {"a listener removes both",
         [](Touching& t) {
             // With b destroyed during a's message, b's own "b=a" must not follow.
             t.a.Get<Feeler>()->then = [](const ColliderTouch& touch) {
                 DestroyNow(touch.other.GetObject());
                 DestroyNow(touch.own.GetObject());
             };
         },
         "a=b"},
        {"a listener switches the other off",
         [](Touching& t) {
             // b is off before its turn comes, so "b=a" is dropped, and a hears the end one step
             // later.
             t.a.Get<Feeler>()->then = [](const ColliderTouch& touch) { touch.other.SetEnabled(false); };
             t.engine.Step();
         },
         "a=b a-b"},
    };
    for (const auto& [what, deed, expected] : cases) {
        Touching touching;
        EXPECT_EQ(touching.Step(), "a+b b+a");
        deed(touching);
        EXPECT_EQ(touching.Step(), expected) << what;
    }
}

TEST(Touch, ABodyHearsAllItsVolumesButNeverItself) {
    Quay quay;
    SceneObject& hero = SceneObject::Make("hero");
    hero.Add<Body>().SetKinematic(true);
    hero.Add<Feeler>();
    Quay::Volume("fist", {}, &hero);
    Quay::Volume("lantern", {0.2f, 0, 0}, &hero);
    const Subscription hurt = Quay::Volume("enemy", {-0.5f, 0, 0}).onTouch.Add([] { The<Trace>()("ouch"); });
    quay.engine.Step();
    // Both volumes report to the listener on the body's object, under their own names. They
    // overlap each other too, but share the body, so no "fist+lantern" appears. Both sides of one
    // touch are told before the next touch.
    EXPECT_EQ(The<Trace>().Take(), "fist+enemy ouch lantern+enemy ouch");
}

TEST(Touch, AfterALayerChangeOnlyContactsThatStillCollideStay) {
    Quay quay;
    Quay::Floor();
    Quay::Volume("door", {0, 1, 0}, nullptr, "Default").GetObject().Add<Feeler>();
    SceneObject& hero = Quay::Character("hero", "Hero", {}).GetObject();
    SceneObject& enemy = Quay::Character("enemy", "Enemy", {1.004f, 0, 0}).GetObject();
    enemy.Add<Feeler>();
    quay.engine.Step();
    EXPECT_EQ(The<Trace>().Take(), "enemy+floor door+hero enemy+hero");
    // The next layer still meets the floor and the door but not the enemy. Only that contact may
    // end; the others must go on instead of starting again.
    hero.SetLayer(hero.Layer() + 1);
    quay.engine.Step();
    EXPECT_EQ(The<Trace>().Take(), "enemy=floor door=hero enemy-hero");
}

}  // namespace
}  // namespace tallivar
