// The physics library's world, trimmed to what walks about in ours. Only the simulation includes this.
#pragma once

#include <btBulletDynamicsCommon.h>

namespace tallivar {

// Has a fast test for a capsule against a box, the most frequent one: characters that walk along a wall.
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

// Has no passes for what we don't use: swept contacts, damping and motion states. What doesn't spin is only shifted.
class LeanWorld final : public btDiscreteDynamicsWorld {
public:
    LeanWorld(btDispatcher& dispatcher, btBroadphaseInterface& broadphase, btConstraintSolver& solver, LeanConfiguration& configuration);

    // Only what is awake can change anything. Kinematic bodies always are.
    bool IsAnythingAwake() const;

private:
    void integrateTransforms(btScalar seconds) override;
    void predictUnconstraintMotion(btScalar) override {}
    void createPredictiveContacts(btScalar) override {}
    void synchronizeMotionStates() override {}
};

}  // namespace tallivar
