/*
 * Builds staging components from JSON, lets the app step or run, and compares meshes, material
 * values and positions with numbers worked out from the fields. The fixture supplies the scene and
 * the Make function. Components need at least one step before their results are read, and values
 * set by a method call afterwards are read directly.
 */
#include <set>

#include "engine/render/effects/GroundSign.h"
#include "engine/render/effects/Line.h"
#include "game/spare/presentation/signs/RangeIndicator.h"
#include "game/spare/presentation/signs/RoundRangeShow.h"
#include "game/spare/presentation/staging/PolygonMesh.h"
#include "game/spare/presentation/staging/RenderController.h"
#include "game/spare/presentation/staging/SceneTools.h"
#include "tests/game/presentation/sights/SightsTest.h"

namespace tallivar {
namespace {

using Staging = SightsTest;

TEST_F(Staging, AnArcBandHasTwoVerticesForEachPointOfItsMiddle) {
    struct Case {
        const char* fields;
        size_t vertices;
        float outer, inner;
    };
    // The default gives 11 points with two vertices each. A count of 0 still gives 4 vertices, the
    // two ends of the arc, and a spacing of 0 falls back to the default. With a width of 2 around
    // a centre 5 away, the edges lie at 5 + 1 = 6 and 5 - 1 = 4.
    for (const auto& [fields, vertices, outer, inner] : {Case{"", 22, 10, 0},
                                                         {R"("useSpace": true, "spaceLength": 0.4)", 78, 10, 0},
                                                         {R"("width": 2, "centerPoint": "Centre")", 22, 6, 4},
                                                         {R"("count": 0)", 4, 10, 0},
                                                         {R"("useSpace": true, "spaceLength": 0)", 22, 10, 0}}) {
        SCOPED_TRACE(fields);
        const std::string json = R"({ "position": [3, 1, 2], "children": [{ "name": "Centre", "position": [0, -5, 0] }], "PolygonMesh": {)";
        const auto& band = Make(json + fields + "} }").Need<PolygonMesh>();
        app.Step();
        ASSERT_EQ(band.Vertices().size(), vertices);
        // Even vertices lie on the outer edge and odd ones on the inner. Distances are taken in
        // the object's own space, so its position (3, 1, 2) plays no part.
        for (size_t i = 0; i < vertices; ++i) EXPECT_NEAR(glm::distance(band.Vertices()[i], Vec3(0, -5, 0)), i % 2 ? inner : outer, 1e-3);
        // The first and the last outer vertex mirror each other, so the arc is centred on the
        // vertical axis.
        EXPECT_NEAR(band.Vertices().front().x, -band.Vertices()[vertices - 2].x, 1e-3);
    }
}

TEST_F(Staging, EachPictureGetsItsOwnPivotAndTheMaskItsStencil) {
    const SceneObject& parent = Make(R"({ "Cutout": { "material": "wave" }, "children": [
        { "name": "High", "position": [0, 2, 0], "scale": [0.5, 0.5, 0.5], "Cutout": { "material": "wave" },
          "RenderController": { "lightIntensity": 2, "intensityRate": 1.5, "maskRender": "../Mask", "stencilID": 7 } },
        { "name": "Low", "position": [0, 1, 0], "Cutout": { "material": "wave" }, "RenderController": {} },
        { "name": "Mask", "Cutout": {} } ] })");
    app.Step();
    const auto value = [&](const char* child, ValueName name) { return parent.Child(child)->Need<Visual>().Value(name).vector; };
    // The offset is divided by the object's scale: -2 / 0.5 = -4. Low has the same material but
    // keeps its own value of -1.
    EXPECT_FLOAT_EQ(value("High", "_OriginOffset").y, -4);
    EXPECT_FLOAT_EQ(value("Low", "_OriginOffset").y, -1);
    // The intensity is multiplied by its rate: 2 * 1.5 = 3.
    EXPECT_FLOAT_EQ(value("High", values::lightIntensity).x, 3);
    EXPECT_FLOAT_EQ(value("Mask", values::stencilReference).x, 7);

    auto& high = parent.Child("High")->Need<RenderController>();
    high.UpdateStencil();
    // Without hasStencil the object's own reference is written as 0, although stencilID is 7 and
    // the mask already uses it.
    EXPECT_FLOAT_EQ(value("High", values::stencilReference).x, 0);
    high.hasStencil = true;
    high.UpdateStencil();
    EXPECT_FLOAT_EQ(value("High", values::stencilReference).x, 7);
}

