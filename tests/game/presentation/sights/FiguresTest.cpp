/*
 * Builds small figures from JSON, lets their animation run and checks the components that hang on
 * it: ghosts, outlines, replaced attachments, mesh jitter, and windows that switch cameras, slow
 * time or shake the picture. MakeGrin gives the tests the same two-part figure with the components
 * under test added. Several checks depend on state shared between figures, such as stencil
 * numbers, cached skins and the project time scale.
 */
#include "engine/animation/figures/Figure.h"
#include "engine/render/MeshVisual.h"
#include "engine/render/camera/ShakeSource.h"
#include "engine/render/camera/VirtualCamera.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/ticks/TimeScaleManager.h"
#include "game/presentation/figures/MaterialGhost.h"
#include "game/presentation/figures/SkeletonCompositeOutline.h"
#include "game/spare/presentation/figures/AttachmentReplace.h"
#include "game/spare/presentation/figures/SkeletonMeshTrans.h"
#include "game/state/settings/UserData.h"
#include "tests/game/presentation/sights/SightsTest.h"

namespace tallivar {
namespace {

class Figures : public SightsTest {
protected:
    // Its animation "die" takes one second.
    static SceneObject& MakeGrin(std::string_view components) {
        // The text is spliced between two commas, so it must hold at least one JSON member and no
        // comma at either end. The part orders 3 and 4 return in the sums of the tests below.
        return Make(R"({ "name": "Grin", "Figure": { "skeleton": "grin", "animation": "die" }, "DepthOrder": {}, )" +
                    std::string(components) + R"(,
            "children": [ { "name": "Back", "FigurePart": { "order": 3 } }, { "name": "Front", "FigurePart": { "from": "face", "order": 4 } } ] })");
    }

