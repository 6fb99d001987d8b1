/*
 * Checks how the hero's search chooses among objects in reach and how it behaves around a use.
 * Bells are placed at known distances, the search is stepped by hand, and its target is compared
 * with the expected bell. No app or scene file is needed, only the engine.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/core/Engine.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/presentation/figures/SkeletonCompositeOutline.h"
#include "game/world/interaction/InteractionManager.h"

namespace tallivar {
namespace {

// An object whose use lasts until the test ends it.
class Bell : public InteractableBase {
public:
    // Keeps the completion for the test to call later. A cracked bell throws before storing it, so
    // that use never completes.
    void Interact(SceneObject&, std::function<void()> onComplete) override {
        if (isCracked) throw std::runtime_error("cracked");
        finish = std::move(onComplete);
    }

    std::function<void()> finish;
    bool isCracked = false;
};

class InteractionTest : public testing::Test {
protected:
    InteractionTest() {
        eye.interactableLayer = LayerMask::All();
        eye.SetIsActive(true);
    }

    static Bell& BellAt(float x, SceneObject* parent = nullptr) {
        SceneObject& object = SceneObject::Make("Bell", parent);
        object.SetPosition({x, 0, 0});
        object.Add<Collider>(Shape{.kind = ShapeKind::Sphere, .radius = 0.01f}, true);
        return object.Add<Bell>();
    }

    IInteractable* Search() {
        // Passing a whole interval makes the search due in this one call.
        eye.UpdateAction(eye.detectInterval);
        return eye.CurrentTarget().Get();
    }

    Engine engine;
    InteractionManager& eye = SceneObject::Make("Hero").Add<InteractionManager>();
};

TEST_F(InteractionTest, PriorityCountsBeforeDistanceAndOwnObjectsAreIgnored) {
    BellAt(0, &eye.GetObject());
    // Just out of reach, so even its high priority doesn't count.
    BellAt(2.6f).priority = 5;
    EXPECT_EQ(Search(), nullptr);

    Bell& far = BellAt(2.4f);
    Bell& near = BellAt(1);
    Bell& asNear = BellAt(-1);
    // Two bells are equally near, and the one made first wins.
    EXPECT_EQ(Search(), &near);

    auto& outline = far.GetObject().Add<SkeletonCompositeOutline>();
    outline.SetEnabled(false);
    far.priority = 1;
    EXPECT_EQ(Search(), &far);
    EXPECT_TRUE(outline.Enabled());
    EXPECT_TRUE(far.IsFocused());
    EXPECT_FALSE(near.IsFocused());

    far.SetInteractable(false);
    DestroyNow(near.GetObject());
    EXPECT_EQ(Search(), &asNear);
}

TEST_F(InteractionTest, TheSearchPausesDuringAUseAndContinuesEvenAfterAnError) {
    Bell& bell = BellAt(1);
    Search();
    eye.HandleInteraction();
    EXPECT_FALSE(bell.IsFocused());
    EXPECT_EQ(Search(), nullptr);

    bell.finish();
    // No time passes, so the search must resume without waiting for its interval.
    eye.UpdateAction(0);
    EXPECT_TRUE(bell.IsFocused());

    bell.isCracked = true;
    EXPECT_THROW(eye.HandleInteraction(), std::runtime_error);
    EXPECT_EQ(Search(), &bell);
}

}  // namespace
}  // namespace tallivar
