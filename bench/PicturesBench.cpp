/*
 * Measures the painting of a room with 300 figures, and then with 500 shots and their trails as
 * well. A first app draws offscreen and gives the draw calls. A second one without a display times
 * sorting, writing and culling. Both build the same room through SetUpCrowd and add the shots only
 * after the figures alone have been measured.
 */
#include "engine/app/App.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/core/Random.h"
#include "engine/render/DepthOrder.h"
#include "engine/render/MeshVisual.h"
#include "engine/render/Scenery.h"
#include "engine/render/effects/Trail.h"
#include "engine/render/stage/Culling.h"
#include "engine/render/stage/StagePainter.h"
#include "tools/bench/Bench.h"

namespace tallivar {
namespace {

constexpr int figureCount = 300, partsInFigure = 20, shotCount = 500;

Vec3 SomewhereInSight(Random& dice) { return {dice.Range(-7.f, 7.f), 0, dice.Range(-4.f, 5.f)}; }

std::shared_ptr<Mesh> MeshOf(const Sprite& sprite) {
    const auto mesh = std::make_shared<Mesh>();
    // Each quad is taken as a copy, so the scaling to metres leaves the sprite as it was. The
    // sprite must have at least 20 quads, since first() demands them.
    for (Quad quad : sprite.Quads().first(partsInFigure)) {
        for (Vertex& corner : quad) corner.position /= drawingUnitsPerMetre;
        mesh->Edit().push_back(quad);
    }
    return mesh;
}

// Each figure has values of its own, and a third of them flash.
void SetUpCrowd() {
    for (const char* name : {"MainCamera", "saltmarket", "sector", "shot"}) CopyTemplate(name);
    Random dice;
    for (int i = 0; i < figureCount; ++i) {
        SceneObject& object = SceneObject::Make("Figure");
        object.SetPosition(SomewhereInSight(dice));
        object.Add<DepthOrder>();
        object.Add<ContactShadow>();
        MeshVisual& figure = object.Add<MeshVisual>();
        // Each figure gets a mesh of its own, which makes 300 meshes of 20 quads, 6000 in all.
        figure.Show(MeshOf(*The<Assets>().Load<Sprite>("skeletons/neva")));
        figure.hardShadow = true;
        figure.Set(values::colour, Colour{1, dice.Value(), 1});
        figure.Set(values::lightIntensity, i % 3 == 0 ? 5.f : 1.f);
    }
}

// They circle, so that they stay in sight.
struct Circling : Component {
    void OnFrame() override {
        GetObject().SetRotation(GetObject().Rotation() * AngleAxis(6, {0, 1, 0}));
        // The step follows the new heading, because the rotation has been set just before.
        GetObject().SetPosition(GetObject().Position() + GetObject().Right() * 0.15f);
    }
};

void AddShots(App& app) {
    // A fixed seed puts the shots in the same places for both apps.
    Random dice(2);
    for (int i = 0; i < shotCount; ++i) {
        SceneObject& shot = *CopyTemplate("shot");
        shot.SetPosition(SomewhereInSight(dice) + Vec3(0, 1, 0));
        shot.Add<Trail>();
        shot.Add<Circling>();
    }
    // The shots have to move for a while before their trails have a path to show.
    app.Run(1);
}

void CompareWithCopying(Bench& bench, std::string_view what, double atMost) {
    StagePainter& painter = The<StagePainter>();
    // The quad count is read only after a first painting, which gives the copy its size.
    painter.Paint();
    // The quads' contents don't matter here. The yardstick only needs as many bytes as the painter
    // writes.
    std::vector<Quad> from(painter.QuadCount()), to(from.size());
    const auto copy = [&] {
        std::memcpy(static_cast<void*>(to.data()), from.data(), from.size() * sizeof(Quad));
        KeepResult(to);
    };
    bench.Compare(
        what, [&] { painter.Paint(); }, "copying its vertices", copy, atMost);
}

}  // namespace

BENCH(Pictures) {
    {
        // The braces end this app before the next one is made.
        App app({.display = Display::Offscreen, .size = Vec2Int(480, 270)});
        SetUpCrowd();
        app.StepDrawn();
        bench.Figure("draw calls for a room with 300 figures", The<StagePainter>().Calls(), 14);
        AddShots(app);
        app.StepDrawn();
        // The limit is the same as without the shots, so 500 of them and their trails may not cost
        // a call each.
        bench.Figure("draw calls with 500 shots and their trails", The<StagePainter>().Calls(), 14);
    }

    // Without a screen the painter does all but the driver's share.
    App app;
    SetUpCrowd();
    app.Step();
    CompareWithCopying(bench, "sorting and writing a room with 300 figures", 6);
    bench.Time("culling them", [] { The<Culling>().Look(); });

    AddShots(app);
    bench.Time("a frame with 500 shots and trails too, moved, culled and written", [&] {
        app.Step();
        The<StagePainter>().Paint();
    });
}

}  // namespace tallivar
