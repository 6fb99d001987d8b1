#include "engine/physics/ColliderLists.h"

#include <cmath>

#include "engine/core/Log.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {
namespace {

// Slightly more than the width, so that rounding errors can't hide a collider from a search.
float ReachOf(const Bounds& bounds) { return bounds.max.x - bounds.min.x + 1e-3f; }

// A box with NaN would disturb the sorting of its list. It is moved to the far end, where it touches nothing.
Bounds SoundBounds(const Collider& collider, const Bounds& bounds) {
    if (std::isfinite(SquaredLength(bounds.Size()))) return bounds;
    Log::ErrorOnce("The collider of {0} has a place or size that is no number", collider.ObjectName());
    return {Vec3(INFINITY), Vec3(-INFINITY)};
}

}  // namespace

void ColliderLists::Add(Collider& collider) {
    collider.layer_ = collider.GetObject().Layer();
    std::vector<Entry>& entries = lists_[collider.layer_].entries;
    collider.placeInList_ = entries.size();
    entries.push_back({{}, &collider});
    Renew(collider);
}

void ColliderLists::Remove(Collider& collider) {
    std::vector<Entry>& entries = lists_[collider.layer_].entries;
    entries.erase(entries.begin() + collider.placeInList_);
    for (const Entry& later : std::span(entries).subspan(collider.placeInList_)) --later.collider->placeInList_;
    collider.placeInList_ = -1;
}

void ColliderLists::Renew(Collider& collider) {
    if (collider.layer_ != collider.GetObject().Layer()) {
        Remove(collider);
        return Add(collider);
    }
    collider.placed_ = collider.Placed();
    const Entry moved{SoundBounds(collider, collider.placed_.WorldBounds()), &collider};
    List& list = lists_[collider.layer_];
    list.widest = std::max(list.widest, ReachOf(moved.bounds));

    int place = collider.placeInList_;
    const auto changePlacesWith = [&](int other) {
        list.entries[place] = list.entries[other];
        list.entries[place].collider->placeInList_ = place;
        place = other;
    };
    while (place > 0 && list.entries[place - 1].bounds.min.x > moved.bounds.min.x) changePlacesWith(place - 1);
    while (place + 1 < std::ssize(list.entries) && list.entries[place + 1].bounds.min.x < moved.bounds.min.x) changePlacesWith(place + 1);
    list.entries[place] = moved;
    collider.placeInList_ = place;
}

void ColliderLists::MeasureAgain() {
    for (List& list : lists_) {
        list.widest = 0;
        for (const Entry& entry : list.entries) list.widest = std::max(list.widest, ReachOf(entry.bounds));
    }
}

}  // namespace tallivar
