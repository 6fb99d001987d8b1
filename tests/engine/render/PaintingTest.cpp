/*
 * Draws small scenes offscreen and compares single pixels with colours worked out by hand. A test
 * sets out drawings or papers, which are flat quads of plain colour, then changes a material
 * value, a camera or a pass and asks Shows. Shows shoots a new frame at each call, so a change
 * counts from the next Shows on.
 */
#include "engine/render/MeshVisual.h"
#include "engine/render/Scenery.h"
#include "engine/render/materials/ScreenPass.h"
#include "tests/engine/render/Stage.h"

namespace tallivar {
namespace {

class Painting : public testing::Test, public Stage {
protected:
    Painting() : Stage(Display::Offscreen, {960, 540}) { camera.background = Colour::white; }

    // The papers share one mesh and are drawn in list order, so of two in the same place the last
    // covers the first.
    static MeshVisual& PutPapers(std::initializer_list<std::pair<Area, Colour>> papers, Vec3 position = {}) {
        const auto mesh = std::make_shared<Mesh>();
        for (const auto& [area, colour] : papers) mesh->Edit().push_back(PlainQuad(area, colour.Packed()));
        MeshVisual& visual = Put<MeshVisual>(position);
        visual.Show(mesh);
        return visual;
    }

    testing::AssertionResult Shows(Vec3 world, Vec3 colour, float tolerance = 0.02f) {
        const Snapshot picture = app.Shoot();
        // The pixel's row counts from the bottom and the picture's from the top, hence the flip
        // below: row 0 becomes 539.
        const Vec2Int pixel = camera.WorldToScreen(world);
        return IsNear(Vec3(picture.At(pixel.x, picture.size.y - 1 - pixel.y).ToVec4()), colour, tolerance);
    }

