#pragma once

#include <algorithm>
#include <span>

#include "engine/core/scene/Component.h"

namespace tallivar {

// Sorts components by the order that their classes declare. Those with equal orders keep their places. It is an insertion sort, because the
// lists are nearly sorted and std::stable_sort would allocate.
inline void SortByOrder(std::span<Component*> components) {
    const auto before = [](const Component* a, const Component* b) { return a->Kind().order < b->Kind().order; };
    for (auto next = components.begin(); next != components.end(); ++next) {
        if (next == components.begin() || !before(*next, next[-1])) continue;
        std::rotate(std::upper_bound(components.begin(), next, *next, before), next, next + 1);
    }
}

}  // namespace tallivar
