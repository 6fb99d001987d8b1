/*
 * Checks what casts, overlaps, sweeps, sensors and painted move maps answer. Most tests put a few
 * colliders into a Quay and query them at once, without a step, so a change must count
 * immediately. The sweep test needs no world: it compares two shape functions with each other over
 * random shapes. Sensors differ from plain queries in that they hold their last result until
 * pulsed again.
 */
#include "engine/core/Random.h"
#include "engine/physics/MoveMap.h"
#include "engine/physics/Sensors.h"
#include "tests/engine/physics/Quay.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

struct Queries : Quay, testing::Test {};

TEST_F(Queries, IncludeChangesMadeJustBefore) {
    // The direction has length 2 but the distance comes back in world units: the near face of a
    // box of size 1 at x = 3 is 2.5 away. A miss becomes -1, which no hit can give.
    const auto distance = [] { return Physics::Cast(Ray{{}, {2, 0, 0}}, 10).value_or(RayHit{.distance = -1}).distance; };
    Collider& wall = Thing("wall", "Scenery", {3, 0, 0}, {});
    EXPECT_FLOAT_EQ(distance(), 2.5f);
    wall.GetObject().SetPosition({5, 0, 0});
    EXPECT_FLOAT_EQ(distance(), 4.5f);
    wall.GetObject().SetPosition({});
    EXPECT_EQ(distance(), -1) << "it starts inside";
    wall.GetObject().SetPosition({5, 0, 0});
    wall.SetEnabled(false);
    EXPECT_EQ(distance(), -1);
}

TEST_F(Queries, ReturnResultsInOrderOfCreationWithinTheBuffer) {
    Collider *first = &Volume("a", {2, 0, 0}), *second = &Thing("b", "Enemy", {-2, 0, 0}, {}), *third = &Volume("c", {});
    const PlacedShape around = PlacedShape::Sphere({}, 2);
    Collider* buffer[4] = {};
    EXPECT_EQ(Physics::Overlap(around, buffer), 3);
    EXPECT_THAT(buffer, testing::ElementsAre(first, second, third, nullptr));
    // Three colliders lie within reach, but the count stops at the room in the buffer, so it never
    // exceeds what was written.
    EXPECT_EQ(Physics::Overlap(around, std::span(buffer, 2)), 2);
    EXPECT_EQ(Physics::Overlap(around, buffer, ColliderFilter().SolidsOnly()), 1);
    EXPECT_FALSE(Physics::AnyOverlap(around, LayerMask::Named({"Hero"})));
}

TEST_F(Queries, ABoxWithNaNHidesNoOtherCollider) {
    const LogTrace log;
    Collider& left = Volume("left", {-5, 0, 0});
    Volume("lost", {NAN, 0, 0});
    Volume("right", {5, 0, 0});
    Body& body = Character("thrown", "Hero", {});
    // Both the position of one collider and the velocity of another body are NaN now. The two
    // errors expected below are all that may be logged.
    body.SetVelocity(Vec3(NAN));
    left.GetObject().SetPosition({9, 0, 0});
    engine.Step();
    // These are the places of the thrown body, of "right" and of "left" after its move, so the
    // body must also have kept a usable position through the step.
    for (const Vec3& place : {Vec3(0), Vec3(5, 0, 0), Vec3(9, 0, 0)}) EXPECT_TRUE(Physics::AnyOverlap(PlacedShape::Sphere(place, 1)));
    EXPECT_EQ(log.errors.size(), 2u);

    PlacedShape astray = PlacedShape::Capsule({}, {0, 2, 0}, 1);
    astray.centre.x = NAN;
    EXPECT_FALSE(Overlap(astray, PlacedShape::Box({}, Vec3(1))));
}

// Whatever the two shapes: just before the hit they are apart, just behind it they overlap, and without a hit they never do.
TEST(Shapes, SweepsAgreeWithOverlaps) {
    Random random(7);
    const auto vector = [&](float low, float high) {
        return Vec3{random.Range(low, high), random.Range(low, high), random.Range(low, high)};
    };
    const auto shape = [&](int kind, Vec3 position) {
        // The height may be less than twice the radius, even 0, so very short capsules are tried
        // as well.
        const Shape made{
            static_cast<ShapeKind>(kind), {}, vector(0.2f, 3), random.Range(0.2f, 1.f), random.Range(0.f, 4.f), CapsuleAxis::Z};
        return made.Placed(position, FromAngles(vector(0, 360)), Vec3(1));
    };
    int hits = 0;
    // The two remainders run through all nine pairs of kinds, 200 trials each: trial 5 moves kind
    // 2 against kind 1.
    for (int trial = 0; trial < 1800; ++trial) {
        // The moving shape starts with x between -10 and -6 and travels 16, so it ends beyond the
        // standing one at the origin.
        const PlacedShape moving = shape(trial % 3, vector(-2, 2) - Vec3(8, 0, 0)), standing = shape(trial / 3 % 3, {});
        const auto overlapsAt = [&](float distance, float margin) {
            PlacedShape there = moving;
            there.centre.x += distance;
            return Overlap(there, standing, margin);
        };
        const std::optional<ShapeHit> hit = Sweep(moving, {1, 0, 0}, 16, standing);
        // Samples the way in steps of 0.1 and stops 0.01 short of the hit, which leaves room for
        // rounding; without a hit it samples the whole 16.
        for (float distance = 0; distance < (hit ? hit->distance - 0.01f : 16); distance += 0.1f)
            ASSERT_FALSE(overlapsAt(distance, 0)) << trial;
        if (!hit) continue;
        ++hits;
        ASSERT_TRUE(overlapsAt(hit->distance, 1e-3f) && Overlap(PlacedShape::Sphere(hit->point, 1e-3f), standing)) << trial;
        // The normal must point against the movement along +x, or at most stand across it when the
        // shapes graze.
        ASSERT_LT(hit->normal.x, 0.01f) << trial;
    }
    // Without this the test could pass with sweeps that hardly ever hit.
    EXPECT_GT(hits, 600);
}

