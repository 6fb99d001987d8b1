/*
 * Measures the engine's physics against the bare library with a crowd of the same size, shape and
 * pull. Fight builds a floor, 300 bodies and 500 volumes, and its step steers them all before the
 * engine advances. After a warm-up the bench compares the two steps, and then compares sphere
 * casts from the settled bodies with the plain step.
 */
#include "bench/PlainCrowd.h"
#include "engine/core/Engine.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "tools/bench/Bench.h"

namespace tallivar {
namespace {

// The layer must exist, since its value is taken unchecked. The name "Volume" also sets the
// collider's second argument.
SceneObject& Put(std::string_view layer, Vec3 position, const Shape& shape, SceneObject* parent = nullptr) {
    SceneObject& object = SceneObject::Make("Thing", parent);
    object.SetLayer(LayerNamed(layer).value());
    object.SetLocalPosition(position);
    object.Add<Collider>(shape, layer == "Volume");
    return object;
}

// Enemies that press to one spot, and shots that fly across the room.
struct Fight {
    Fight() {
        constexpr int shotCount = 500;
        constexpr float height = PlainCrowd::height;
        Put("Ground", {0, -0.5f, 0}, {.size = {40, 1, 40}});
        for (int i = 0; i < PlainCrowd::size; ++i) {
            // The centre is half the height up, so the object's own position is at the capsule's
            // feet.
            const Shape capsule{.kind = ShapeKind::Capsule, .centre = {0, height / 2, 0}, .radius = PlainCrowd::radius, .height = height};
            Body& body = *bodies.emplace_back(&Put("Enemy", PlainCrowd::StartOf(i), capsule).Add<Body>());
            body.SetLocks(AxisLocks::Rotation);
            body.SetFriction(0);
        }
        for (int i = 0; i < shotCount; ++i) {
            // Multiplying by 37 modulo 160 scatters the shots in depth: shot 1 lies at z -4.3,
            // shot 5 at -5.5, and any 160 in a row have different depths.
            shots.push_back(&Put("Volume", {i * 0.04f - 10, 1, i * 37 % 160 * 0.1f - 8}, {.kind = ShapeKind::Sphere, .radius = 0.2f}));
        }
    }
    void Step() {
        // The body's own vertical speed is handed back, or setting the velocity would cancel its
        // fall.
        for (Body* body : bodies) body->SetVelocity(PlainCrowd::Pressing(body->GetObject().Position(), body->Velocity().y));
        for (int i = 0; SceneObject * shot : shots) {
            const Vec3 at = shot->Position();
            // Odd and even shots fly in opposite directions and come in again at the other side:
            // 9.9 plus 0.2 wraps to -9.9.
            shot->SetPosition({Repeat(at.x + 10 + (++i % 2 ? 0.2f : -0.15f), 20) - 10, 1, at.z});
        }
        engine.Step();
    }

    Engine engine;
    std::vector<Body*> bodies;
    std::vector<SceneObject*> shots;
};

}  // namespace

BENCH(Physics) {
    PlainCrowd plain;
    Fight fight;
    for (int i = 0; i < 300; ++i) {
        plain.Step();
        fight.Step();
    }
    const auto plainStep = [&] { plain.Step(); };
    bench.Compare(
        "a step with 300 pressing bodies and 500 flying volumes", [&] { fight.Step(); }, "the plain library", plainStep, 1.5);
    bench.TimePlaces(fight.engine, [&] { fight.Step(); });

    const LayerMask ground = LayerMask::Named({"Ground"});
    const auto castAll = [&] {
        for (const Body* body : fight.bodies) {
            // The sphere starts with its lowest point 0.15 above the feet. The mask leaves only
            // the ground to hit, not the crowd's own capsules.
            KeepResult(Physics::Cast(PlacedShape::Sphere(body->GetObject().Position() + Vec3(0, 0.4f, 0), 0.25f), {0, -1, 0}, 2, ground));
        }
    };
    bench.Compare("300 spheres cast to the ground", castAll, "that plain step", plainStep, 0.05);
}

}  // namespace tallivar
