/*
 * Builds small scenes from JSON, plays frames and checks where objects end up, how they are tinted
 * and what they touch. Components are found by the names given in the JSON, and values are set on
 * them directly between frames. Most tests share a stage with a camera and a running app, while
 * the last one brings its own app because it measures against the canvas of a loaded scene.
 * Positions are expected in world units, and picks are given in screen pixels.
 */
#include "engine/render/Cutout.h"
#include "engine/ui/drawing/FigureImage.h"
#include "engine/ui/drawing/Group.h"
#include "game/Framework/colliders/FlatCollider.h"
#include "game/Framework/colliders/Picking.h"
#include "game/Framework/components/KeshCanvasGroup.h"
#include "game/Framework/components/KeshRendererGroup.h"
#include "game/spare/Framework/components/Followers.h"
#include "game/spare/Framework/components/RotateTransHelper.h"
#include "game/spare/Framework/components/TransMoveWithPath.h"
#include "game/spare/Framework/widgets/FullSizeFitter.h"
#include "tests/game/Framework/core/StageTest.h"

namespace tallivar {
namespace {

using SceneComponentsTest = StageTest;

TEST_F(SceneComponentsTest, AFollowerEasesOnItsAxesAndTurnsTheShortWay) {
    Put(R"({ "children": [{ "name": "Moth", "position": [6, 6, 0], "rotation": [0, 0, 350] },
        { "name": "Cat", "rotation": [0, 0, 2], "KeshFollowTarget": { "target": "../Moth", "followY": false, "followAngleZ": true } },
        { "name": "Shadow", "TransInfoFollower": { "followTrans": "../Cat", "posFollow": true } }] })");
    app.Step();
    // Cat covers a sixth of the 6 units to Moth in one frame, and Shadow already stands at its new
    // place. Turning from 2 towards 350 degrees leads down through 0, so the angle falls to 1
    // instead of rising.
    EXPECT_THAT(Named("Shadow").Position(), LiesAt(Vec3(1, 0, 0)));
    EXPECT_NEAR(Named("Cat").Angles().z, 1, 1e-2);
    Find<KeshFollowTarget>("Cat").UpdateRender(true);
    EXPECT_THAT(Named("Cat").Position(), LiesAt(Vec3(6, 0, 0)));
    // After the forced update the x values agree, and what remains is the 6 units of y that Cat
    // does not follow. InitFollowY then sets y as well: 3 plus the offset of 1 gives 4.
    EXPECT_EQ(Find<KeshFollowTarget>("Cat").GetDistance(), 6);
    Find<KeshFollowTarget>("Cat").offset = {0, 1, 0};
    Find<KeshFollowTarget>("Cat").InitFollowY({2, 3, 4});
    EXPECT_THAT(Named("Cat").Position(), LiesAt(Vec3(2, 4, 4)));
}

TEST_F(SceneComponentsTest, APathIsWalkedOnceInALoopOrBackAndForth) {
    Put(R"({ "children": [{ "name": "A", "position": [1, 0, 0] }, { "name": "B", "position": [2, 0, 0] }, { "name": "C", "position": [3, 0, 0] },
        { "name": "Boat", "TransMoveWithPath": { "pathArr": ["../A", "../B", "../C"], "speed": 60 } }] })");
    TransMoveWithPath& boat = Find<TransMoveWithPath>("Boat");
    Follow(boat.onMoveOver, "over");
    using enum TransMoveWithPath::MoveType;
    // At speed 60 the boat passes one point a frame, as the points lie 1 apart. "over" is raised
    // inside the step and so stands before the 3 of the same frame, and it comes in the Once run
    // alone. The later runs open with 1 although the boat was left at 3, so StartMove begins the
    // path afresh.
    for (const auto& [type, way] : {std::pair{Once, "1 2 over 3 3 3 3"}, {Loop, "1 2 3 1 2 3"}, {Pingpong, "1 2 3 2 1 2"}}) {
        boat.type = type;
        boat.StartMove();
        for (int frame = 0; frame < 6; ++frame) {
            app.Step();
            trace(Format("{0}", boat.GetObject().Position().x));
        }
        EXPECT_EQ(trace.Take(), way);
    }
}

TEST_F(SceneComponentsTest, AGroupFadesItsCutoutsAndOutlivesThem) {
    KeshRendererGroup& group = *Put(R"({ "KeshRendererGroup": {}, "children": [{ "name": "Gone", "Cutout": {} },
        { "name": "Paper", "Cutout": { "colour": "#ff0000" } }, { "name": "Rope", "Line": {} }] })")
                                    .Get<KeshRendererGroup>();
    // The group is already set up when this child dies, so SetAlpha has to pass over a dead
    // member. The cutout keeps its red and changes in alpha alone, and the line is not touched.
    DestroyNow(Named("Gone"));
    group.SetAlpha(0.5f);
    EXPECT_EQ(Find<Cutout>("Paper").colour, (Colour{1, 0, 0, 0.5f}));
    EXPECT_EQ(Find<Visual>("Rope").colour, Colour::white);
    EXPECT_EQ(group.Alpha(), 0.5f);
}

TEST_F(SceneComponentsTest, AGroupIsSortedAndMeasuredAsOneUntilItsFirstIsGone) {
    KeshRendererGroup& group =
        *Put(R"({ "KeshRendererGroup": {}, "children": [{ "name": "Left", "Line": { "points": [[-3, 0, 0], [-2, 0, 0]] } },
        { "name": "Right", "Line": { "points": [[2, 1, 0], [4, 1, 0]] } }] })")
             .Get<KeshRendererGroup>();
    const Visual& right = Find<Visual>("Right");
    group.SetSortingLayer(DrawLayer::Air);
    group.SetSortingOrder(7);
    EXPECT_EQ(right.layer, DrawLayer::Air);
    EXPECT_EQ(right.Order(), 7);
    // The two lines reach from -3 to 4, so the middle is 0.5. The tolerance leaves room for the
    // width of the lines.
    EXPECT_NEAR(group.RenderBound().Centre().x, 0.5f, 0.1f);
    app.Step();
    EXPECT_TRUE(group.IsVisible());

    DestroyNow(Named("Left"));
    // Once the first member is gone the bounds are empty, although Right is still there.
    EXPECT_EQ(group.RenderBound().Size(), Vec3(0));
}

