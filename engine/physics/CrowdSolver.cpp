#include "engine/physics/CrowdSolver.h"

namespace tallivar {
namespace {

btRigidBody& First(const btPersistentManifold& contact) {
    return *static_cast<btRigidBody*>(const_cast<btCollisionObject*>(contact.getBody0()));
}
btRigidBody& Second(const btPersistentManifold& contact) {
    return *static_cast<btRigidBody*>(const_cast<btCollisionObject*>(contact.getBody1()));
}

// Bodies that are put into each other, for example when a giant lands in a crowd, come apart the faster the deeper they overlap. With this
// limit in metres they are pushed aside within half a second, instead of leaping out in one step.
constexpr float deepestOverlap = 0.4f;

bool AreInEachOther(const btPersistentManifold& contact) {
    constexpr float depth = 0.1f;
    return contact.getNumContacts() > 0 && contact.getContactPoint(0).getDistance() < -depth;
}

bool IsOnFoot(const btRigidBody& body) { return body.getUserIndex() == 1; }

bool AreBothFree(const btRigidBody& first, const btRigidBody& second) {
    return !first.isStaticOrKinematicObject() && !second.isStaticOrKinematicObject();
}

}  // namespace

void CrowdSolver::convertContacts(btPersistentManifold** contacts, int count, const btContactSolverInfo& info) {
    FindMixedPiles(std::span(contacts, count));
    const int fixedBody = getOrInitSolverBody(btTypedConstraint::getFixedBody(), info.m_timeStep);
    for (btPersistentManifold* contact : std::span(contacts, count)) {
        Soften(*contact);
        btRigidBody* const firm = WhoStandsFirm(*contact);
        if (!firm) {
            convertContact(contact, info);
            continue;
        }
        // For this contact alone, the body counts as a part of the room.
        const int itself = firm->getCompanionId();
        firm->setCompanionId(fixedBody);
        convertContact(contact, info);
        firm->setCompanionId(itself);
    }
}

void CrowdSolver::FindMixedPiles(std::span<btPersistentManifold* const> contacts) {
    mixedPiles_.resize(0);
    for (const btPersistentManifold* contact : contacts) {
        const btRigidBody &first = First(*contact), &second = Second(*contact);
        if ((IsOnFoot(first) && IsOnFoot(second)) || !AreBothFree(first, second) || contact->getNumContacts() == 0) continue;
        const int pile = first.getIslandTag();
        if (mixedPiles_.findLinearSearch2(pile) < 0) mixedPiles_.push_back(pile);
    }
}

// Changes what would throw the two bodies apart.
void CrowdSolver::Soften(btPersistentManifold& contact) const {
    const btRigidBody &first = First(contact), &second = Second(contact);
    const bool hasNewMass = first.getUserIndex2() == step_ || second.getUserIndex2() == step_, areBothFree = AreBothFree(first, second);
    for (int i = 0; i < contact.getNumContacts(); ++i) {
        btManifoldPoint& point = contact.getContactPoint(i);
        if (hasNewMass) point.m_appliedImpulse = point.m_appliedImpulseLateral1 = point.m_appliedImpulseLateral2 = 0;
        if (areBothFree) point.setDistance(std::max(point.getDistance(), -deepestOverlap));
    }
}

// Returns the body that doesn't give way to the other one, or null if both push each other.
btRigidBody* CrowdSolver::WhoStandsFirm(const btPersistentManifold& contact) const {
    btRigidBody &first = First(contact), &second = Second(contact);
    if (!IsOnFoot(first) || !IsOnFoot(second) || AreInEachOther(contact)) return nullptr;
    const bool firstStands = first.getLinearVelocity().isZero(), secondStands = second.getLinearVelocity().isZero();
    if (firstStands == secondStands || mixedPiles_.findLinearSearch2(first.getIslandTag()) >= 0) return nullptr;
    return firstStands ? &first : &second;
}

}  // namespace tallivar
