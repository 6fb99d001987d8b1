#pragma once

#include <optional>

#include "engine/core/Math.h"

namespace tallivar {

// A box or a sphere, such as the area where a walk ends or a target is in reach. It has no position: `Contains` takes a point relative to
// its centre. A default zone contains nothing.
struct Zone {
    static Zone Box(Vec3 size) { return {.size = size}; }
    static Zone Sphere(float radius) { return {.radius = radius}; }

    std::optional<Vec3> size;  // size of a box; an axis with a negative size isn't checked
    std::optional<float> radius;

    bool Contains(Vec3 point) const {
        if (!size) return radius && SquaredLength(point) <= *radius * *radius;
        return CheckDis(point.x, size->x / 2) && CheckDis(point.y, size->y / 2) && CheckDis(point.z, size->z / 2);
    }

    // Returns a zone that is smaller by `margin` on each side, but never empty.
    Zone Shrunk(float margin) const {
        constexpr float least = 0.01f;
        if (margin == 0) return *this;
        if (!size) return radius ? Sphere(std::max(*radius - margin, least)) : *this;
        const auto shrink = [&](float length) { return length < 0 ? length : std::max(length - 2 * margin, least); };
        return Box({shrink(size->x), shrink(size->y), shrink(size->z)});
    }

    static bool CheckDis(float value, float range) { return range < 0 || std::abs(value) <= range; }
};

// Mirrors an offset on each axis, so that it points to the same side as the direction `dir`.
inline Vec3 GetCurrentOffset(Vec3 offset, Vec3 dir) {
    return {dir.x < 0 ? -offset.x : offset.x, dir.y < 0 ? -offset.y : offset.y, dir.z < 0 ? -offset.z : offset.z};
}

// Return a random point that is outside the smaller box or sphere and inside the larger one, relative to their common centre
Vec3 RandomPointBetween(Vec3 smallestSize, Vec3 largestSize);
Vec3 RandomPointBetween(float smallestRadius, float largestRadius);

}  // namespace tallivar