    static std::vector<MeshVisual*> Ghosts() {
        std::vector<MeshVisual*> ghosts = Scenes::FindAll<MeshVisual>();
        // The search finds mesh visuals of the whole scene, so the ghosts are picked out by their
        // object name.
        std::erase_if(ghosts, [](const MeshVisual* visual) { return visual->ObjectName() != "Grin Ghost"; });
        return ghosts;
    }
};

TEST_F(Figures, GhostsStayBehindAsTheFigureStoodAndFade) {
    SceneObject& grin =
        MakeGrin(R"("position": [0, 0, 1], "MaterialGhost": { "maximumGhosts": 3, "spawnInterval": 0.05, "fadeSpeed": 12 })");
    grin.Child("Back")->SetLocalScale({-1, 1, 1});
    app.Run(0.5);
    // Spawning stops before the figure moves, so that no ghost can be made at the new place. Half
    // a second has room for ten intervals of 0.05, which is why exactly 3 ghosts show the limit at
    // work.
    grin.Need<MaterialGhost>().ghostingEnabled = false;
    grin.SetPosition({5, 0, 0});
    app.Step();

    ASSERT_EQ(Ghosts().size(), 3u);
    const MeshVisual& ghost = *Ghosts().front();
    EXPECT_THAT(ghost.GetObject().Position(), LiesAt(Vec3(0, 0, 1)));
    EXPECT_EQ(ghost.GetObject().Scale().x, -1);
    // The lowest part has order 3, and the ghost is drawn one below it, at -98.
    EXPECT_EQ(ghost.Order(), -100 + 3 - 1);
    EXPECT_GT(ghost.colour.a, 0);
    EXPECT_FALSE(ghost.HasMirrorImage());
    app.Run(0.35);
    EXPECT_TRUE(Ghosts().empty());

    // The leading # may be missing, and eight digits carry the alpha last. Three digits, or a text
    // that is no colour, give magenta.
    for (const auto& [text, colour] :
         {std::pair{"#FF8000", "#ff8000"}, {"FF800080", "#ff800080"}, {"F80", "#ff00ff"}, {"no colour", "#ff00ff"}})
        EXPECT_EQ(MaterialGhost::HexToColor(text).ToText(), colour);
}

TEST_F(Figures, OutlinesSortBelowTheLowestPartAndEachHasItsOwnStencil) {
    SceneObject &first = MakeGrin(R"("position": [0, 0, 1], "SkeletonCompositeOutline": {})"),
                &second = MakeGrin(R"("SkeletonCompositeOutline": {})");
    first.Child("Front")->Need<Visual>().SetEnabled(false);
    app.Step();
    // Masks lie two below the lowest part and outlines one below, at -99 and -98. The outline of
    // Front also counts from the 3 of Back and not from its own 4.
    EXPECT_EQ(first.Child("Back/Back_OutlineMask")->Need<Visual>().Order(), -100 + 3 - 2);
    EXPECT_EQ(first.Child("Front/Front_Outline")->Need<Visual>().Order(), -100 + 3 - 1);
    EXPECT_FALSE(first.Child("Front/Front_Outline")->Need<Visual>().Enabled());
    EXPECT_EQ(second.Need<SkeletonCompositeOutline>().ResolvedStencilReference(), 2);

    first.Need<SkeletonCompositeOutline>().SetEnabled(false);
    EXPECT_FALSE(first.Child("Back/Back_Outline")->Need<Visual>().Enabled());
    // The first figure gave its number back when its outline was disabled, so a new figure gets 1
    // again and not 3.
    EXPECT_EQ(MakeGrin(R"("SkeletonCompositeOutline": {})").Need<SkeletonCompositeOutline>().ResolvedStencilReference(), 1);
}

TEST_F(Figures, ThoseWithTheSameReplacementShareASkin) {
    constexpr std::string_view replacement = R"("AttachmentReplace": { "slot": "top", "tempSprite": "effects/spark" })";
    SceneObject &first = MakeGrin(replacement), &second = MakeGrin(replacement);
    app.Step();
    EXPECT_EQ(second.Need<Figure>().ShownAt("top"), "spark");
    EXPECT_EQ(AttachmentReplace::CachedSkinCount(), 1);

    // The cache is cleared after each destruction. The skin has to stay while the second figure
    // still wears it, and goes with the last one.
    for (const auto& [destroyed, left] : {std::pair{&first, 1}, {&second, 0}}) {
        DestroyNow(destroyed);
        AttachmentReplace::ClearAttachmentCacha();
        EXPECT_EQ(AttachmentReplace::CachedSkinCount(), left);
    }
}

TEST_F(Figures, JitterSwellsAndDiesDown) {
    // The calm figure has an empty tag only because MakeGrin needs some member to splice in.
    SceneObject &calm = MakeGrin(R"("tag": "")"), &torn = MakeGrin(R"("SkeletonMeshTrans": {})");
    const auto gap = [&] {
        // Both figures play the same animation in step, so a distance between the same corner of
        // both comes from the jitter alone.
        return glm::distance(calm.Need<Figure>().GetMesh()->Quads()[0][0].position, torn.Need<Figure>().GetMesh()->Quads()[0][0].position);
    };
    torn.Need<SkeletonMeshTrans>().Begin();
    app.Run(0.7);
    EXPECT_GT(gap(), 0.4);
    // Nothing ends the jitter by a call. It has to fade within these three seconds.
    app.Run(3);
    EXPECT_LT(gap(), 0.01);
}

TEST_F(Figures, OneWindowIsCurrentAtATimeAndDisablingLeavesIt) {
    // The windows overlap from 0.3 to 0.4. At 0.35 both would fit, and the one already current
    // keeps its camera, so the second is still at its untouched 0.
    SceneObject& grin = MakeGrin(R"("VirtualCamera": {}, "VirtualCamera:2": {}, "SwitchCameraSkeletonAnimation": { "validRangeCameras": [
        { "range": { "validStart": 0.2, "validEnd": 0.4 }, "camera": "." }, { "range": { "validStart": 0.3, "validEnd": 1 }, "camera": ".:2" } ] })");
    const std::vector<VirtualCamera*> cameras = grin.GetAll<VirtualCamera>();
    const auto priorities = [&] { return std::pair(cameras[0]->priority, cameras[1]->priority); };
    app.Run(0.35);
    EXPECT_EQ(priorities(), std::pair(20, 0));
    app.Run(2);
    EXPECT_EQ(priorities(), std::pair(-20, 20));
    // Disabling the figure lowers the camera that was current, so that neither keeps a raised
    // priority.
    grin.SetActive(false);
    EXPECT_EQ(priorities(), std::pair(-20, -20));
}

TEST_F(Figures, AWindowSlowsTimeAlongItsCurve) {
    MakeGrin(R"("TimeScaleSkeletonAnimation": { "timeScalesCmd": [
        { "range": { "validStart": 0.5, "validEnd": 0.9 }, "useProjectTimeScale": true, "timeScaleCurve": [[0, 1], [1, 0.2]] } ] })");
    float slowest = 1;
    for (int frame = 0; frame < 180; ++frame) {
        app.Step();
        // The lowest value is gathered frame by frame because the scale is back at 1 once the
        // window has passed.
        slowest = std::min(slowest, TimeScaleManager::ProjectTimeScale());
    }
    EXPECT_NEAR(slowest, 0.2, 0.01);
    EXPECT_EQ(TimeScaleManager::ProjectTimeScale(), 1);
}

TEST_F(Figures, AWindowShakesUnlessThePlayerHasSwitchedThatOff) {
    // Both rounds share one app, so the still one goes first. A shake that was yet dying down
    // would spoil its check.
    for (const bool shakes : {false, true}) {
        Visitor::UserData()->SetCameraImpulse(shakes);
        MakeGrin(R"("ShakeSource": {}, "ImpulseCameraSkeletonAnimation": { "impulseSource": ".", "impulseCameraInfos": [
            { "range": { "validStart": 0, "validEnd": 0.8 }, "impulseVelocity": [1, 0, 0] } ] })");
        app.Run(0.5);
        EXPECT_EQ(ShakeSource::Displacement() != Vec2(), shakes);
    }
}

}  // namespace
}  // namespace tallivar
