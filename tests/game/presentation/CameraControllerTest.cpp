/*
 * Drives CameraController on a small stage and reads the outcome from the position of the eye,
 * which the brain moves between two virtual cameras. They stand 10 apart and have different fields
 * of view, so the progress of a blend shows as a number between 0 and 10. Time passes only through
 * the engine, so a switch, push or pop has to be followed by a step or a run before the eye is
 * looked at.
 */
#include "game/presentation/camera/CameraController.h"

#include <gtest/gtest.h>

#include "engine/core/Engine.h"
#include "engine/render/Camera.h"
#include "engine/render/camera/CameraBrain.h"
#include "engine/render/camera/ShakeSource.h"

namespace tallivar {
namespace {

// A stage with a live camera at x = 0, and a sleeping one at x = 10.
class CameraControllerTest : public testing::Test {
protected:
    CameraControllerTest() { BuildStage(2); }

    // May be called again within a test: the old stage is destroyed first, with its cameras and
    // its brain, and the references then point to the new one. The frame at the end lets the brain
    // settle on the wide camera.
    void BuildStage(float defaultBlendTime) {
        DestroyNow(stage);
        stage = SceneObject::Make("Stage");
        eye = SceneObject::Make("Eye", stage.Get());
        eye->Add<Camera>();
        eye->Add<ShakeSource>();
        eye->Add<CameraBrain>().blendTime = defaultBlendTime;
        wide = SceneObject::Make("Wide", stage.Get()).Add<VirtualCamera>();
        wide->priority = 10;
        wide->lens.fieldOfView = 40;
        close = SceneObject::Make("Close", stage.Get()).Add<VirtualCamera>();
        close->lens.fieldOfView = 20;
        close->GetObject().SetPosition({10, 0, 0});
        close->GetObject().SetActive(false);
        engine.Step();
    }

