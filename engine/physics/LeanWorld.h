// The world of the physics library, reduced to what our game needs. Only the simulation includes this.
#pragma once

#include <btBulletDynamicsCommon.h>

namespace tallivar {

// Uses a faster test for a capsule against a box, which is the most frequent case: characters that walk along a wall.
class LeanConfiguration final : public btDefaultCollisionConfiguration {
public:
    btCollisionAlgorithmCreateFunc* getCollisionAlgorithmCreateFunc(int firstShape, int secondShape) override;

private:
    struct CapsuleAndBoxMaker : btCollisionAlgorithmCreateFunc {
        explicit CapsuleAndBoxMaker(btConvexPenetrationDepthSolver* solver) : depthSolver(solver) {}
        btCollisionAlgorithm* CreateCollisionAlgorithm(btCollisionAlgorithmConstructionInfo& info, const btCollisionObjectWrapper* first,
                                                       const btCollisionObjectWrapper* second) override;

        btConvexPenetrationDepthSolver* depthSolver;
    };

    CapsuleAndBoxMaker capsuleAndBox_{m_pdSolver};
};

// A physics world without the work that we don't need: continuous collisions, damping and motion states. Bodies that don't rotate are only
// moved.
class LeanWorld final : public btDiscreteDynamicsWorld {
public:
    LeanWorld(btDispatcher& dispatcher, btBroadphaseInterface& broadphase, btConstraintSolver& solver, LeanConfiguration& configuration);

    // Whether any body is awake. If none is, a step can't change anything. Kinematic bodies are always awake.
    bool IsAnythingAwake() const;

private:
    void integrateTransforms(btScalar seconds) override;
    void predictUnconstraintMotion(btScalar) override {}
    void createPredictiveContacts(btScalar) override {}
    void synchronizeMotionStates() override {}
};

}  // namespace tallivar
