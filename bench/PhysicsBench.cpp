#include <btBulletDynamicsCommon.h>

#include "engine/core/Engine.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "tools/bench/Bench.h"

namespace tallivar {
namespace {

constexpr int crowdSize = 300, shotCount = 500;
constexpr float radius = 0.35f, height = 1.6f;

Vec3 StartOf(int index) { return {index % 20 - 9.5f, 0, index / 20 - 7.f}; }
Vec3 Pressing(Vec3 position, float fall) { return Normalised(Vec3(-position.x, 0, -position.z)) * 2.f + Vec3(0, fall, 0); }

// The same crowd on the same floor, with nothing but the library.
class PlainCrowd {
public:
    PlainCrowd() {
        world_.setGravity({0, -9.81f, 0});
        Add(0, floor_, {0, -0.5f, 0});
        for (int i = 0; i < crowdSize; ++i) Add(1, capsule_, StartOf(i) + Vec3(0, height / 2, 0));
    }
    ~PlainCrowd() {
        for (const auto& body : bodies_) world_.removeRigidBody(body.get());
    }

    void Step() {
        for (const auto& body : std::span(bodies_).subspan(1)) {
            const btVector3& at = body->getCenterOfMassPosition();
            const Vec3 velocity = Pressing({at.x(), 0, at.z()}, body->getLinearVelocity().y());
            body->setLinearVelocity({velocity.x, velocity.y, velocity.z});
            body->activate();
        }
        world_.stepSimulation(Time::step, 0);
    }

private:
    void Add(float mass, btCollisionShape& shape, Vec3 at) {
        btRigidBody::btRigidBodyConstructionInfo plan(mass, nullptr, &shape);
        plan.m_startWorldTransform.setOrigin({at.x, at.y, at.z});
        plan.m_friction = 0;
        world_.addRigidBody(bodies_.emplace_back(std::make_unique<btRigidBody>(plan)).get());
    }

    btDefaultCollisionConfiguration configuration_;
    btCollisionDispatcher dispatcher_{&configuration_};
    btDbvtBroadphase broadphase_;
    btSequentialImpulseConstraintSolver solver_;
    btDiscreteDynamicsWorld world_{&dispatcher_, &broadphase_, &solver_, &configuration_};
    btBoxShape floor_{btVector3(20, 0.5f, 20)};
    btCapsuleShape capsule_{radius, height - 2 * radius};
    std::vector<std::unique_ptr<btRigidBody>> bodies_;
};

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
        Put("Ground", {0, -0.5f, 0}, {.size = {40, 1, 40}});
        for (int i = 0; i < crowdSize; ++i) {
            const Shape capsule{.kind = ShapeKind::Capsule, .centre = {0, height / 2, 0}, .radius = radius, .height = height};
            Body& body = *bodies.emplace_back(&Put("Enemy", StartOf(i), capsule).Add<Body>());
            body.SetLocks(AxisLocks::Rotation);
            body.SetFriction(0);
        }
        for (int i = 0; i < shotCount; ++i) {
            shots.push_back(&Put("Volume", {i * 0.04f - 10, 1, i * 37 % 160 * 0.1f - 8}, {.kind = ShapeKind::Sphere, .radius = 0.2f}));
        }
    }
    void Step() {
        for (Body* body : bodies) body->SetVelocity(Pressing(body->GetObject().Position(), body->Velocity().y));
        for (int i = 0; SceneObject * shot : shots) {
            const Vec3 at = shot->Position();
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
            KeepResult(Physics::Cast(PlacedShape::Sphere(body->GetObject().Position() + Vec3(0, 0.4f, 0), 0.25f), {0, -1, 0}, 2, ground));
        }
    };
    bench.Compare("300 spheres cast to the ground", castAll, "that plain step", plainStep, 0.05);
}

}  // namespace tallivar
