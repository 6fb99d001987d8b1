/*
 * Checks trails, lines and particles by what they draw and by what they count. Most tests put an
 * effect on a Stage, run frames and then measure the quads it writes to a draw list, or ask for
 * its number of points or particles. Drawing reads the effect as it is now, so a moved object can
 * be measured without another step. Times and rates are chosen so that the expected numbers can be
 * worked out by hand.
 */
#include "engine/core/time/Time.h"
#include "engine/render/DrawList.h"
#include "engine/render/QuadCuts.h"
#include "engine/render/effects/Line.h"
#include "engine/render/effects/Particles.h"
#include "engine/render/effects/Trail.h"
#include "tests/engine/render/Stage.h"

namespace tallivar {
namespace {

// The pixels that an effect covers on a flat picture.
Area Covered(const Visual& visual) {
    DrawList list;
    visual.WriteTo(list, Viewpoint::Flat({1000, 1000}));
    // Starts inside out so that the first quad replaces it entirely; with no quads it stays that
    // way.
    Area area{Vec2(1e9f), Vec2(-1e9f)};
    for (const Quad& quad : list.Quads()) area = area.Joined(BoxOf(quad));
    return area;
}

Particles& PutBurst(int count, Vec2 life) {
    Particles& particles = Stage::Put<Particles>();
    particles.pictures = {The<Assets>().Load<Sprite>("effects/drop")};
    // The whole burst comes at time 0, so the first step brings out all the particles.
    particles.bursts = {{0, count}};
    particles.life = life;
    return particles;
}

TEST(Trail, MovingWhileDisabledLeavesNoTrail) {
    Stage stage;
    Trail& trail = Stage::Put<Trail>();
    SceneObject& shot = trail.GetObject();
    const auto fly = [&](int frames) {
        for (int frame = 0; frame < frames; ++frame) {
            shot.SetPosition(shot.Position() + Vec3(0.1f, 0, 0));
            stage.app.Step();
        }
    };
    fly(40);
    // Of the 4 units flown, only the last 1.5 remain, which is 15 frames' worth.
    EXPECT_NEAR(Covered(trail).Size().x, 1.5f, 0.01f) << "as long as its life";

    shot.SetActive(false);
    shot.SetActive(true);
    shot.SetPosition({100, 0, 0});
    fly(3);
    // Neither old points nor a stretch from the old place to the new one may be left.
    EXPECT_GE(Covered(trail).min.x, 100);

    trail.emitting = false;
    // Longer than the 15 frames a point lives, so all have gone.
    fly(20);
    EXPECT_EQ(trail.PointCount(), 0);
}

TEST(Line, AClosedLineHasAllItsCorners) {
    Stage stage;
    Line& line = Stage::Put<Line>({500, 500, 0});
    line.points = {{0, 0, 0}, {100, 0, 0}, {100, 100, 0}, {0, 100, 0}};
    line.inWorld = false;
    line.closed = true;
    line.width = 9;
    // Half the width is 4.5 and the quads reach another 0.5 beyond it, so the square from 500 to
    // 600 covers 495 to 605, its corners included.
    EXPECT_TRUE(IsNear(Covered(line).min, {495, 495}, 0.01f));
    EXPECT_TRUE(IsNear(Covered(line).max, {605, 605}, 0.01f));
}

TEST(Line, ALineThatPassesTheCameraKeepsItsDirection) {
    Stage stage;
    Line& beam = Stage::Put<Line>();
    // The far end lies behind the camera, where a plain projection would flip it to the other side
    // of the screen. The beam has to run on down past the lower edge instead.
    beam.points = {{0, 0, 0}, {0, 0, -40}};
    DrawList list;
    beam.WriteTo(list, stage.camera.View());
    ASSERT_EQ(list.Quads().size(), 1u);
    EXPECT_NEAR(BoxOf(list.Quads()[0]).Centre().x, 960, 1);
    EXPECT_LT(BoxOf(list.Quads()[0]).min.y, 0);

    beam.points = {{0, 0, -30}, {0, 0, -40}};
    beam.WriteTo(list, stage.camera.View());
    // The same list is used again, so a size of 1 means that nothing was added.
    EXPECT_EQ(list.Quads().size(), 1u) << "nothing of it lies in front";
}

TEST(Particles, TheEndIsReportedOnceAfterTheLastParticle) {
    Stage stage;
    Particles& particles = PutBurst(10, {0.2f, 0.8f});
    particles.loops = true;
    std::vector<int> leftWhenTold;
    const Subscription listener = particles.onStopped.Add([&] { leftWhenTold.push_back(particles.Count()); });
    stage.app.Step();
    particles.Stop();
    // Stopping ends only the supply; the living particles go on, and the end is told when the last
    // has died.
    EXPECT_EQ(particles.Count(), 10);
    stage.app.Run(3);
    particles.Stop();
    stage.app.Step();
    EXPECT_EQ(leftWhenTold, std::vector{0});

    particles.Play();
    stage.app.Step();
    particles.Stop(Particles::Living::Vanish);
    stage.app.Step();
    EXPECT_EQ(leftWhenTold, (std::vector{0, 0})) << "once a play";
}

TEST(Particles, RateAndBurstsKeepCountOverLoopsPausesAndScale) {
    Stage stage;
    Particles& particles = PutBurst(100, {99, 99});
    particles.loops = true;
    particles.duration = 0.3f;
    particles.rate = 10;
    particles.rateFactor = 2;
    stage.app.Run(1);
    // Loops of 0.3 start at 0, 0.3, 0.6 and 0.9, giving 400 from bursts, and 10 * 2 a second adds
    // 20. With a life of 99 none dies.
    EXPECT_NEAR(particles.Count(), 420, 1);

    particles.Pause();
    stage.app.Run(1);
    particles.Play();
    Time::SetScale(0.1f);
    stage.app.Run(1);
    // The pause adds nothing. A second at scale 0.1 is 0.1 of the effect's time, giving 2 more,
    // and the next burst at 1.2 is not reached.
    EXPECT_NEAR(particles.Count(), 422, 1);
}

TEST(Particles, ABurstThatWouldNeverStartIsReported) {
    const Stage stage;
    Particles& particles = PutBurst(1, {1, 1});
    particles.bursts.push_back({0.5f, 1});
    // A burst exactly at the end of the duration is already too late. The other one, at 0, is no
    // fault even when the duration is 0.
    for (const auto& [duration, isLate] : {std::pair(0.f, true), {0.5f, true}, {0.6f, false}}) {
        particles.duration = duration;
        std::vector<std::string> faults;
        particles.Check(faults);
        EXPECT_EQ(faults.size(), isLate) << duration;
    }
}

TEST(Particles, ChildrenAreControlledOnlyIfRequested) {
    Stage stage;
    Particles &parent = PutBurst(1, {1, 1}), &child = PutBurst(2, {1, 1});
    child.GetObject().SetParent(&parent.GetObject());
    parent.Stop();
    parent.Simulate(0.5f);
    // Simulating the parent took the child along and left it paused. Clearing with Children::No
    // then spares the child's two particles.
    EXPECT_TRUE(child.IsPaused());
    parent.Clear(Particles::Children::No);
    EXPECT_EQ(parent.Count(), 0);
    EXPECT_EQ(child.Count(), 2);
}

TEST(Particles, StayInTheWorldOrMoveWithTheirObjectAndUseTheirOwnRandomNumbers) {
    Stage stage;
    // A copy of the shared generator. If the effects drew from the shared one, the two would give
    // different numbers at the end.
    Random untouched = The<Random>();
    for (const bool inWorld : {true, false}) {
        Particles& particles = PutBurst(5, {1, 2});
        particles.inWorld = inWorld;
        stage.app.Step();
        particles.GetObject().SetPosition({300, 0, 0});
        EXPECT_NEAR(Covered(particles).Centre().x, inWorld ? 0 : 300, 0.1f);
    }
    EXPECT_EQ(The<Random>().Next(), untouched.Next());
}

TEST(Particles, OnACanvasTheyMoveAtItsScale) {
    struct Host : Component, VisualHost {};
    Stage stage;
    SceneObject& canvas = Stage::Put<Host>({500, 500, 0}).GetObject();
    canvas.SetLocalScale(Vec3(0.5f));
    Particles& particles = PutBurst(1, {9, 9});
    // Keeps the local position of zero, so the particles sit at the canvas's origin and take on
    // its scale.
    particles.GetObject().SetParent(&canvas, Keep::LocalValues);
    particles.source = {.shape = ParticleSource::Shape::Box};
    particles.startSpeed = {2, 2};
    stage.app.Step();
    stage.app.Run(1);
    // Speed 2 for one second moves the particle 100 pixels up at scale 0.5, and its picture is
    // half as large too.
    EXPECT_TRUE(IsNear(Covered(particles).Centre(), {500, 600}, 0.5f));
    EXPECT_TRUE(IsNear(Covered(particles).Size(), particles.pictures[0]->Covers().Size() / 2.f, 0.1f));
}

}  // namespace
}  // namespace tallivar
