#pragma once

#include <algorithm>
#include <array>
#include <bit>
#include <vector>

#include "engine/assets/Layers.h"
#include "engine/physics/Collider.h"

namespace tallivar {

// Whether two boxes don't overlap. All comparisons are combined in a single branch, because in a crowd the result of each one is
// unpredictable.
inline bool AreApart(const Bounds& a, const Bounds& b) {
    return (a.max.x < b.min.x) | (a.min.x > b.max.x) | (a.max.y < b.min.y) | (a.min.y > b.max.y) | (a.max.z < b.min.z) |
           (a.min.z > b.max.z);
}

// The bounding boxes of all enabled colliders: one list for each layer, sorted along x. The order hardly changes from step to step.
class ColliderLists {
public:
    struct Entry {
        Bounds bounds;
        Collider* collider;
        const PlacedShape& Placed() const { return collider->placed_; }
    };

    void Add(Collider& collider);
    void Remove(Collider& collider);
    // Updates a collider's box. Call it after a change of position, shape or layer.
    void Renew(Collider& collider);
    // Measures the widest box of each list again. A search must start further back by that width, which otherwise only grows.
    void MeasureAgain();

    std::span<const Entry> Of(int layer) const { return lists_[layer].entries; }

    // Calls visit(const Entry&) for each box on these layers that overlaps the given one.
    template <class Visit>
    void Near(const Bounds& bounds, LayerMask layers, Visit&& visit) const {
        for (std::uint32_t left = layers.bits; left != 0; left &= left - 1) {
            const List& list = lists_[std::countr_zero(left)];
            const float from = bounds.min.x - list.widest;
            auto entry = std::ranges::partition_point(list.entries, [from](const Entry& each) { return each.bounds.min.x < from; });
            for (; entry != list.entries.end() && entry->bounds.min.x <= bounds.max.x; ++entry) {
                if (!AreApart(entry->bounds, bounds)) visit(*entry);
            }
        }
    }

private:
    struct List {
        std::vector<Entry> entries;
        float widest = 0;
    };

    std::array<List, layerCount> lists_;
};

}  // namespace tallivar
