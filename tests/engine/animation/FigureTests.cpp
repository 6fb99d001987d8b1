/*
 * Runs animated figures inside a live engine and checks what ends up drawn: points, pictures,
 * meshes, skins and followers. The scene tests build an object from a template or from JSON text
 * and move time on in one of two ways. Stepping the engine drives the components that are enabled,
 * while calling Update on one component moves it alone, even when it is disabled. Results are read
 * back as positions, bone turns, quads or traced words. Two tests need no scene and look straight
 * at the loaded skeletons and at a single line of keys.
 */
#include "engine/animation/figures/Figure.h"

#include <gmock/gmock.h>

#include "engine/animation/figures/Facing.h"
#include "engine/animation/figures/FigureFollower.h"
#include "engine/animation/figures/FigurePart.h"
#include "engine/animation/figures/StateFigure.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/assets/Template.h"
#include "engine/core/scene/Copy.h"
#include "engine/core/text/Format.h"
#include "engine/render/Camera.h"
#include "tests/engine/animation/MotionTest.h"

namespace tallivar {
namespace {

using FigureTest = MotionTest;

// The reference returned is to what Copy makes, not to the tree read from the text.
SceneObject& FromTemplateText(std::string_view text) { return Copy(*ReadTree(Json::Parse(text))); }

TEST_F(FigureTest, PointsAndPicturesStandWhereTheyAreDrawnFacingEitherWay) {
    struct Place {
        const char *figure, *state;
        float seconds;
        const char* point;
        Vec2 expected;
        const char *part = "", *shown = "";
    };
    // The expected points are for a figure facing right; for the left the test negates x and keeps
    // y. Rows that name a part also check which picture it shows at that moment.
    const Place places[] = {
        {"Grudge", "Attack", 0.55f, "fist_front.knuckles", {1.345f, 0.116f}},
        {"Grudge", "Idle", 2.4f, "fist_front.knuckles", {-0.467f, 0.213f}},
        {"NevaFigure", "Attack", 0.17f, "lantern.light", {1.077f, 0.794f}, "lantern", "lantern_blaze"},
        {"NevaFigure", "Special", 0.62f, "hand_front.grip", {1.159f, 0.656f}, "lantern", "anchor"},
        {"LastFerry", "Attack", 0.71f, "jaw.bite", {3.481f, 1.221f}},
    };
    for (const Place& place : places) {
        SCOPED_TRACE(Format("{0} {1}", place.figure, place.state));
        SceneObject& model = *CopyTemplate(place.figure);
        auto& machine = *model.Get<StateMachine>();
        machine.Play(place.state);
        // Play takes effect in an update, so an update of zero length enters the state first and
        // the next one counts its seconds from the state's beginning.
        machine.Update(0);
        machine.Update(place.seconds);
        // The engine is stepped once for each facing below. A machine still running would move on
        // in those steps and leave the moment that the expected points belong to.
        machine.SetEnabled(false);

        Bounds pictures[2];
        for (const bool left : {false, true}) {
            model.SetLocalRotation(left ? facingLeft : facingRight);
            engine.Step();
            const Vec3 found = model.Child(place.point)->Position();
            EXPECT_NEAR(found.x, left ? -place.expected.x : place.expected.x, 0.001f);
            EXPECT_NEAR(found.y, place.expected.y, 0.001f);
            pictures[left] = model.InChildren<FigurePart>()->WorldBounds();
        }
        // Mirroring swaps the edges as well as their signs: a picture from -1 to 3 becomes one
        // from -3 to 1, so the new left edge is the old right edge negated.
        EXPECT_FLOAT_EQ(pictures[true].min.x, -pictures[false].max.x);
        EXPECT_EQ(model.Get<StateFigure>()->ShownAt(place.part), place.shown);
    }
}

TEST_F(FigureTest, StatesBlendAndLaterLayersWinByWeight) {
    auto& figure = SceneObject::Make("Grudge").Add<StateFigure>();
    // With a single key each, both turns are the same at every moment, 40 and -80. Whatever else
    // the pose shows must come from the mixing.
    figure.skeleton = FromText<Skeleton>(R"({ "drawing": "skeletons/grudge", "bones": { "body": "" }, "animations": {
        "lean": { "length": 1, "turn": { "body": [[0, 40]] } }, "bow": { "length": 1, "turn": { "body": [[0, -80]] } } } })");
    auto& machine = figure.GetObject().Add<StateMachine>();
    machine.SetController(FromText<MachinePlan>(R"({ "states": { "Stand": {}, "Lean": { "show": "lean" } },
        "layers": [{ "weight": 0, "states": { "Bow": { "show": "bow" } } }] })"));
    const auto turnAfter = [&](double seconds) {
        engine.Step(seconds);
        return figure.GetPose().bones.front().turn;
    };

