/*
 * Compares colliders layer by layer in each step, and turns the difference from the step before
 * into calls of listeners. Find fills now_ with the overlapping pairs, sorted by the ids of their
 * colliders. Tell merges that list with before_, the result of the previous Find, and carries over
 * which sides already know of a contact. So Tell must run between one Find and the next, or
 * lasting contacts would begin again.
 */
#include "engine/physics/Touches.h"

#include <bit>

#include "engine/core/Log.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Body.h"

namespace tallivar {
namespace {

// Solids that lean on each other are kept slightly apart by the simulation.
constexpr float solidMargin = 0.01f;

}  // namespace

void Touches::Find(const ColliderLists& lists, const LayerMeetings& meetings) {
    // The last step's pairs must survive, as Tell compares against them. Swapping also lets both
    // lists keep their memory.
    std::swap(before_, now_);
    now_.clear();

    const LayerMask eager = GatherCandidates(lists);
    for (int first = 0; first < layerCount; ++first) {
        if (candidates_[first].empty()) continue;
        // A pair counts only if one side wants to know of solids, so a layer without such
        // colliders needs comparing just with layers that have some.
        const LayerMask met = eager.Has(first) ? meetings[first] : meetings[first] & eager;
        // Shifting right and back clears the bits of lower layers, so that two layers are compared
        // once: with first = 2, 0b10110 becomes 0b10100, which leaves layers 2 and 4.
        for (std::uint32_t left = met.bits >> first << first; left != 0; left &= left - 1) {
            const int second = std::countr_zero(left);
            if (first == second) {
                SweepWithin(candidates_[first]);
            } else {
                SweepAcross(candidates_[first], candidates_[second]);
            }
        }
    }
    std::ranges::sort(now_, {}, &Pair::Key);
}

LayerMask Touches::GatherCandidates(const ColliderLists& lists) {
    LayerMask eager;
    for (int layer = 0; layer < layerCount; ++layer) {
        candidates_[layer].clear();
        for (const ColliderLists::Entry& entry : lists.Of(layer)) {
            Collider& collider = *entry.collider;
            const bool wantsSolids = collider.isVolume_ || !collider.onTouch.Empty() || !HearersOf(collider).empty();
            const float margin = collider.isVolume_ ? 0 : solidMargin;
            // Widening only the upper corner is enough: of two boxes with a gap between them, the
            // lower one reaches towards the other.
            candidates_[layer].push_back({{entry.bounds.min, entry.bounds.max + margin}, &collider, wantsSolids});
            if (wantsSolids) eager = eager | LayerMask::Of(layer);
        }
    }
    return eager;
}

void Touches::SweepWithin(std::span<const Candidate> list) {
    for (size_t i = 0; i < list.size(); ++i) TestAgainst(list[i], list.subspan(i + 1));
}

// Whichever front has the smaller min.x is tested against the whole other list and then dropped,
// so a pair is met once. Both lists must be sorted by min.x.
void Touches::SweepAcross(std::span<const Candidate> first, std::span<const Candidate> second) {
    while (!first.empty() && !second.empty()) {
        if (second.front().bounds.min.x < first.front().bounds.min.x) std::swap(first, second);
        TestAgainst(first.front(), second);
        first = first.subspan(1);
    }
}

void Touches::TestAgainst(const Candidate& one, std::span<const Candidate> later) {
    const Bounds& box = one.bounds;
    for (const Candidate& other : later) {
        // The list is sorted by min.x, so the rest start at least as far to the right.
        if (other.bounds.min.x > box.max.x) return;
        if (AreApart(box, other.bounds) || !(one.wantsSolids || other.wantsSolids)) continue;

        Collider *a = one.collider, *b = other.collider;
        if (a->body_ && a->body_ == b->body_) continue;
        if (!Overlap(a->placed_, b->placed_, a->isVolume_ || b->isVolume_ ? 0 : solidMargin)) continue;
        // Ordering by id gives a pair the same key in each step, whichever collider the sweep came
        // to first.
        if (b->Id() < a->Id()) std::swap(a, b);
        now_.push_back({.sides = {Side{a, a->timesOn_}, Side{b, b->timesOn_}}});
    }
}

// Both lists are in order of creation, so a single pass finds which contacts end, stay and begin.
void Touches::Tell() {
    // With old pairs (1, 2), (1, 5) and new pairs (1, 5), (2, 3), the first ends, (1, 5) goes on
    // and (2, 3) begins.
    auto old = before_.begin();
    for (Pair& pair : now_) {
        while (old != before_.end() && old->Key() < pair.Key()) End(*old++);
        if (old != before_.end() && old->Key() == pair.Key()) {
            const bool unbroken = old->sides[0].timesOn == pair.sides[0].timesOn && old->sides[1].timesOn == pair.sides[1].timesOn;
            if (unbroken) {
                // Takes over what each side knows. Without this, the contact would begin again in
                // each step.
                pair = *old;
            } else {
                // A side that was switched off and on no longer matches its timesOn, so at most
                // the other side hears of this end.
                End(*old);
            }
            ++old;
        }
        GoOn(pair);
    }
    while (old != before_.end()) End(*old++);
}

void Touches::End(const Pair& pair) {
    for (int side = 0; side < 2; ++side) {
        if (pair.sides[side].knows) Tell(TouchPhase::Ends, pair.sides[side], pair.sides[1 - side]);
    }
}

void Touches::GoOn(Pair& pair) {
    // Checked again for the second side, because listeners of the first may have disabled or
    // destroyed either collider. A side that was not told of the beginning gets no end either.
    for (int side = 0; side < 2 && pair.sides[0].Stays() && pair.sides[1].Stays(); ++side) {
        const bool knew = std::exchange(pair.sides[side].knows, true);
        Tell(knew ? TouchPhase::GoesOn : TouchPhase::Begins, pair.sides[side], pair.sides[1 - side]);
    }
}

void Touches::Tell(TouchPhase phase, const Side& own, const Side& other) {
    // An end may name a collider that is disabled but still exists, while the other phases need
    // both sides enabled. Asked again between calls, since a listener can change the answer.
    const auto stillNews = [&] { return own.Stays() && (phase == TouchPhase::Ends ? bool(other.collider) : other.Stays()); };
    if (!stillNews()) return;
    const ColliderTouch touch{phase, *own.collider, *other.collider};
    touch.own.onTouch.Raise(touch);
    if (!stillNews()) return;
    for (const Collider::Hearer& hearer : HearersOf(touch.own)) {
        if (!stillNews()) return;
        if (hearer.component && hearer.component->IsActiveAndEnabled()) Guarded("A touch", [&] { hearer.listener->OnTouch(touch); });
    }
}

const std::vector<Collider::Hearer>& Touches::HearersOf(Collider& collider) {
    const SceneObject* const own = &collider.GetObject();
    // Null if the body is on the collider's own object, whose listeners would otherwise be called
    // twice.
    const SceneObject* const bodys = collider.body_ && &collider.body_->GetObject() != own ? &collider.body_->GetObject() : nullptr;
    // Components are only appended, and destroyed ones become null in the list. So the id of the last one shows whether the list is still
    // valid.
    const std::uint64_t stamp = own->Components().back()->Id() + (bodys ? bodys->Components().back()->Id() << 32 : 0);
    if (std::exchange(collider.hearersStamp_, stamp) == stamp) return collider.hearers_;

    collider.hearers_.clear();
    for (const SceneObject* object : {own, bodys}) {
        if (!object) continue;
        for (const auto& component : object->Components()) {
            // For a destroyed component the pointer is null, and so is the result of the cast,
            // which leaves it out.
            if (auto* listener = dynamic_cast<TouchListener*>(component.get())) collider.hearers_.push_back({component.get(), listener});
        }
    }
    return collider.hearers_;
}

}  // namespace tallivar