    const Area square{{-1, 0}, {1, 2}};
    const Vec3 middle{0, 1, 0};
};

TEST_F(Painting, LightRunsFromBlackOverAsDrawnToAFlatCutOut) {
    Cutout& shot = PutDrawing("effects/shot", middle);
    const Vec3 core = middle + Vec3(0.04f, 0.03f, 0), drawn(Colour::Hex(0xfff3a8).ToVec4()), tint(0.5f, 1, 1);
    shot.Set(values::colour, Vec4(tint, 1));
    // From 1 to 5 the colour runs evenly to white: 3 is (3 - 1) / 4, half the way. The tint
    // multiplies last, so full light ends at (0.5, 1, 1).
    for (const auto& [light, colour] : {std::pair{0.f, Vec3(0)}, {1.f, drawn}, {3.f, (drawn + 1.f) / 2.f}, {5.f, Vec3(1)}}) {
        shot.Set(values::lightIntensity, light);
        EXPECT_TRUE(Shows(core, colour * tint)) << light;
    }
}

TEST_F(Painting, ABaseMapFillsTheFrameAndItsWindowCountsInsideIt) {
    Cutout& cutout = PutDrawing("effects/puff", middle);
    cutout.SetBaseMap(The<Assets>().Load<Sprite>("effects/shot"));
    EXPECT_TRUE(Shows(middle + Vec3(-0.4f, -0.2f, 0), Vec3(Colour::Hex(0xff7a3d).ToVec4())));
    cutout.Set(values::baseMapWindow, Vec4(0.1f, 0.1f, 0.53f, 0.51f));
    EXPECT_TRUE(Shows(middle + Vec3(-0.8f, -0.7f, 0), Vec3(Colour::Hex(0xfff3a8).ToVec4())));
}

TEST_F(Painting, OverlappingPartsDarkenOnceInTheHardShadow) {
    PutPapers({{square, Colour::black}, {square, Colour::black}}).hardShadow = true;
    // Darkened once, red is 1 - 0.42 * 0.97 = 0.59; a second layer would bring it down to 0.36.
    EXPECT_TRUE(Shows({0, -0.03f, 0}, glm::mix(Vec3(1), Vec3(0.03f, 0.04f, 0.1f), 0.42f)));
    EXPECT_TRUE(Shows(middle, Vec3(0)));
}

TEST_F(Painting, WhatFliesMirrorsAtItsGroundPointAndOnlyItsFrontShows) {
    camera.background = Colour::black;
    WetFloor& floor = Put<WetFloor>();
    floor.GetObject().SetAngles({90, 0, 0});
    floor.area = {Vec2(-10), Vec2(10)};
    floor.wet = 1;
    PutPapers({{square, {1, 0, 0}}, {square, {0, 1, 0}}}, {0, 1, 0});
    // The papers stand at heights 1 to 3, and height h is mirrored at -0.72 h. So -0.4 lies in the
    // gap below them, 1.75 shows a quarter of the green and no red, and 2.8 has faded to black.
    EXPECT_TRUE(Shows({0, -0.4f, 0}, Vec3(0)));
    EXPECT_TRUE(Shows({0, -0.72f * 1.75f, 0}, {0, 0.25f, 0}));
    EXPECT_TRUE(Shows({0, -0.72f * 2.8f, 0}, Vec3(0)));
}

TEST_F(Painting, AShotThatFliesTowardsUsPointsDown) {
    MeshVisual& shot = PutPapers({{{{0, -0.2f}, {1, 0.2f}}, Colour::black}}, middle);
    shot.turned = Turned::Along;
    shot.GetObject().SetAngles({0, 90, 0});
    // The paper is 1 long and hangs down from height 1, so 0.1 is close to its tip.
    EXPECT_TRUE(Shows({0, 0.1f, 0}, Vec3(0)));
    EXPECT_TRUE(Shows({0.5f, 1, 0}, Vec3(1)));
}

TEST_F(Painting, TheStencilLetsThroughWhereItIsEqualOrNot) {
    PutPapers({{{{0, 0}, {1, 2}}, {0, 0, 1}}}).Material().stencil = {.reference = 7, .writes = true};
    MeshVisual& masked = PutPapers({{square, {1, 0, 0}}});
    masked.Set(values::stencilReference, 7.f);
    // 3 passes where the stencil equals the reference, 6 where it differs. The blue paper is older
    // and drawn first, so its 7 already stands on the right half.
    masked.Set(values::stencilComparison, 3.f);
    EXPECT_TRUE(Shows({0.5f, 1, 0}, {1, 0, 0}));
    EXPECT_TRUE(Shows({-0.5f, 1, 0}, Vec3(1)));
    masked.Set(values::stencilComparison, 6.f);
    EXPECT_TRUE(Shows({0.5f, 1, 0}, {0, 0, 1}));
    EXPECT_TRUE(Shows({-0.5f, 1, 0}, {1, 0, 0}));
}

TEST_F(Painting, ScreenPassesRunOneAfterTheOtherIfTheCameraAllowsThem) {
    PutPapers({{square, {1, 0, 0}}});
    camera.Get<Grey>()->amount = 0.5f;
    Put<Grey>().amount = 0.5f;
    // Each pass keeps half of the colour, together 0.5 * 0.5 = 0.25, which leaves 0.75 for the
    // grey.
    EXPECT_TRUE(Shows({0, 1.9f, 0}, glm::mix(Vec3(1, 0, 0), Vec3(0.299f), 0.75f)));
    camera.allowsPasses = false;
    EXPECT_TRUE(Shows(middle, {1, 0, 0}));
}

TEST_F(Painting, ALaterCameraDrawsOverAnEarlierOne) {
    PutPapers({{square, {1, 0, 0}}});
    PutPapers({{{{0, 0}, {1, 2}}, {0, 1, 0}}}, {100, 0, 0});
    Camera& over = Put<Camera>(camera.GetObject().Position() + Vec3(100, 0, 0));
    over.GetObject().SetRotation(camera.GetObject().Rotation());
    over.lens = camera.lens;
    over.background = Colour::clear;
    EXPECT_TRUE(Shows({0.5f, 1, 0}, {0, 1, 0}));
    EXPECT_TRUE(Shows({-0.5f, 1, 0}, {1, 0, 0}));
    // Now the first camera draws last, and its white background covers the green.
    over.drawOrder = -1;
    EXPECT_TRUE(Shows({0.5f, 1, 0}, {1, 0, 0}));
}

TEST_F(Painting, PagesSurviveTheArrivalOfOthersAndLeaveThemTheirLayers) {
    PutDrawing("skeletons/grin");
    const Snapshot alone = app.Shoot();
    for (const char* other : {"rooms/hub/light", "rooms/last_slip/light"}) {
        The<Assets>().Load<Sprite>(other);
        EXPECT_TRUE(app.Shoot() == alone);
        The<Assets>().ReleaseUnused();
    }
}

}  // namespace
}  // namespace tallivar
