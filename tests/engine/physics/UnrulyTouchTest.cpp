// Listeners that do anything at all to bodies and colliders, by dice. News must keep its order, and queries must see what is there.
#include "engine/core/Random.h"
#include "engine/core/scene/Scenes.h"
#include "tests/engine/physics/Quay.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

// A ball of radius 2 around y = 2 stays above the floor and is small enough for the things in it
// to touch often.
Vec3 Somewhere() { return The<Random>().InsideUnitSphere() * 2.f + Vec3(0, 2, 0); }

// Does one random deed to one random collider. It is called between steps and also from inside
// touch messages, so it may remove the very collider whose message is being delivered. Each case
// returns at once, as the references may be dead after it.
void Jostle() {
    Random& dice = The<Random>();
    // Inactive ones are included so that what was switched off can come back.
    const std::vector<Collider*> all = Scenes::FindAll<Collider>(Inactive::Too);
    if (all.empty()) return;
    Collider& collider = *all[dice.Range(0, std::ssize(all))];
    SceneObject& object = collider.GetObject();
    SceneObject& other = all[dice.Range(0, std::ssize(all))]->GetObject();
    Body* const body = object.Get<Body>();

    // The upper bound is exclusive: 0 to 10 are special deeds, and the remaining 13 of 24 move the
    // object, which keeps touches beginning and ending.
    switch (dice.Range(0, 24)) {
        case 0: return DestroyNow(object);
        case 1: return DestroyNow(collider);
        case 2: return DestroyNow(body);
        case 3: return object.SetActive(!object.IsActiveSelf());
        case 4: return collider.SetEnabled(!collider.Enabled());
        case 5: return collider.SetVolume(!collider.IsVolume());
        case 6: return collider.SetRadius(dice.Range(0.1f, 1.f));
        // A parent from within the object would close a loop, so the object then gets no parent.
        case 7: return object.SetParent(other.IsWithin(object) ? nullptr : &other);
        case 8: return object.SetLayer(dice.Range(8, 15));
        case 9: return object.GetOrAdd<Body>().SetKinematic(dice.Chance(0.5f));
        case 10: return object.GetOrAdd<Body>().SetEnabled(dice.Chance(0.5f));
        default: return object.SetPosition(Somewhere());
    }
}

// Knows of one collider whom it touches.
struct Toucher : Component {
    // A listener that is switched off is not told of the ends, so it has to forget by itself.
    void OnDisabled() override { touched.clear(); }
    void Hear(const ColliderTouch& touch) {
        EXPECT_TRUE(touch.own.IsActiveAndEnabled());
        EXPECT_TRUE(touch.phase == TouchPhase::Ends || touch.other.IsActiveAndEnabled());
        // The id may be there already: a collider switched off and on hears a new beginning
        // without the old end.
        if (touch.phase == TouchPhase::Begins) touched.insert(touch.other.Id());
        // Stands between insert and erase, so that going on and ending both need an earlier
        // beginning.
        EXPECT_TRUE(touched.contains(touch.other.Id()));
        if (touch.phase == TouchPhase::Ends) touched.erase(touch.other.Id());
        // Comes last because it may destroy this component.
        if (The<Random>().Chance(0.1f)) Jostle();
    }

    // Ids rather than pointers, as the other collider may be destroyed meanwhile.
    std::set<ObjectId> touched;
};

void ExpectQueriesToSeeWhatIsThere() {
    const PlacedShape feeler = PlacedShape::Sphere(Somewhere(), 1);
    std::vector<Collider*> found, there = Scenes::FindAll<Collider>();
    // Finds the answer the slow way, testing each active collider directly, to compare with the
    // query in any order.
    std::erase_if(there, [&](const Collider* collider) { return !collider->Enabled() || !Overlap(feeler, collider->Placed()); });
    Physics::OverlapAll(feeler, found);
    EXPECT_THAT(found, testing::UnorderedElementsAreArray(there));
}

TEST(Touch, FollowsItsRulesWhateverTheListenersDo) {
    const LogTrace log;
    for (int seed = 0; seed < 60 && !HasFailure(); ++seed) {
        SCOPED_TRACE(seed);
        Quay quay;
        // Seeded before any place is drawn, so that a failing seed can be played again.
        The<Random>().Seed(seed);
        Quay::Floor();
        for (int i = 0; i < 20; ++i) {
            // Ten volumes without bodies and ten characters with them.
            Collider& collider = i % 2 ? Quay::Volume("shot", Somewhere()) : *Quay::Character("foe", "Enemy", Somewhere()).Get<Collider>();
            collider.onTouch.Add(&collider.GetObject().Add<Toucher>(), &Toucher::Hear);
        }
        for (int step = 0; step < 40; ++step) {
            quay.engine.Step();
            Jostle();
            ExpectQueriesToSeeWhatIsThere();
        }
    }
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

}  // namespace
}  // namespace tallivar
