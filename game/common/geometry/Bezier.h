#pragma once

#include <initializer_list>
#include <span>

#include "engine/core/Math.h"

namespace tallivar {

// Returns the point at t on the Bézier curve from the first point to the last. The points between are its control points. t isn't clamped.
inline Vec3 BezierPoint(std::span<const Vec3> points, float t) {
    const int degree = static_cast<int>(points.size()) - 1;
    Vec3 sum(0);
    float weight = 1;  // the binomial coefficient times a power of t; the loop adds the powers of 1 - t
    int index = 0;
    for (const Vec3& point : points) {
        sum = sum * (1 - t) + point * weight;
        weight *= t * static_cast<float>(degree - index) / static_cast<float>(index + 1);
        ++index;
    }
    return sum;
}
inline Vec3 BezierPoint(std::initializer_list<Vec3> points, float t) { return BezierPoint(std::span(points), t); }

}  // namespace tallivar