    EXPECT_EQ(turnAfter(0.1), 0);
    // The update of zero length starts the fade, and 0.05 s of its 0.2 s is a quarter of the way:
    // 40 * 0.25 = 10.
    machine.CrossFade("Lean", 0.2f);
    machine.Update(0);
    EXPECT_NEAR(turnAfter(0.05), 10, 1e-3f);
    // While showing is false the pose stays at 10, but the fade runs on unseen. By the next check
    // 0.25 s have passed, so Lean counts in full: 40 * 0.5 - 80 * 0.5 = -20. Had the fade stood
    // still, it would be at 30 and the result -25.
    machine.showing = false;
    EXPECT_NEAR(turnAfter(0.1), 10, 1e-3f);
    machine.showing = true;
    machine.SetLayerWeight(1, 0.5f);
    EXPECT_NEAR(turnAfter(0.1), -20, 1e-3f);
    // At full weight the later layer replaces what lies below it, so nothing of the 40 remains.
    machine.SetLayerWeight(1, 1);
    EXPECT_NEAR(turnAfter(0.1), -80, 1e-3f);
}

TEST_F(FigureTest, WholeCastCanDoWhatAFighterAsks) {
    size_t animations = 0, fighters = 0;
    const std::vector<AssetRef<Skeleton>> cast = The<Assets>().LoadAll<Skeleton>("skeletons");
    for (const AssetRef<Skeleton>& skeleton : cast) {
        animations += skeleton->Animations().size();
        if (!skeleton->FindAnimation("hurt")) continue;  // followers, and the people and things of the square
        ++fighters;
        for (const char* name : {"idle", "walk", "attack", "die"}) EXPECT_TRUE(skeleton->FindAnimation(name)) << skeleton->Name();
    }
    // These lower bounds keep the test from passing on an empty or half-loaded folder, where the
    // loop above would check little or nothing.
    EXPECT_GE(fighters, 14u);
    EXPECT_GE(animations, 79u);
}

TEST_F(FigureTest, KeysAMillisecondApartAreAJump) {
    // The two values are 360 apart, one full turn in degrees. Blending between the close keys
    // would give -156 half-way and whirl the part round once; instead the earlier value holds
    // until the later key is reached.
    const KeyLine line(Json::Parse("[[0, 0], [0.9, -336], [0.901, 24], [1, 0]]"));
    EXPECT_EQ(line.At(0.9005f).x, -336);
    EXPECT_EQ(line.At(0.901f).x, 24);
}

TEST_F(FigureTest, WhileDisabledItKeepsItsMeshAndOtherCodeCanUpdateIt) {
    SceneObject& object = FromTemplateText(R"({ "Figure": { "skeleton": "neva", "animation": "walk", "loop": true } })");
    auto& figure = *object.Get<Figure>();
    // Returns the position by value, so atFirst keeps the old corner when the mesh is made anew.
    const auto firstCorner = [&] { return object.Get<MeshVisual>()->Quads().front().front().position; };
    EXPECT_EQ(object.Get<MeshVisual>()->turned, Turned::AsPlaced);

    const Vec2 atFirst = firstCorner();
    figure.SetEnabled(false);
    engine.Run(0.1);
    EXPECT_EQ(firstCorner(), atFirst);
    // Update by hand moves the animation on, but the mesh of a disabled figure changes only when
    // MakeMesh is called as well.
    figure.Update(0.1f);
    EXPECT_EQ(firstCorner(), atFirst);
    figure.MakeMesh();
    EXPECT_NE(firstCorner(), atFirst);
}

TEST_F(FigureTest, SeveralPartsDrawRangesOfOneMesh) {
    SceneObject& object = FromTemplateText(R"({ "StateFigure": { "skeleton": "grudge" },
        "children": [{ "name": "Far", "FigurePart": {} }, { "name": "Near", "FigurePart": { "from": "body" } }] })");
    const std::span<const Quad> far = object.Child("Far")->Get<FigurePart>()->Quads();
    const std::span<const Quad> near = object.Child("Near")->Get<FigurePart>()->Quads();
    EXPECT_EQ(far.size(), 8u);
    // Both spans point into one array. Near begins exactly where Far ends, and together they are
    // as long as the mesh, so no quad is left out or drawn twice.
    EXPECT_EQ(near.data(), far.data() + far.size());
    EXPECT_EQ(far.size() + near.size(), object.Get<StateFigure>()->GetMesh()->Quads().size());
}

