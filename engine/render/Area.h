#pragma once

#include "engine/core/Math.h"
#include "engine/core/Object.h"

namespace tallivar {

// An upright rectangle on a plane; y points up.
struct Area {
    Vec2 min, max;

    static void Describe(Fields<Area>& f);

    Vec2 Size() const { return max - min; }
    Vec2 Centre() const { return (min + max) * 0.5f; }
    bool Empty() const { return max.x <= min.x || max.y <= min.y; }
    bool Contains(Vec2 point) const { return point.x >= min.x && point.y >= min.y && point.x <= max.x && point.y <= max.y; }

    // Convert between points and fractions of the rectangle. (0, 0) is its lower left corner and (1, 1) its upper right one.
    Vec2 At(Vec2 share) const { return min + Size() * share; }
    Vec2 ShareAt(Vec2 point) const { return (point - min) / Size(); }

    Area Within(const Area& other) const { return {glm::max(min, other.min), glm::min(max, other.max)}; }
    Area Joined(const Area& other) const { return {glm::min(min, other.min), glm::max(max, other.max)}; }
    Area operator*(float factor) const { return {min * factor, max * factor}; }
    bool operator==(const Area&) const = default;
};

}  // namespace tallivar