    Engine engine;
    Ref<SceneObject> stage, eye;
    Ref<VirtualCamera> wide, close;
};

TEST_F(CameraControllerTest, ABlendTimeLastsForOneSwitchWithEveryBrain) {
    for (const float defaultBlendTime : {2.f, 3.f}) {
        BuildStage(defaultBlendTime);
        // The close camera is still asleep, so a search that leaves out inactive objects fails.
        EXPECT_FALSE(CameraController::SwitchVCam("Close", {.includeInactive = false}));
        ASSERT_TRUE(CameraController::SwitchVCam("Close", {.blendTime = 0.25f}));
        engine.Run(0.3);
        EXPECT_FLOAT_EQ(eye->Position().x, 10);

        CameraController::SwitchVCam("Wide");
        // Half of the default time, 1 s of 2 or 1.5 s of 3, must bring the eye halfway, to x = 5.
        // If the 0.25 s of the first switch still applied, the eye would already be at 0.
        engine.Run(defaultBlendTime / 2);
        EXPECT_NEAR(eye->Position().x, 5, 0.2);
    }
}

TEST_F(CameraControllerTest, APushedCameraFadesInAndSleepsAgainWhenPopped) {
    CameraController::PushVCam("Close", {.blendTime = 0.5f, .deactivateOnPop = true});
    // About half of the fade of 0.5 s, so the eye is near x = 5 and the field of view near (40 +
    // 20) / 2 = 30.
    engine.Run(0.25 - 1.0 / 60);
    EXPECT_NEAR(eye->Position().x, 5, 0.4);
    EXPECT_NEAR(Camera::Main()->lens.fieldOfView, 30, 0.8);
    engine.Run(0.5);
    EXPECT_FLOAT_EQ(eye->Position().x, 10);

    EXPECT_TRUE(CameraController::PopVCam(0.5f));
    // The camera sleeps right after the pop, before the eye has travelled back.
    EXPECT_FALSE(close->GetObject().IsActive());
    engine.Run(0.6);
    EXPECT_FLOAT_EQ(eye->Position().x, 0);
    EXPECT_FALSE(CameraController::PopVCam());
}

TEST_F(CameraControllerTest, APopEndsAFadeThatStillRuns) {
    CameraController::PushVCam(close.Get(), {.blendTime = 1});
    engine.Run(0.3);
    CameraController::PopVCam();
    // The eye must be back within 1 s, although the default blend of this stage takes 2 s.
    engine.Run(1);
    EXPECT_FLOAT_EQ(eye->Position().x, 0);
}

TEST_F(CameraControllerTest, ACameraPushedInAnEarlierSceneIsPoppedWithoutHarm) {
    CameraController::PushVCam(close.Get());
    // Destroys the pushed camera while the controller still has its entry. The pop still counts as
    // one and returns true, and the eye stays with the new wide camera.
    BuildStage(2);
    EXPECT_TRUE(CameraController::PopVCam(0.5f));
    engine.Step();
    EXPECT_FLOAT_EQ(eye->Position().x, 0);
}

TEST_F(CameraControllerTest, ModifiersShowOnTheLiveLensAndLeaveWithIt) {
    FloatModifierAdd zoom(-5);
    CameraController::FOVNumeric().AddModifier(zoom);
    EXPECT_FLOAT_EQ(CameraController::FOV(), 35);
    // Sets the base value and not the result, so the lens shows 60 - 5 = 55.
    CameraController::SetFOV(60);
    EXPECT_FLOAT_EQ(wide->lens.fieldOfView, 55);

    CameraController::SwitchVCam("Close");
    engine.Step();
    // The camera that is left gets its base value of 60 back without the modifier, and the base
    // value now comes from the close camera, 20.
    EXPECT_FLOAT_EQ(wide->lens.fieldOfView, 60);
    EXPECT_FLOAT_EQ(CameraController::FOVNumeric().BaseValue(), 20);
}

TEST_F(CameraControllerTest, AModifierDoesNotStickToACameraThatWasOffForAMoment) {
    FloatModifierAdd zoom(-5);
    CameraController::FOVNumeric().AddModifier(zoom);
    for (const bool active : {false, true}) {
        wide->GetObject().SetActive(active);
        engine.Step();
    }
    // If the lens with its modifier, 35, had been taken for the base value when the camera came
    // back, removing the modifier would leave 35 and not 40.
    CameraController::FOVNumeric().RemoveModifier(zoom);
    EXPECT_FLOAT_EQ(CameraController::FOV(), 40);
}

TEST_F(CameraControllerTest, ZoomsAndMovesTakeTheirTime) {
    wide->Start(CameraController::ZoomToFOV(20, 1));
    wide->Start(CameraController::OffsetTo({0, 4, 0}, 1));
    engine.Run(0.5);
    // Halfway through, the field of view is between 40 and 20 and the offset between 0 and 4. The
    // later run goes past the end, so both must stop exactly at their targets.
    EXPECT_NEAR(CameraController::FOV(), 30, 0.5);
    EXPECT_NEAR(CameraController::Offset().y, 2, 0.1);
    engine.Run(0.6);
    EXPECT_FLOAT_EQ(CameraController::FOVNumeric().BaseValue(), 20);
    EXPECT_FLOAT_EQ(CameraController::Offset().y, 4);
}

TEST_F(CameraControllerTest, OneCloseEndsTheShakingHoweverOftenItWasOpened) {
    CameraController::OpenImpulse({1, 0, 0});
    CameraController::OpenImpulse({1, 0, 0});
    engine.Run(1);
    EXPECT_NE(ShakeSource::Displacement(), Vec2());
    // Openings are not counted, so a single close is enough after two of them. The run that
    // follows gives the shaking time to die down.
    CameraController::CloseImpulse();
    engine.Run(1);
    EXPECT_EQ(ShakeSource::Displacement(), Vec2());
}

}  // namespace
}  // namespace tallivar
