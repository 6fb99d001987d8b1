/*
 * A crowd of capsules on a floor, simulated by Bullet alone, to weigh the engine's own steps
 * against. The constructor fills the world, and each step steers every capsule towards the origin
 * before it simulates. The start places, sizes and pull are public, so that other scenes can set
 * up the same crowd.
 */
#pragma once

#include <btBulletDynamicsCommon.h>

#include <memory>
#include <span>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/time/Time.h"

namespace tallivar {

// The yardstick of the fight: a crowd that presses to one spot, with nothing but the physics library.
class PlainCrowd {
public:
    static constexpr int size = 300;
    static constexpr float radius = 0.35f, height = 1.6f;

    // Rows of 20: index 21 stands at x -8.5, z -6.
    static Vec3 StartOf(int index) { return {index % 20 - 9.5f, 0, index / 20 - 7.f}; }
    static Vec3 Pressing(Vec3 position, float fall) { return Normalised(Vec3(-position.x, 0, -position.z)) * 2.f + Vec3(0, fall, 0); }

    PlainCrowd() {
        world_.setGravity({0, -9.81f, 0});
        Add(0, floor_, {0, -0.5f, 0});
        for (int i = 0; i < size; ++i) Add(1, capsule_, StartOf(i) + Vec3(0, height / 2, 0));
    }
    ~PlainCrowd() {
        // The world doesn't own its bodies, and they are destroyed before it, so they must be
        // taken out first.
        for (const auto& body : bodies_) world_.removeRigidBody(body.get());
    }

    void Step() {
        // The first body is the floor, which must not be steered.
        for (const auto& body : std::span(bodies_).subspan(1)) {
            const btVector3& at = body->getCenterOfMassPosition();
            const Vec3 velocity = Pressing({at.x(), 0, at.z()}, body->getLinearVelocity().y());
            body->setLinearVelocity({velocity.x, velocity.y, velocity.z});
            // Bullet lets slow bodies fall asleep, which would make the yardstick too cheap.
            body->activate();
        }
        // With no substeps allowed, Bullet takes exactly one step of the given length.
        world_.stepSimulation(Time::step, 0);
    }

private:
    void Add(float mass, btCollisionShape& shape, Vec3 at) {
        // A mass of 0 makes the body static. No inertia is given, so the capsules never turn over.
        btRigidBody::btRigidBodyConstructionInfo plan(mass, nullptr, &shape);
        plan.m_startWorldTransform.setOrigin({at.x, at.y, at.z});
        plan.m_friction = 0;
        world_.addRigidBody(bodies_.emplace_back(std::make_unique<btRigidBody>(plan)).get());
    }

    btDefaultCollisionConfiguration configuration_;
    btCollisionDispatcher dispatcher_{&configuration_};
    btDbvtBroadphase broadphase_;
    btSequentialImpulseConstraintSolver solver_;
    // The world keeps pointers to the four members above and must be declared after them.
    btDiscreteDynamicsWorld world_{&dispatcher_, &broadphase_, &solver_, &configuration_};
    btBoxShape floor_{btVector3(20, 0.5f, 20)};
    // Bullet's capsule height leaves out the round ends: 1.6 less twice 0.35 is 0.9.
    btCapsuleShape capsule_{radius, height - 2 * radius};
    std::vector<std::unique_ptr<btRigidBody>> bodies_;
};

}  // namespace tallivar
