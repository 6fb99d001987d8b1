#pragma once

#include <initializer_list>
#include <span>

#include "engine/core/Math.h"

namespace tallivar {

// The point at t of the curve that runs from the first of these points to the last, drawn towards those between. t isn't clamped.
inline Vec3 BezierPoint(std::span<const Vec3> points, float t) {
    const int degree = static_cast<int>(points.size()) - 1;
    Vec3 sum(0);
    float weight = 1;  // the binomial coefficient times the power of t; those of 1 - t come in one by one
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
