/*
 * Checks what is drawn, in which order, with which values and in how many calls, mostly without
 * reading a pixel. Step moves the scene and lets the cameras look; Paint then sorts and batches
 * what they saw, and Painted and Calls tell the result, so the tests call them in that order. The
 * tests of Watched use the same frames to follow when an object comes into view and leaves it.
 */
#include "engine/render/DepthOrder.h"
#include "engine/render/MeshVisual.h"
#include "engine/render/Scenery.h"
#include "engine/render/stage/StagePainter.h"
#include "tests/engine/render/Stage.h"
#include "tests/support/ContentRoot.h"
#include "tests/support/Trace.h"

namespace tallivar {
namespace {

TEST(DepthOrder, CountsCentimetresHalfToEven) {
    Stage stage;
    Cutout& cutout = Stage::PutDrawing("props/lamp");
    const ContactShadow& shadow = cutout.GetObject().Add<ContactShadow>();
    // Read before the lamp gets a parent, as the place that the shadow must keep.
    const int shadowOrder = shadow.Order();
    SceneObject& holder = Stage::Put<DepthOrder>().GetObject();
    cutout.GetObject().SetParent(&holder);
    // The order is -100 z, with halves going to the even number: 0.125 gives -12.5 and so -12,
    // 0.375 gives -37.5 and so -38.
    for (const auto& [z, order] : {std::pair{1.25f, -125}, {0.125f, -12}, {0.375f, -38}, {-0.5f, 50}}) {
        holder.SetPosition({0, 0, z});
        stage.app.Step();
        EXPECT_EQ(cutout.Order(), order);
        EXPECT_EQ(shadow.Order(), shadowOrder) << "what lies on the ground keeps its place";
    }
    // The lamp's own DepthOrder now counts instead of the holder's: 50 for z = -0.5, plus the
    // offset of 100.
    cutout.GetObject().Add<DepthOrder>().offset = 100;
    stage.app.Step();
    EXPECT_EQ(cutout.Order(), 150) << "the nearest one counts";
}

TEST(Visual, IsDrawnByLayerOrderGroundPointAndAge) {
    Stage stage;
    const auto put = [](const char* name, DrawLayer layer, int order, Vec3 position) {
        Cutout& cutout = Stage::PutDrawing("props/lamp", position);
        cutout.GetObject().SetName(name);
        cutout.layer = layer;
        cutout.SetOrder(order);
    };
    // Each entry would land elsewhere if a weaker rule won. The layer beats even the extreme
    // orders of air and ground, and the order beats the depth of lifted and sunk. Old stands 3 m
    // up but on the same ground point as young, so only age parts them. Unseen is 40 m to the side
    // and must be missing.
    put("air", DrawLayer::Air, std::numeric_limits<int>::min(), {});
    put("lifted", DrawLayer::Stage, 70'000, {0, 0, 5});
    put("near", DrawLayer::Stage, 0, {0, 0, -2});
    put("old", DrawLayer::Stage, 0, {0, 3, 0});
    put("young", DrawLayer::Stage, 0, {});
    put("far", DrawLayer::Stage, 0, {0, 0, 2});
    put("sunk", DrawLayer::Stage, -70'000, {0, 0, -4});
    put("ground", DrawLayer::Ground, std::numeric_limits<int>::max(), {});
    put("unseen", DrawLayer::Stage, 0, {40, 0, 0});
    stage.app.Step();
    The<StagePainter>().Paint();

    Trace trace;
    for (const Visual* visual : The<StagePainter>().Painted()) trace(visual->ObjectName());
    EXPECT_EQ(trace.Take(), "ground sunk far old young near lifted air");
}

TEST(Visual, EachFrameIsSortedAnew) {
    Stage stage;
    const auto put = [](const char* name, float z) -> SceneObject& {
        SceneObject& object = Stage::PutDrawing("props/lamp", {0, 0, z}).GetObject();
        object.SetName(name);
        return object;
    };
    const auto painted = [&] {
        stage.app.Step();
        The<StagePainter>().Paint();
        Trace trace;
        for (const Visual* visual : The<StagePainter>().Painted()) trace(visual->ObjectName());
        return trace.Take();
    };
    SceneObject &a = put("a", 0), &b = put("b", 1);
    put("c", 2);
    EXPECT_EQ(painted(), "c b a");
    // Now a and c are equally far away, and a goes first because it is older.
    a.SetPosition({0, 0, 2});
    EXPECT_EQ(painted(), "a c b");
    DestroyNow(a);
    put("d", -1);
    EXPECT_EQ(painted(), "c b d") << "as many as before, but others";

    // No Step follows, so the cameras' last look still holds b, and Paint itself has to leave it
    // out.
    b.SetActive(false);
    The<StagePainter>().Paint();
    EXPECT_EQ(The<StagePainter>().Painted().size(), 2u) << "switched off after the camera has looked";
    EXPECT_EQ(painted(), "c d");
}

TEST(Visual, FollowsAChangeOfMaterialAfterItWasDrawn) {
    Stage stage;
    Cutout& cutout = Stage::PutDrawing("props/lamp");
    // Reads the light from the row that the visual writes for drawing, so a value kept from an
    // earlier write would show up here.
    const auto light = [&] {
        DrawList list;
        cutout.WriteTo(list, stage.camera.View());
        return list.Rows().back().light;
    };
    EXPECT_EQ(light(), 1);
    cutout.SharedMaterial().Set(values::lightIntensity, 2.f);
    EXPECT_EQ(light(), 2);
    cutout.Material().Set(values::lightIntensity, 3.f);
    EXPECT_EQ(light(), 3);
    // The new shared material replaces the cutout's own with its 3. It is a copy of the plain one,
    // which was set to 2 above.
    cutout.SetSharedMaterial(Material::CopyOf(Material::Plain("picture")));
    EXPECT_EQ(light(), 2);
}

TEST(Visual, ValuesComeFromOverrideOwnMaterialSharedMaterialAndShader) {
    Stage stage;
    Cutout &cutout = Stage::PutDrawing("props/lamp"), &other = Stage::PutDrawing("props/lamp");
    const auto light = [](const Visual& visual) { return visual.Value(values::lightIntensity).AsNumber(); };
    EXPECT_EQ(light(cutout), 1);

    // The own material is made before the shared one changes, and still passes on the 2: until it
    // sets a value itself, it looks that value up in the shared material.
    Material& own = cutout.Material();
    cutout.SharedMaterial().Set(values::lightIntensity, 2.f);
    EXPECT_EQ(light(cutout), 2);
    own.Set(values::lightIntensity, 3.f);
    cutout.Set(values::colour, Colour::black);
    cutout.Set(values::lightIntensity, 5.f);
    EXPECT_EQ(light(cutout), 5);
    EXPECT_EQ(light(other), 2);

    // Only this one override goes. The light falls back to the own material's 3, while the black
    // colour stays an override and can be taken over by the other cutout.
    cutout.Clear(values::lightIntensity);
    EXPECT_EQ(light(cutout), 3);
    other.TakeOverValues(cutout);
    EXPECT_EQ(other.Value(values::colour).AsColour(), Colour::black) << "clearing the flash has left the colour";
}

TEST(Visual, OnlyAShadersOwnValuesSplitACall) {
    // The shader takes _Color from the common values and declares two of its own. The remark
    // behind _Rim holds an equals sign, which must not be read as part of the default.
    const ContentRoot root(
        {{"shaders/rim.glsl", "#pragma takes _Color\nuniform vec2 _Rim = vec2(0.5, 2);  // a = b\nuniform vec4 _All = vec4(3);"},
         {"materials/rimmed.json", R"({ "shader": "rim", "values": { "_Color": "#ff0000" } })"}});
    Stage stage;
    The<Assets>().AddRoot(root.Path());
    const AssetRef<Material> rimmed = The<Assets>().Load<Material>("rimmed");
    EXPECT_TRUE(rimmed->Declares("_Rim"));
    EXPECT_FALSE(rimmed->Declares(values::lightIntensity));
    // A vec2 is filled up with zeros, while a vec4 made of one number repeats it.
    EXPECT_EQ(rimmed->Value("_Rim").vector, Vec4(0.5f, 2, 0, 0));
    EXPECT_EQ(rimmed->Value("_All").vector, Vec4(3));

    const std::array cutouts = {&Stage::PutDrawing("props/lamp"), &Stage::PutDrawing("skeletons/grin"), &Stage::PutDrawing("props/lamp")};
    const auto calls = [&] {
        stage.app.Step();
        The<StagePainter>().Paint();
        return The<StagePainter>().Calls();
    };
    // Own colour, light, hard shadow and base map window may differ from cutout to cutout within
    // one call.
    cutouts[0]->Material().Set(values::colour, Colour::black);
    cutouts[1]->Set(values::lightIntensity, 5.f);
    cutouts[1]->hardShadow = true;
    cutouts[2]->Set(values::baseMapWindow, Vec4(0.5f, 0.5f, 0, 0));
    EXPECT_EQ(calls(), 1);
    for (Cutout* cutout : cutouts) cutout->SetSharedMaterial(rimmed);
    EXPECT_EQ(calls(), 1);
    // _Rim is the shader's own value, so the middle cutout needs a call to itself. The outer two
    // cannot join across it without changing the drawing order, which makes 1 + 1 + 1.
    cutouts[1]->Set("_Rim", 1.f);
    EXPECT_EQ(calls(), 3);
}

TEST(MeshVisual, BoundsCoverTheShownRangeAndIgnoreRotation) {
    Stage stage;
    const auto mesh = std::make_shared<Mesh>();
    mesh->Edit() = {PlainQuad({{-9, -9}, {9, 9}}), PlainQuad({{0, 0}, {1, 2}})};
    MeshVisual& visual = Stage::Put<MeshVisual>({5, 0, 1});
    // The range starts at the second quad, so the large first one must not count, and 7 reaches
    // past the end of the mesh.
    visual.Show(mesh, 1, 7);
    visual.GetObject().SetAngles({0, 180, 0});
    // x runs from 5 to 5 + 1. Had the half turn counted, the quad would end at 5.
    EXPECT_EQ(visual.WorldBounds().max, Vec3(6, 2, 1));

    mesh->Edit()[1] = PlainQuad({{0, 0}, {3, 2}});
    visual.GetObject().SetLocalScale({-1, 1, 1});
    visual.GetObject().SetActive(false);
    // The mirrored quad reaches from 5 back to 5 - 3 = 2. Scale counts although rotation does not,
    // and the edit is noticed while the object is switched off.
    EXPECT_EQ(visual.WorldBounds().min, Vec3(2, 0, 1));
}

struct Watcher : Component, Watched {
    void OnSeen() override {
        (*trace)("seen");
        if (whenSeen) whenSeen();
    }
    void OnUnseen() override { (*trace)("unseen"); }

    Trace* trace = nullptr;
    std::function<void()> whenSeen;
};

Watcher& PutWatched(Trace& trace) {
    SceneObject& object = Stage::PutDrawing("props/lamp").GetObject();
    // A second thing to draw on the same object, which must not lead to a second notification.
    object.Add<ContactShadow>();
    Watcher& watcher = object.Add<Watcher>();
    watcher.trace = &trace;
    return watcher;
}

TEST(Watched, ListenersAreNotifiedOnceForEachChangeWithOrWithoutAWindow) {
    for (const Display display : {Display::None, Display::Offscreen}) {
        // Declared before the stage so that it outlives the objects that hold a pointer to it.
        Trace trace;
        Stage stage(display, {160, 90});
        Watcher& watcher = PutWatched(trace);
        SceneObject &object = watcher.GetObject(), &neighbour = Stage::PutDrawing("props/lamp").GetObject();
        const auto after = [&](auto change) {
            change();
            // Two frames for each change: a notification that came again with every frame would be
            // noted twice.
            for (int frame = 0; frame < 2; ++frame) display == Display::None ? stage.app.Step() : stage.app.StepDrawn();
            return trace.Take();
        };
        EXPECT_EQ(after([] {}), "seen");
        EXPECT_EQ(after([&] { object.SetPosition({40, 0, 0}); }), "unseen");
        // It was already out of view, so switching it off is no change.
        EXPECT_EQ(after([&] { object.SetActive(false); }), "");
        object.SetPosition({});
        EXPECT_EQ(after([&] { object.SetActive(true); }), "seen");
        EXPECT_EQ(after([&] { object.SetActive(false); }), "unseen");

        watcher.whenSeen = [&] {
            DestroyNow(neighbour);
            DestroyNow(object);
        };
        // The callback destroys the object while it is seen, and it still gets its "unseen".
        EXPECT_EQ(after([&] { object.SetActive(true); }), "seen unseen");
    }
}

TEST(Watched, CountsAllCamerasTheirMasksAndTheirOwnMatrices) {
    Trace trace;
    Stage stage;
    SceneObject& object = PutWatched(trace).GetObject();
    object.SetLayer(8);
    Camera& second = Stage::Put<Camera>({0, 0, -10});
    stage.app.Step();
    // The second camera still sees layer 8, so nothing new is noted.
    stage.camera.layerMask = ~LayerMask::Of(8);
    stage.app.Step();
    EXPECT_EQ(trace.Take(), "seen");

    // The subscription lasts as long as lookAway does. The matrix moves the lamp to 50, far
    // outside the range of -1 to 1 that a camera keeps.
    const Subscription lookAway = second.onLook.Add([](Camera& camera) { camera.cullingMatrix = glm::translate(Mat4(), Vec3(50, 0, 0)); });
    stage.app.Step();
    EXPECT_EQ(trace.Take(), "unseen");
}

TEST(Visual, BelowACanvasNoCameraDrawsItAndAMetreIsAHundredUnits) {
    struct Host : Component, VisualHost {};
    Stage stage;
    Cutout& cutout = Stage::PutDrawing("props/lamp");
    const Vec3 size = cutout.WorldBounds().Size();
    cutout.GetObject().SetParent(&Stage::Put<Host>().GetObject());
    stage.app.Step();
    The<StagePainter>().Paint();
    EXPECT_TRUE(The<StagePainter>().Painted().empty());
    // Seen although no camera draws it: what hangs below a VisualHost does not depend on a
    // camera's view.
    EXPECT_TRUE(cutout.IsSeen());
    EXPECT_TRUE(IsNear(cutout.WorldBounds().Size(), size * 100.f, 0.01f));
}

}  // namespace
}  // namespace tallivar