TEST_F(Queries, SensorsKeepTheirResultUntilTheNextPulse) {
    Floor();
    SceneObject& self = Character("self", "Enemy", {}).GetObject();
    SceneObject &hidden = Character("hidden", "Hero", {4, 0, 0}).GetObject(), &plain = Character("plain", "Hero", {-5, 0, 0}).GetObject();
    Thing("hat", "Hero", {0, 2, 0}, {}, &plain);
    const Collider& wall = Thing("wall", "Scenery", {2, 1, 0}, {.size = {0.2f, 2, 2}});
    SceneObject& eye = SceneObject::Make("eye", &self);
    eye.SetLocalPosition({0, 1, 0});
    eye.SetLocalAngles({90, 0, 0});

    RaySensor& ray = eye.Add<RaySensor>();
    ray.radius = 0.4f;
    ray.length = 2;
    ray.Pulse();
    // Turned by 90 degrees, the eye looks straight down from y = 1. The sphere of radius 0.4 meets
    // the floor after 0.6, which is 0.3 of the length 2.
    EXPECT_NEAR(ray.PartOfLength(), 0.3f, 1e-4f);
    EXPECT_TRUE(Equal(ray.Hit()->normal, Vec3(0, 1, 0)) && Equal(ray.Hit()->point, Vec3(0)));

    RangeSensor& range = eye.Add<RangeSensor>();
    range.shape.radius = 6;
    range.finds = SensorFinds::Bodies;
    range.ignored = {self};
    SightSensor& sight = eye.Add<SightSensor>();
    sight.range = range;
    // The targets are on a blocking layer themselves, yet "plain" is seen: a target does not hide
    // itself.
    sight.blockedBy = LayerMask::Named({"Scenery", "Hero"});
    sight.PulseAll();
    // Moved after the pulse, so the checks below must still find it where it was.
    plain.SetPosition({-50, 0, 0});
    ASSERT_EQ(sight.Sights().size(), 2u);
    // "hidden" is nearer, 4 against 5, but stands behind the wall. It stays in the list of sights,
    // marked as not visible.
    EXPECT_TRUE(range.Nearest()->object == &hidden && sight.Nearest()->object == &plain && !sight.Sights()[0].visible);
    // The hat has no body of its own and counts towards its parent's: its middle at 2 plus half
    // its size gives 2.5.
    EXPECT_FLOAT_EQ(sight.Nearest()->bounds.max.y, 2.5f);
    sight.PulseAll();
    EXPECT_EQ(sight.Nearest(), nullptr);

    sight.ignored = {wall.GetObject()};
    // The range still holds "hidden" from the last full pulse, so pulsing the sight alone is
    // enough to look again past the ignored wall.
    sight.Pulse();
    EXPECT_EQ(sight.Signals().size(), 1u);
    sight.layers = LayerMask::Named({"Enemy"});
    sight.Pulse();
    EXPECT_TRUE(sight.Sights().empty());
}

TEST_F(Queries, AMoveMapReadsFromFarToNear) {
    MoveMap& map = SceneObject::Make("room").Add<MoveMap>();
    map.GetObject().SetPosition({100, 0, 0});
    map.first = {-2, -1};
    map.rows = {"#...", ".###"};
    // The first row is the far one, z from 0 to 1, and the first column covers x from 98 to 99. So
    // (98.5, 0.5) falls on the "#" of "#..." and (98.5, -0.5) on the "." of ".###". Height plays
    // no part, and points outside the rows are not painted.
    const std::pair<Vec3, bool> cases[] = {{{98.5f, 0, 0.5f}, true},    {{98.5f, 0, -0.5f}, false}, {{101.9f, 3, -0.1f}, true},
                                           {{102.1f, 0, -0.5f}, false}, {{97.9f, 0, 0.5f}, false},  {{98.5f, 0, 1.1f}, false}};
    for (const auto& [point, painted] : cases) EXPECT_EQ(map.IsPaintedAt(point), painted) << point.x << ", " << point.z;
    EXPECT_EQ(map.MiddleOf({-1, 0}), Vec3(99.5f, 0, 0.5f));
    EXPECT_EQ(map.WorldBounds().Size(), Vec3(4, 0, 2));
}

}  // namespace
}  // namespace tallivar