TEST_F(SceneComponentsTest, FlatCollidersHaveHolesAndMeetEdgeToEdge) {
    const FlatCollider& ring = *Put(R"({ "name": "Ring", "position": [1, 0, 0], "FlatPolygon": { "paths": [
        [[-3, -3], [3, -3], [3, 3], [-3, 3]], [[-2, -2], [2, -2], [2, 2], [-2, 2]]] } })")
                                    .Get<FlatCollider>();
    FlatBox& plank = *Put(R"({ "name": "Plank", "position": [1, 0, -1], "FlatBox": {} })").Get<FlatBox>();
    // At its default size the plank lies wholly in the hole. At 9 by 0.1 it crosses the ring with
    // no corner inside, which only an edge test can find, and at 9 by 9 it encloses the ring.
    EXPECT_FALSE(ring.Overlaps(plank));
    plank.size = {9, 0.1f};
    EXPECT_TRUE(ring.Overlaps(plank)) << "no corner of either lies inside the other";
    plank.size = Vec2(9);
    EXPECT_TRUE(ring.Overlaps(plank) && plank.Overlaps(ring));

    EXPECT_EQ(ring.WorldBounds().max, Vec3(4, 3, 0));
    // The ray starts in the middle of the hole and meets its right edge at x = 3, a distance of 2.
    EXPECT_EQ(ring.Cast({{1, 0, 0}, {1, 0, 0}}), 2);
    Vec2 nearest;
    // Comparing data pointers shows that the path is the ring's own storage and not a copy. The
    // nearest point is a corner of the hole, (2, 2) moved by the ring's x of 1, and not the closer
    // point on an edge.
    EXPECT_EQ(GetNearestPaths({2, 1}, ring, &nearest).data(), ring.GetPath(1).data());
    EXPECT_EQ(nearest, Vec2(3, 2));
    // 350 pixels right of the middle is x = 3.5, in the solid band between 3 and 4. Plank comes
    // first because its z of -1 is nearer to the camera. The middle of the screen falls into the
    // hole, where Plank alone is hit.
    EXPECT_THAT(PickObjects2D({960 + 350, 540}), testing::ElementsAre(&Named("Plank"), &Named("Ring")));
    EXPECT_THAT(PickObjects2D({960, 540}), testing::ElementsAre(&Named("Plank")));
    EXPECT_EQ(GetPickByFinger({960, 540}, ""), &Named("Plank"));
    EXPECT_EQ(GetPickByFinger({960, 540}, "Enemy"), nullptr);
    EXPECT_THAT(GetPicksByFinger({960 + 350, 540}, ""), testing::ElementsAre(&Named("Plank"), &Named("Ring")));
}

TEST_F(SceneComponentsTest, AFigureInAFadedCardIsFadedOnce) {
    Put(R"({ "Canvas": {}, "children": [{ "name": "Card", "Group": {}, "KeshCanvasGroup": {}, "children": [
        { "name": "Frame", "Picture": {} }, { "name": "Portrait", "FigureImage": { "skeleton": "neva" } }] }] })");
    Find<KeshCanvasGroup>("Card").SetAlpha(0.5f);
    EXPECT_EQ(Group::AlphaOf(Named("Frame")), 0.5f);
    // The product of both alphas must be 0.5. If the group and the figure each applied the fade,
    // it would be 0.25.
    EXPECT_EQ(Group::AlphaOf(Named("Portrait")) * Find<FigureImage>("Portrait").Alpha(), 0.5f);
}

struct Arrow : RotateTransHelper {
    // Turns the look axis by the computed rotation, which gives the direction the arrow points in.
    // AxisSet runs on each call because the test changes the lock in between.
    Vec3 TipAlong(Vec3 force) {
        AxisSet();
        return LookQuaSet(force) * lookAxis;
    }
};

TEST_F(SceneComponentsTest, AnArrowTurnsItsAxisAlongAForceWithinItsLock) {
    using enum RotateTransHelper::VectorType;
    Arrow& arrow = SceneObject::Make("Arrow").Add<Arrow>();
    // The forces have length 1 and lie in the plane their lock leaves free. They are passed in
    // five times as long, so the result must not depend on their strength.
    for (const auto& [lock, force] : {std::pair{LockY, Vec3(0.6f, 0, 0.8f)}, {LockZ, Vec3(-0.6f, 0.8f, 0)}, {None, Vec3(1, 0, 0)}}) {
        arrow.vectorType = lock;
        EXPECT_THAT(arrow.TipAlong(force * 5.f), LiesAt(force));
    }
}

TEST(FullSizeFitter, FollowsTheRootCanvasWithItsMargin) {
    App app({.firstScene = "MainScene"});
    app.RunWhileLoading();
    SceneObject& backdrop = Scenes::Adopt(ReadTree(Json::Parse(R"({ "size": [5, 5], "FullSizeFitter": { "expandX": 10 } })")));
    app.Step();
    // The size of 5 by 5 is replaced by the canvas size, and the margin is added once to the whole
    // width: 1920 + 10 = 1930.
    EXPECT_THAT(Rect::Of(&backdrop)->Size(), LiesAt(Vec2(1930, 1080)));
}

}  // namespace
}  // namespace tallivar
