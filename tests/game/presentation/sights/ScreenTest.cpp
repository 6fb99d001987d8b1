/*
 * Checks what lies over or around the picture: timed volume effects, heat haze, the mask, the dash
 * burst, fog and the camera's culling. The fixture sets up a main camera and a room camera and
 * takes one step, so that each test starts with a working view. Some tests stop the time scale to
 * tell apart what runs on game time and what runs on real time. The culling tests compare points
 * seen through the lens with the planes and the matrix used for culling.
 */
#include "engine/core/Screen.h"
#include "engine/core/time/Time.h"
#include "engine/render/Camera.h"
#include "engine/render/Cutout.h"
#include "engine/render/camera/CameraBrain.h"
#include "engine/render/camera/VirtualCamera.h"
#include "engine/render/effects/Particles.h"
#include "game/presentation/camera/CameraCulling.h"
#include "game/presentation/screen/GlobalVolume.h"
#include "game/spare/presentation/screen/CameraDashEffectController.h"
#include "game/spare/presentation/screen/CameraMaskController.h"
#include "game/spare/presentation/screen/SceneAtmosphere.h"
#include "tests/game/presentation/sights/SightsTest.h"

namespace tallivar {
namespace {

class ScreenEffects : public SightsTest {
protected:
    // The field eye is set before this body runs, although it is declared below, so the main
    // camera exists before the room camera is copied.
    ScreenEffects() {
        CopyTemplate("RoomCamera");
        app.Step();
    }

