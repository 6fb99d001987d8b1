#include "engine/physics/LeanWorld.h"

#include <BulletCollision/CollisionDispatch/btCollisionObjectWrapper.h>
#include <BulletCollision/CollisionDispatch/btConvexConvexAlgorithm.h>

#include "engine/physics/BulletVectors.h"
#include "engine/physics/Shape.h"

namespace tallivar {
namespace {

// A capsule or a box as the physics library sees it. The library gives boxes a small margin too.
PlacedShape ShapeOf(const btCollisionObjectWrapper& side) {
    const btCollisionShape& shape = *side.getCollisionShape();
    const bool isBox = shape.getShapeType() == BOX_SHAPE_PROXYTYPE;
    const Vec3 half = isBox ? FromBullet(static_cast<const btBoxShape&>(shape).getHalfExtentsWithoutMargin())
                            : Vec3(0, static_cast<const btCapsuleShape&>(shape).getHalfHeight(), 0);
    const btTransform& place = side.getWorldTransform();
    return {FromBullet(place.getOrigin()), FromBullet(place.getBasis()), half, shape.getMargin(), isBox};
}

// For most shapes the library finds the nearest points by iteration, but for these two they can be calculated. The library's way is still
// used in a pair's first step, in which it creates the list of contacts, and for a capsule whose core is inside the box.
class CapsuleAndBox final : public btConvexConvexAlgorithm {
public:
    using btConvexConvexAlgorithm::btConvexConvexAlgorithm;

    void processCollision(const btCollisionObjectWrapper* first, const btCollisionObjectWrapper* second, const btDispatcherInfo& info,
                          btManifoldResult* result) override {
        constexpr float tooNearForANormal = 1e-3f;
        const PlacedShape a = ShapeOf(*first), b = ShapeOf(*second);
        const NearestPoints nearest = BetweenCores(a, b);
        const float apart = glm::distance(nearest.onFirst, nearest.onSecond);
        if (!getManifold() || !(apart > tooNearForANormal)) return btConvexConvexAlgorithm::processCollision(first, second, info, result);

        const Vec3 normal = (nearest.onFirst - nearest.onSecond) / apart;
        result->setPersistentManifold(const_cast<btPersistentManifold*>(getManifold()));
        result->addContactPoint(ToBullet(normal), ToBullet(nearest.onSecond + normal * b.radius), apart - a.radius - b.radius);
        result->refreshContactPoints();
    }
};
static_assert(sizeof(CapsuleAndBox) == sizeof(btConvexConvexAlgorithm), "The library's pool has no room for more.");

btTransform PlaceAfter(btRigidBody& body, btScalar seconds) {
    btTransform place = body.getWorldTransform();
    if (body.getAngularVelocity().isZero()) {
        place.getOrigin() += body.getLinearVelocity() * seconds;
    } else {
        body.predictIntegratedTransform(seconds, place);
    }
    return place;
}

}  // namespace

btCollisionAlgorithmCreateFunc* LeanConfiguration::getCollisionAlgorithmCreateFunc(int firstShape, int secondShape) {
    const bool areCapsuleAndBox = (firstShape == CAPSULE_SHAPE_PROXYTYPE && secondShape == BOX_SHAPE_PROXYTYPE) ||
                                  (firstShape == BOX_SHAPE_PROXYTYPE && secondShape == CAPSULE_SHAPE_PROXYTYPE);
    return areCapsuleAndBox ? &capsuleAndBox_ : btDefaultCollisionConfiguration::getCollisionAlgorithmCreateFunc(firstShape, secondShape);
}

btCollisionAlgorithm* LeanConfiguration::CapsuleAndBoxMaker::CreateCollisionAlgorithm(btCollisionAlgorithmConstructionInfo& info,
                                                                                      const btCollisionObjectWrapper* first,
                                                                                      const btCollisionObjectWrapper* second) {
    void* const memory = info.m_dispatcher1->allocateCollisionAlgorithm(sizeof(CapsuleAndBox));
    return new (memory) CapsuleAndBox(info.m_manifold, info, first, second, depthSolver, 0, 0);
}

LeanWorld::LeanWorld(btDispatcher& dispatcher, btBroadphaseInterface& broadphase, btConstraintSolver& solver,
                     LeanConfiguration& configuration)
    : btDiscreteDynamicsWorld(&dispatcher, &broadphase, &solver, &configuration) {
    getDispatchInfo().m_useContinuous = false;
    setForceUpdateAllAabbs(false);
}

bool LeanWorld::IsAnythingAwake() const {
    for (int i = 0; i < m_nonStaticRigidBodies.size(); ++i) {
        if (m_nonStaticRigidBodies[i]->isActive()) return true;
    }
    return false;
}

void LeanWorld::integrateTransforms(btScalar seconds) {
    for (int i = 0; i < m_nonStaticRigidBodies.size(); ++i) {
        btRigidBody& body = *m_nonStaticRigidBodies[i];
        if (body.isActive() && !body.isStaticOrKinematicObject()) body.proceedToTransform(PlaceAfter(body, seconds));
    }
}

}  // namespace tallivar
