#pragma once

#include <vector>

#include "engine/physics/ColliderLists.h"
#include "engine/physics/Simulation.h"

namespace tallivar {

// Finds the pairs of colliders that touch, once in each physics step, and notifies listeners by the rules of Touch.h.
class Touches {
public:
    void Find(const ColliderLists& lists, const LayerMeetings& meetings);
    void Tell();

private:
    struct Side {
        // Whether the collider is still there and enabled. False if it was disabled at any time since the pair was found.
        bool Stays() const { return collider && collider->IsActiveAndEnabled() && collider->timesOn_ == timesOn; }

        Ref<Collider> collider;
        unsigned timesOn;
        bool knows = false;  // whether the collider was notified that this contact has begun
    };
    struct Pair {
        std::pair<ObjectId, ObjectId> Key() const { return {sides[0].collider.Id(), sides[1].collider.Id()}; }

        std::array<Side, 2> sides;  // the two colliders that touch, the older one first
    };
    // A collider that is compared with others, with the values that the comparison needs.
    struct Candidate {
        Bounds bounds;
        Collider* collider;
        bool wantsSolids;
    };

    // Collects the colliders to compare. Returns the layers on which a listener wants to know of contacts between solid colliders.
    LayerMask GatherCandidates(const ColliderLists& lists);
    void SweepWithin(std::span<const Candidate> list);
    void SweepAcross(std::span<const Candidate> first, std::span<const Candidate> second);
    void TestAgainst(const Candidate& one, std::span<const Candidate> later);
    void End(const Pair& pair);
    void GoOn(Pair& pair);
    static void Tell(TouchPhase phase, const Side& own, const Side& other);
    static const std::vector<Collider::Hearer>& HearersOf(Collider& collider);

    std::array<std::vector<Candidate>, layerCount> candidates_;
    std::vector<Pair> before_, now_;
};

}  // namespace tallivar
