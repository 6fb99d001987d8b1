/*
 * Checks how world points reach the screen and how the brain picks, blends, overrides and shakes
 * cameras. A Stage supplies the app, the real camera, its brain and one virtual room camera. Tests
 * change a virtual camera or its target, step the app so that the brain moves the real camera, and
 * then read positions or project points. Steps matter: priorities, follow targets and blends show
 * in the real camera once a frame has run.
 */
#include "engine/core/SoundListener.h"
#include "engine/core/time/Time.h"
#include "engine/render/camera/ShakeSource.h"
#include "tests/engine/render/Stage.h"

namespace tallivar {
namespace {

Vec2 OnScreen(Vec3 world) { return Camera::Main()->WorldToScreen(world); }

TEST(Camera, HeightIsNeverShortened) {
    Stage stage;
    EXPECT_TRUE(IsNear(OnScreen({0, 0, 0}), {960, 440}, 0.1f));
    // One unit of height or width is 95 pixels here: 440 + 2 * 95 = 630, and below 960 + 3 * 95 =
    // 1245 and 440 + 5 * 95 = 915. Screen y grows upwards.
    EXPECT_TRUE(IsNear(OnScreen({0, 2, 0}), {960, 630}, 0.1f));
    EXPECT_TRUE(IsNear(OnScreen({3, 5, 0}), {1245, 915}, 0.2f));
    EXPECT_NEAR(stage.camera.WorldToScreen({0, 5, 0}).z, 18, 0.01);
    // A point behind the camera is told by a depth that is not positive.
    EXPECT_LE(stage.camera.WorldToScreen({0, 0, -30}).z, 0);

    stage.camera.lens.projection = Projection::Orthographic;
    stage.app.Step();
    EXPECT_TRUE(stage.roomCamera.IsOrthographic());
    EXPECT_TRUE(IsNear(OnScreen({1, 2, 0}), {1040, 600}, 0.1f));
    // At 80 pixels a unit, five units into the depth would be 400 pixels, but the ground is seen
    // at 40 degrees, so the sine shortens them to about 257.
    EXPECT_TRUE(IsNear(OnScreen({1, 0, 5}), {1040, 440 + 400 * std::sin(Radians(40))}, 0.1f));
}

TEST(Camera, SoundIsHeardFromTheMainCamera) {
    Stage stage;
    stage.app.Step();
    // Makes sure that the next check does not compare two untouched defaults.
    EXPECT_NE(The<SoundListener>().position, Vec3());
    EXPECT_EQ(The<SoundListener>().position, stage.camera.GetObject().Position());
    EXPECT_EQ(The<SoundListener>().rotation, stage.camera.GetObject().Rotation());
}

TEST(Camera, AScreenPointGoesToTheGroundAndBack) {
    Stage stage;
    // Goes from screen to world and back in two ways: by the point on the ground and by a point 7
    // along the ray.
    const auto check = [&](const char* when) {
        for (const Vec2& point : {Vec2(0, 0), Vec2(960, 440), Vec2(1900, 1070)}) {
            EXPECT_TRUE(IsNear(OnScreen(stage.camera.ScreenToGround(point).value()), point, 0.05f)) << when;
            EXPECT_TRUE(IsNear(OnScreen(stage.camera.RayThrough(point).At(7)), point, 0.05f)) << when;
        }
    };
    check("at rest");

    stage.roomCamera.lens.fieldOfView = 20;
    stage.app.Step();
    check("zoomed");
    EXPECT_TRUE(IsNear(OnScreen({}), {960, 440}, 0.1f)) << "a zoom closes in on the hero";

    SceneObject& other = Stage::PutRoomCamera().GetObject();
    other.SetPosition({100, 9, -9});
    other.SetAngles({50, 20, 0});
    stage.app.Run(1);
    ASSERT_TRUE(stage.brain.IsBlending());
    check("in a blend");

    // No step follows, so the conversions must go by the lens as it is now, not as it was in the
    // last frame.
    stage.camera.lens.projection = Projection::Orthographic;
    check("orthographic");
}

struct BarOverHead : Component {
    void OnLate() override { shownAt = OnScreen(GetObject().Position() + Vec3(0, 2, 0)); }
    Vec2 shownAt;
};

TEST(CameraBrain, AHealthBarStaysAboveARunningHero) {
    Stage stage;
    // Switched on before the brain, so only their orders can put it after.
    stage.brain.SetEnabled(false);
    BarOverHead& bar = Stage::Put<BarOverHead>();
    stage.brain.SetEnabled(true);
    SceneObject& hero = bar.GetObject();
    stage.roomCamera.follow = &hero;
    for (int frame = 0; frame < 30; ++frame) {
        hero.SetPosition(hero.Position() + Vec3(0.1f, 0, 0.03f));
        stage.app.Step();
        // Projected again after the step with the camera's final place. Had the bar been updated
        // before the brain, it would have used last frame's camera and differ.
        EXPECT_EQ(bar.shownAt, OnScreen(hero.Position() + Vec3(0, 2, 0)));
    }
}

TEST(VirtualCamera, FollowsAlikeAtAnyFrameRate) {
    const auto reached = [](int rate) {
        Stage stage;
        SceneObject& hero = SceneObject::Make("Hero");
        stage.roomCamera.follow = &hero;
        // Lets the camera settle on the hero at the origin before the jump to 10.
        stage.app.Step();
        hero.SetPosition({10, 0, 0});
        // A tenth of a second at both rates: 3 frames at 30, 12 at 120. A fixed share of the way
        // per frame would carry the faster one further.
        for (int frame = 0; frame < rate / 10; ++frame) stage.app.Step(1.0 / rate);
        return stage.camera.GetObject().Position().x;
    };
    EXPECT_NEAR(reached(30), 6.02, 0.01);
    EXPECT_NEAR(reached(120), 6.02, 0.01);
}

TEST(VirtualCamera, IsConfinedSnapsAndStaysWhenItsTargetGoes) {
    Stage stage;
    Region& region = Stage::Put<Region>(stage.roomCamera.offset);
    // Centred on the camera's offset with width 7, the box lets the camera's x run from -3.5 to
    // 3.5, so it stops there although the hero is at 10.
    region.size = {7, 1, 1};
    stage.roomCamera.Get<Confiner>()->box = &region;
    SceneObject& hero = SceneObject::Make("Hero");
    stage.roomCamera.follow = &hero;
    stage.app.Step();

    hero.SetPosition({10, 0, 0});
    stage.brain.Snap();
    EXPECT_TRUE(IsNear(OnScreen({3.5f, 0, 0}), {960, 440}, 0.1f));
    Destroy(hero);
    stage.app.Run(1);
    EXPECT_TRUE(IsNear(OnScreen({3.5f, 0, 0}), {960, 440}, 0.1f));
}

TEST(CameraBrain, ReadsTheBlendTimeBeforeItNotifiesListeners) {
    Stage stage;
    // The listener changes the time while a blend is starting. That blend must still take 0.5
    // seconds, so it is half-way at 5 after 0.25; only the way back takes 2 and is half-way after
    // 1.
    const Subscription reset = stage.brain.onActivated.Add([&] { stage.brain.blendTime = 2; });
    const auto x = [&] { return stage.camera.GetObject().Position().x; };
    stage.brain.blendTime = 0.5f;
    SceneObject& other = Stage::PutRoomCamera().GetObject();
    other.SetPosition(other.Position() + Vec3(10, 0, 0));
    stage.app.Run(0.25);
    EXPECT_NEAR(x(), 5, 0.01);
    stage.app.Run(0.25);
    EXPECT_FALSE(stage.brain.IsBlending());
    EXPECT_EQ(x(), 10);

    other.SetActive(false);
    stage.app.Run(1);
    EXPECT_NEAR(x(), 5, 0.01);
    other.SetActive(true);
    stage.app.Step();
    EXPECT_NEAR(x(), 5, 0.01) << "turned back half-way, without a jump";
}

TEST(CameraBrain, ShowsTheHighestPriorityAndOfEqualsTheLastActivated) {
    Stage stage;
    std::vector<std::pair<VirtualCamera*, VirtualCamera*>> told;
    const Subscription listener =
        stage.brain.onActivated.Add([&](VirtualCamera* now, VirtualCamera* before) { told.emplace_back(now, before); });
    VirtualCamera *first = &stage.roomCamera, *second = &Stage::PutRoomCamera();
    stage.app.Step();
    second->priority = -1;
    stage.app.Step();
    DestroyNow(first->GetObject());
    stage.app.Step();
    // Pairs are the new camera and the one before. The later of equals wins first, then the lower
    // priority hands back, and a destroyed camera is given as null.
    EXPECT_EQ(told, (decltype(told){{second, first}, {first, second}, {second, nullptr}}));
}

TEST(CameraBrain, MixesOverridesInTheOrderTheyCame) {
    Stage stage;
    const auto asleepAt = [](float x) {
        VirtualCamera& camera = Stage::Put<VirtualCamera>({x, 0, 0});
        camera.GetObject().SetActive(false);
        return &camera;
    };
    VirtualCamera* const near = asleepAt(8);
    // An id of -1 asks for a new override. Setting an existing id below changes its weight but
    // keeps its place in the order.
    const int first = stage.brain.SetOverride(-1, near, 0), second = stage.brain.SetOverride(-1, asleepAt(20), 0.25f);
    EXPECT_EQ(stage.brain.SetOverride(first, near, 0.5f), first);
    stage.app.Step();
    // From 0 half-way to 8 is 4, then a quarter of the way to 20 adds 4, which makes 8. In the
    // other order it would be 6.5. With the second released, 4 remains.
    EXPECT_FLOAT_EQ(stage.camera.GetObject().Position().x, 8);
    stage.brain.ReleaseOverride(second);
    stage.app.Step();
    EXPECT_FLOAT_EQ(stage.camera.GetObject().Position().x, 4);
}

TEST(ShakeSource, AShakeInEachFrameNeitherCancelsOutNorAccumulates) {
    Stage stage;
    stage.roomCamera.follow = &SceneObject::Make("Hero");
    const Vec3 home = stage.roomCamera.offset;
    // Shakes must run and fade even while game time stands still.
    Time::SetScale(0);
    float widestLately = 0;
    for (int frame = 0; frame < 60; ++frame) {
        stage.camera.Get<ShakeSource>()->Shake({0, 1, 0});
        stage.app.Step();
        const float off = glm::distance(stage.camera.GetObject().Position(), home);
        EXPECT_LE(off, 0.3501f);
        // The shake moves only the real camera; the virtual one stays put, so nothing adds up from
        // frame to frame.
        EXPECT_EQ(stage.roomCamera.GetObject().Position(), home);
        // Looks at the last ten frames only, when overlapping shakes would have cancelled out if
        // they could.
        if (frame >= 50) widestLately = std::max(widestLately, off);
    }
    EXPECT_GT(widestLately, 0.25f);
    stage.app.Run(0.5);
    EXPECT_EQ(stage.camera.GetObject().Position(), home);
}

}  // namespace
}  // namespace tallivar
