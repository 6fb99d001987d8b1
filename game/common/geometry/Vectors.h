#pragma once

// Vector functions that the engine's Math.h doesn't have:
//   for each axis  Abs, Floor, Ceil, Round, Modulo, Min, Max
//   Project
//   springs        SpringLerp, SpringDampen
//   pivots         KeshPivot, GetPivotOffset, GetPivot

#include <ranges>

#include "engine/core/Math.h"
#include "engine/core/fields/EnumNames.h"

namespace tallivar {

template <int N>
using VecOf = glm::vec<N, float>;

template <int N>
VecOf<N> Abs(const VecOf<N>& vector) {
    return glm::abs(vector);
}
template <int N>
VecOf<N> Floor(const VecOf<N>& vector) {
    return glm::floor(vector);
}
template <int N>
VecOf<N> Ceil(const VecOf<N>& vector) {
    return glm::ceil(vector);
}
template <int N>
VecOf<N> Round(VecOf<N> vector) {
    for (int axis = 0; axis < N; ++axis) vector[axis] = Round(vector[axis]);
    return vector;
}
// Returns the remainder of `a` / `b` for each axis, with the sign of `a`.
template <int N>
VecOf<N> Modulo(VecOf<N> a, const VecOf<N>& b) {
    for (int axis = 0; axis < N; ++axis) a[axis] = std::fmod(a[axis], b[axis]);
    return a;
}

// `Min` and `Max` return the smallest and the largest value of each axis among all vectors, or zero for an empty list.
template <std::ranges::forward_range Vectors, class Vector = std::ranges::range_value_t<Vectors>>
Vector Min(const Vectors& vectors) {
    Vector least = std::ranges::empty(vectors) ? Vector(0) : *std::ranges::begin(vectors);
    for (const Vector& vector : vectors) least = glm::min(least, vector);
    return least;
}
template <std::ranges::forward_range Vectors, class Vector = std::ranges::range_value_t<Vectors>>
Vector Max(const Vectors& vectors) {
    Vector most = Min(vectors);
    for (const Vector& vector : vectors) most = glm::max(most, vector);
    return most;
}

// Projects a vector onto another one. The result is only correct if `onto` has length 1.
inline Vec2 Project(Vec2 vector, Vec2 onto) { return glm::dot(vector, onto) * Normalised(onto); }

// Returns the fraction of the distance that a spring covers in this time: `strength` thousandths of the rest in each whole millisecond, for
// one second at most. The motion is therefore the same at every frame rate.
float SpringLerp(float strength, float deltaTime);
template <class T>
T SpringLerp(const T& from, const T& to, float strength, float deltaTime) {
    return Lerp(from, to, SpringLerp(strength, deltaTime));
}
Quat SpringLerp(const Quat& from, const Quat& to, float strength, float deltaTime);
// Slows a velocity, which is given in units per 1/60 s, and returns the distance covered meanwhile.
Vec3 SpringDampen(Vec3& velocity, float strength, float deltaTime);
Vec2 SpringDampen(Vec2& velocity, float strength, float deltaTime);

enum class KeshPivot { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };
ENUM_NAMES(KeshPivot, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight);

// Convert between a pivot and its offset, from (0, 0) at the lower left to (1, 1) at the upper right. Values that aren't exactly on an edge
// count as the middle.
Vec2 GetPivotOffset(KeshPivot pivot);
KeshPivot GetPivot(Vec2 offset);

}  // namespace tallivar
