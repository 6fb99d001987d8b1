/*
 * A pair of floats that converts implicitly from and to the engine's vectors, so a point can be
 * passed where a `Vec2` is expected.
 */
#pragma once

#include <string>

#include "engine/core/Math.h"
#include "engine/core/text/Format.h"

namespace tallivar {

// A cell of a grid. Arithmetic works on each axis separately, and comparisons are exact.
struct KeshPoint2 {
    float x = 0, y = 0;

    KeshPoint2() = default;
    KeshPoint2(float x, float y) : x(x), y(y) {}
    KeshPoint2(Vec2 vector) : x(vector.x), y(vector.y) {}
    // Drops z.
    KeshPoint2(Vec3 vector) : x(vector.x), y(vector.y) {}
    operator Vec2() const { return {x, y}; }

    // Truncated towards zero.
    int IntX() const { return static_cast<int>(x); }
    // Both -0.5 and 0.5 give 0.
    int IntY() const { return static_cast<int>(y); }
    std::string ToString() const { return Format("{0},{1}", x, y); }

    KeshPoint2 operator+(KeshPoint2 other) const { return {x + other.x, y + other.y}; }
    KeshPoint2 operator-(KeshPoint2 other) const { return {x - other.x, y - other.y}; }
    KeshPoint2 operator*(KeshPoint2 other) const { return {x * other.x, y * other.y}; }
    // An axis of `other` that is zero yields infinity or NaN on that axis.
    KeshPoint2 operator/(KeshPoint2 other) const { return {x / other.x, y / other.y}; }
    // Orders by x first and by y only if x is equal, so (1, 9) comes before (2, 0).
    auto operator<=>(const KeshPoint2&) const = default;
};

}  // namespace tallivar