TEST_F(Staging, ToolsPaintMeasureAndTurn) {
    SceneObject& set = Make(R"({ "Figure": { "skeleton": "grin" }, "MeshVisual": {}, "ShowTBN": { "maxShowNum": 5, "showTangent": false },
        "MeshController": { "updateColor": true, "color": "#ff0000", "rate": 0.5 }, "SkyMoveTest": { "sky": ".", "speed": 400 },
        "SteeringWire": { "top": "Corner", "right": "Corner", "bottom": ".", "left": "." },
        "children": [ { "name": "Corner", "position": [-3, 2, 0], "ScaleAndPositionCompensator": { "parent": ".." } } ] })");
    set.SetLocalScale(Vec3(2));
    app.Run(1);
    // Red at a rate of 0.5 gives half of the red channel.
    EXPECT_EQ(set.Need<MeshVisual>().Quads().back()[3].colour, (Colour{0.5f, 0, 0, 1}.Packed()));
    // Five vertices are shown with two lines each, since the tangent is switched off.
    EXPECT_EQ(set.Need<ShowTBN>().Lines().size(), 10u);
    // One second at a speed of 400 makes 400 degrees, which wraps round to 40.
    EXPECT_NEAR(set.Need<Visual>().Value("_Rotation").AsNumber(), 40, 0.1);
    // The size stays positive although the corner lies at x = -3.
    EXPECT_EQ(set.Need<SteeringWire>().GetSize(), Vec2(3, 2));
    // The compensator cancels the parent's scale of 2.
    EXPECT_THAT(set.Child("Corner")->Scale(), LiesAt(Vec3(1)));
}

TEST_F(Staging, AVolleyHitsNoPointTwice) {
    // Nine hits are asked for, but there are only 1 * 4 = 4 places, so four signs are expected.
    Make(R"({ "RandomBoom": { "boom": "sector", "posNum": [1, 4], "boomNum": 9, "boomCd": 1 } })");
    app.Run(1.5);
    std::set<float> depths;
    // Inserting a depth that is already in the set returns false, which reveals two signs at the
    // same place.
    for (const GroundSign* boom : Scenes::FindAll<GroundSign>()) EXPECT_TRUE(depths.insert(boom->GetObject().Position().z).second);
    EXPECT_EQ(depths.size(), 4u);
}

TEST_F(Staging, AFastPatrolStillReachesEachPoint) {
    const SceneObject& walker =
        *Make(R"({ "children": [ { "name": "A", "position": [1.5, 0, 0] }, { "name": "B", "position": [1.5, 0, 7.3] },
        { "name": "Walker", "MoveTest": { "speed": 60, "list": ["../A", "../B"] } } ] })")
             .Child("Walker");
    int visits = 0;
    for (int frame = 0; frame < 60; ++frame) {
        app.Step();
        // Counts the frames spent within 0.1 of B at 7.3. A walker that stepped past its target
        // instead of stopping on it could miss this narrow range.
        visits += walker.Position().z > 7.2f;
    }
    EXPECT_GE(visits, 4);
}

TEST_F(Staging, RangesShowTheirRadii) {
    SceneObject& ranges = Make(R"({ "RoundRangeShow": { "MaxRangeShow": "Sign" }, "RangeIndicator": { "segments": 4 }, "Line": {},
                                    "children": [ { "name": "Sign", "GroundSign": {} } ] })");
    app.Step();
    // Four segments put the points a quarter turn apart, so the second lies on the z axis at the
    // radius of 3.
    EXPECT_THAT(ranges.Need<Line>().points.at(1), LiesAt(Vec3(0, 0, 3)));

    const GroundSign& sign = *ranges.InChildren<GroundSign>();
    ranges.Need<RoundRangeShow>().UpdateRange(8, 2);
    // The fill is the inner range as a share of the outer one: 2 / 8 = 0.25. An inner range of 0
    // hides the sign altogether.
    EXPECT_EQ(std::pair(sign.radius, sign.fill), std::pair(8.f, 0.25f));
    ranges.Need<RoundRangeShow>().UpdateRange(8, 0);
    EXPECT_FALSE(sign.IsActiveAndEnabled());
}

}  // namespace
}  // namespace tallivar