TEST_F(FigureTest, RebuildingKeepsTheInitialSkinAndDropsListeners) {
    auto& figure = SceneObject::Make("Neva").Add<Figure>();
    figure.skeleton = FromText<Skeleton>(R"({ "drawing": "skeletons/neva", "bones": { "face": "", "lantern": "" },
        "skins": { "sore": { "face": "face_hurt", "lantern": "lantern_blaze" }, "armed": { "lantern": "anchor" } },
        "animations": { "wait": { "length": 0.1 } } })");
    figure.initialSkin = "armed";
    figure.SetAnimation("wait");
    // Initialise is called from inside the tracks' own callback, so a rebuild must be possible
    // while they are still reporting. The run lasts five times the animation's 0.1 s, yet
    // "complete" may appear once, because the rebuild drops this listener.
    figure.GetTracks().onComplete.Add(&figure, [&] { trace("complete"), figure.Initialise(); });
    figure.onRebuilt.Add(&figure, [&] { trace("rebuilt"); });

    // Works on a copy, so that Add leaves the skeleton's own skin alone. Where both skins dress
    // the same part the one added later wins: the lantern becomes the anchor, while the face stays
    // hurt.
    FigureSkin merged = *figure.skeleton->FindSkin("sore");
    merged.Add(*figure.skeleton->FindSkin("armed"));
    figure.SetSkin(merged);
    EXPECT_EQ(figure.ShownAt("face"), "face_hurt");
    EXPECT_EQ(figure.ShownAt("lantern"), "anchor");

    engine.Run(0.5);
    EXPECT_EQ(trace.Take(), "complete rebuilt");
    // The rebuild went back to initialSkin alone, and "armed" says nothing about the face, so the
    // merged skin's hurt face is gone.
    EXPECT_EQ(figure.ShownAt("face"), "face");
    EXPECT_EQ(figure.ShownAt("lantern"), "anchor");
    EXPECT_EQ(figure.Animation(), "wait");
}

TEST_F(FigureTest, AFollowerCopiesRotationsIfToldAndStopsWhenDisabled) {
    SceneObject& object = FromTemplateText(R"({ "Figure": { "skeleton": "grudge" },
        "children": [{ "name": "Hat", "FigureFollower": { "point": "body", "turns": true } }] })");
    auto& figure = *object.Get<Figure>();
    figure.skeleton = FromText<Skeleton>(R"({ "drawing": "skeletons/grudge", "bones": { "body": "" },
        "animations": { "tip": { "length": 1, "turn": { "body": [[0, 0], [1, 80]] } } } })");
    // The figure was set up with the grudge skeleton from the template, so it is initialised again
    // after the exchange and before "tip" is asked for.
    figure.Initialise();
    figure.SetAnimation("tip");
    SceneObject& hat = *object.Child("Hat");
    figure.Update(0.5f);
    EXPECT_NEAR(hat.LocalAngles().z, 40, 0.01f);
    hat.Get<FigureFollower>()->SetEnabled(false);
    // This brings the body to the end of its turn at 80. The hat stays at 40, the angle it had
    // copied half-way.
    figure.Update(0.5f);
    EXPECT_NEAR(hat.LocalAngles().z, 40, 0.01f);
}

TEST_F(FigureTest, OutOfSightItIsUpdatedWithoutBuildingMeshes) {
    SceneObject& object = FromTemplateText(R"({ "Figure": { "skeleton": "neva", "animation": "walk", "meshesUnseen": false } })");
    auto& figure = *object.Get<Figure>();
    int meshes = 0;
    figure.onMeshMade.Add(&figure, [&] { ++meshes; });
    // There is no camera yet, so nothing sees the figure. Its track still reaches 0.2 s, so it
    // will appear at the right moment of its walk.
    engine.Run(0.2);
    EXPECT_EQ(meshes, 0);
    EXPECT_NEAR(figure.GetTracks().Current(0)->Time(), 0.2f, 1e-4f);

    SceneObject::Make("Eye").Add<Camera>().GetObject().SetPosition({0, 1, -10});
    engine.Run(0.2);
    EXPECT_GT(meshes, 0);
}

}  // namespace
}  // namespace tallivar