    SceneObject& eye = *CopyTemplate("MainCamera");
};

TEST_F(ScreenEffects, ASecondBurstReplacesTheFirstAndOutlastsAPause) {
    // With no volume in the scene the call must do nothing, and above all not create one.
    GlobalVolume::OpenVolume<MotionBlur>(1, {});
    EXPECT_FALSE(GlobalVolume::HasInstance());

    const MotionBlur& blur = Make(R"({ "GlobalVolume": {}, "MotionBlur": { "enabled": false } })").Need<MotionBlur>();
    // The volume has no such effect on it. The call has to pass without an error in the log, which
    // would fail the test.
    GlobalVolume::OpenVolume<OldMovie>(1, {});
    GlobalVolume::OpenVolume<MotionBlur>(0.3f, {.intensity = 0.2f});
    app.Run(0.1);
    // The second burst is shorter than what is left of the first. It must take over both the
    // intensity and the end: after 0.1 + 0.05 seconds of game time the blur is off, though the
    // first would have lasted until 0.3.
    GlobalVolume::OpenVolume<MotionBlur>(0.05f, {.intensity = 0.9f});
    Time::SetScale(0);
    app.Run(1);
    EXPECT_TRUE(blur.Enabled());
    EXPECT_EQ(blur.settings.intensity, 0.9f);
    Time::SetScale(1);
    app.Run(0.05);
    EXPECT_FALSE(blur.Enabled());
}

TEST_F(ScreenEffects, OfTwoHazesTheHigherRunsUnlessItIsTooWeak) {
    auto& low = Make(R"({ "DesertHeatHaze": { "volumePriority": 1, "settings": { "intensity": 0.01 } } })").Need<DesertHeatHaze>();
    auto& high = Make(R"({ "DesertHeatHaze": { "volumePriority": 2 } })").Need<DesertHeatHaze>();
    // The limit itself, 0.0001, still counts as too weak, and the next value just above it runs.
    // In both cases exactly one haze is active.
    for (const auto& [intensity, highRuns] : {std::pair{0.0001f, false}, {0.00011f, true}}) {
        high.settings.intensity = intensity;
        EXPECT_EQ(high.IsActive(), highRuns);
        EXPECT_EQ(low.IsActive(), !highRuns);
    }
}

TEST_F(ScreenEffects, TheMaskOpensOnRealTimeAndStaysOnThePicture) {
    CameraMaskController& mask = *CameraMaskController::instance();
    EXPECT_FALSE(mask.Vignette().IsActive());
    // Game time stands still from here on, so the mask can only open on real time.
    Time::SetScale(0);
    const Task<> opening = mask.OpenMask({500, 0, 0}, 0.2f);
    app.Run(0.6);
    EXPECT_FALSE(opening.Done());
    app.Run(0.4);
    EXPECT_TRUE(opening.Done());
    // The target lies far outside the picture at x = 500, and the centre is held at 0.9.
    EXPECT_FLOAT_EQ(mask.Vignette().center.x, 0.9f);

    mask.CloseMask();
    app.Run(1);
    EXPECT_FALSE(mask.Vignette().IsActive());
}

TEST_F(ScreenEffects, TheDashBurstStartsWhereItsPointIsSeen) {
    SceneObject& dash = Make(R"({ "CameraDashEffectController": {}, "Particles": { "playsWhenEnabled": false } })");
    CameraDashEffectController::instance()->DashShow(0.5f, 60, Camera::Main()->ScreenToGround({1920, 540}));
    app.Run(0.6);
    EXPECT_THAT(dash.Need<Particles>().source.place, LiesAt(Vec3(0.85f * 16 / 9, 0, 0)));
    // 60 particles a second for 0.5 seconds make 30. The run of 0.6 seconds covers the whole
    // burst.
    EXPECT_NEAR(dash.Need<Particles>().Count(), 30, 1);
}

TEST_F(ScreenEffects, FogMovesWithItsRoomAndQualitySetsTheDetail) {
    const auto& fog = Make(R"({ "position": [100, 0, 5], "AHFController": { "fog_L": { "fogHeightEnd": -12 } },
                                "ShaderLOD": { "theQuality": "Medium" }, "SceneSunShaftsController": {} })")
                          .Need<AHFController>();
    app.Run(0.1);
    // The lower fog takes the room's x, so -12 + 100 = 88, while the start of the upper one
    // matches the room's z of 5.
    EXPECT_EQ(fog.fog_L.fogHeightEnd, 88);
    EXPECT_EQ(fog.fog_U.fogHeightStart, 5);
    EXPECT_EQ(ShaderLOD::GlobalMaximumLOD(), 400);
}

TEST_F(ScreenEffects, NothingThatTheLensSeesIsCulled) {
    CameraCulling& culling = eye.Add<CameraCulling>();
    culling.fovScale = 1.2f;
    culling.nearScale = 1.1f;
    for (const Vec2Int& size : {Vec2Int(1440, 1080), Vec2Int(1920, 1080), Vec2Int(2400, 1080)}) {
        for (const float fieldOfView : {35.05f, 24.f, 42.f}) {
            The<Screen>().Resize(size);
            Scenes::Find<VirtualCamera>()->lens.fieldOfView = fieldOfView;
            app.Step();
            int culled = 0;
            for (const float height : {0.f, 3.f, 7.f}) {
                for (int i = 0; i < 11 * 11; ++i) {
                    // Dividing 0 to 10 by 10 puts the 11 by 11 points over the whole picture, both
                    // edges included. A ray that misses the ground at this height gives no point
                    // and is skipped.
                    const std::optional<Vec3> seen = Camera::Main()->ScreenToGround(Vec2(size) * Vec2(i % 11, i / 11) / 10.f, height);
                    if (seen)
                        culled += std::ranges::any_of(culling.Planes(), [&](Vec4 plane) { return glm::dot(plane, Vec4(*seen, 1)) < 0; });
                }
            }
            EXPECT_EQ(culled, 0) << Format("{0} at {1} degrees", size, fieldOfView);
        }
    }
    // After the component is disabled, the camera must not be left with a culling matrix that
    // nothing updates any more.
    culling.SetEnabled(false);
    app.Step();
    EXPECT_FALSE(Camera::Main()->cullingMatrix);
}

TEST_F(ScreenEffects, TheDrawnFrustumIsTheOneThatCulls) {
    CameraCulling& culling = eye.Add<CameraCulling>();
    culling.fovScale = 1;
    app.Step();
    const Lens& lens = Camera::Main()->lens;
    const auto edges =
        GizmosHelper::DrawFrustum({The<Screen>().Aspect(), eye.Position(), eye.Forward(), eye.Up(), lens.fieldOfView, culling.nearScale},
                                  lens.nearPlane, lens.farPlane);
    ASSERT_EQ(edges.size(), 12u);
    for (const GizmosHelper::Edge& edge : edges) {
        const Vec4 clip = culling.W2pMatrix() * Vec4(edge[1], 1);
        // After the division by w, a corner of the frustum has 1 or -1 on each axis. Taking
        // absolute values lets all ends be compared with the same point.
        EXPECT_THAT(glm::abs(Vec3(clip) / clip.w), LiesAt(Vec3(1)));
    }
}

}  // namespace
}  // namespace tallivar
