#pragma once

#include <vector>

#include "engine/core/The.h"
#include "engine/core/scene/MovedList.h"
#include "engine/physics/ColliderLists.h"
#include "engine/physics/Simulation.h"
#include "engine/physics/Touches.h"

namespace tallivar {

// All enabled bodies and colliders, and their work in each physics step. Used only in this folder; other code uses Body, Collider and
// Physics.
class PhysicsWorld {
public:
    PhysicsWorld();

    void Add(Collider& collider);
    void Remove(Collider& collider);
    void Renew(Collider& collider) { lists_.Renew(collider); }
    // Adds a solid collider without a body to the simulation before the next step.
    void AskToFix(Collider& collider) { toFix_.push_back(collider); }
    void Add(Body& body) { bodies_.push_back(&body); }
    void Remove(Body& body) { std::erase(bodies_, &body); }

    // The bounding boxes of all enabled colliders. They are updated first if anything has moved since the last call.
    const ColliderLists& Lists() {
        if (!moved_.Empty()) CatchUp();
        return lists_;
    }
    Simulation& GetSimulation() { return simulation_; }
    Vec3 Gravity() const { return gravity_; }
    LayerMask WhomMeets(int layer) const { return meetings_.at(layer); }

    void Simulate();
    void TellTouches();

private:
    void CatchUp();
    void Fix(Collider& collider);

    Vec3 gravity_;
    LayerMeetings meetings_;
    Simulation simulation_;
    ColliderLists lists_;
    Touches touches_;
    MovedList moved_;
    std::vector<Body*> bodies_;
    std::vector<Ref<Collider>> toFix_;
};

// Visits the enabled colliders of an object.
template <class Visit>
void ForEachCollider(const SceneObject& object, Visit visit) {
    for (const auto& component : object.Components()) {
        // Compares the address of the class for speed, because this runs for everything that moves, in every step.
        if (&component->Kind().type == &typeid(Collider) && component->IsActiveAndEnabled()) visit(static_cast<Collider&>(*component));
    }
}

}  // namespace tallivar
