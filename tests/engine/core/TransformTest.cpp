/*
 * Checks how poses pass between parent and child, and that a MovedList names an object once
 * however often it moved, whether by itself or along with its parent.
 */
#include "engine/core/Engine.h"
#include "engine/core/scene/MovedList.h"
#include "tests/support/Trace.h"

namespace tallivar {
namespace {

TEST(Transform, ANewParentKeepsTheWorldPoseOrTheLocalValues) {
    Engine engine;
    SceneObject &boat = SceneObject::Make("boat"), &cat = SceneObject::Make("cat"), &gull = SceneObject::Make("gull");
    boat.SetPosition({10, 0, 0});
    boat.SetAngles({0, 90, 0});
    boat.SetLocalScale(Vec3(2));
    cat.SetPosition({12, 0, 0});
    gull.SetPosition({0, 0, 1});
    cat.SetParent(&boat);
    gull.SetParent(&boat, Keep::LocalValues);

    // The cat lies (2, 0, 0) from the boat. Undoing the boat's yaw of 90 gives (0, 0, 2), and
    // dividing by its scale of 2 gives (0, 0, 1).
    EXPECT_TRUE(Equal(cat.LocalPosition(), Vec3(0, 0, 1)) && Equal(cat.Scale(), Vec3(1)) && Equal(cat.Forward(), Vec3(0, 0, 1)));
    // The gull's old values are now read as local ones: (0, 0, 1) doubled and turned is (2, 0, 0),
    // plus 10 makes 12.
    EXPECT_TRUE(Equal(gull.Position(), Vec3(12, 0, 0)) && Equal(gull.Forward(), Vec3(1, 0, 0)));
    // An index past the end means the last place, here 1.
    cat.SetSiblingIndex(99);
    EXPECT_EQ(&boat.ChildAt(1), &cat);
    EXPECT_THROW(boat.SetParent(&cat), std::logic_error);
}

TEST(Transform, WhatMovedIsListedOnceInEachList) {
    Engine engine;
    SceneObject &boat = SceneObject::Make("boat"), &cat = SceneObject::Make("cat", &boat), &rat = SceneObject::Make("rat", &boat);
    MovedList first, second;
    for (SceneObject* object : {&cat, &rat}) first.Follow(*object);
    second.Follow(cat);
    const auto drained = [](MovedList& list) {
        Trace trace;
        list.Drain([&](SceneObject& object) { trace(object.Name()); });
        return trace.Take();
    };

    boat.SetPosition({1, 0, 0});
    cat.SetPosition({2, 0, 0});
    EXPECT_EQ(drained(first), "cat rat");
    EXPECT_EQ(drained(first), "");
    boat.SetPosition({3, 0, 0});
    DestroyNow(rat);
    EXPECT_EQ(drained(first), "cat");
    // This list was not drained before, yet three moves of the cat left one entry.
    EXPECT_EQ(drained(second), "cat");
}

}  // namespace
}  // namespace tallivar
