// Vectors, rotations and basic arithmetic. x points right, y up, z into the picture. Angles are in degrees.
#pragma once

#include <algorithm>
#include <cmath>

#include "engine/core/Glm.h"

namespace tallivar {

// Vectors start as zero, rotations and matrices as identity.
using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Vec2Int = glm::ivec2;
using Vec3Int = glm::ivec3;
using Quat = glm::quat;
using Mat4 = glm::mat4;

constexpr float pi = 3.14159265358979323846f;
constexpr float Radians(float degrees) { return degrees * (pi / 180); }
constexpr float Degrees(float radians) { return radians * (180 / pi); }

// Rounds to the nearest whole number. Halves are rounded to the even neighbour: 2.5 becomes 2.
inline float Round(float value) { return std::rint(value); }
inline int RoundToInt(float value) { return static_cast<int>(Round(value)); }
inline int FloorToInt(float value) { return static_cast<int>(std::floor(value)); }

// Limits the value to a range. If "low" is greater than "high", where std::clamp is undefined, values below "low" become "low" and all
// others "high".
template <class T>
constexpr T Clamp(T value, T low, T high) {
    return value < low ? low : value > high ? high : value;
}
constexpr float Clamp01(float value) { return Clamp(value, 0.f, 1.f); }

template <class T>
constexpr T LerpUnclamped(const T& from, const T& to, float t) {
    return from + (to - from) * t;
}
template <class T>
constexpr T Lerp(const T& from, const T& to, float t) {
    return LerpUnclamped(from, to, Clamp01(t));
}
constexpr float InverseLerp(float from, float to, float value) { return from == to ? 0 : Clamp01((value - from) / (to - from)); }

// Wraps a value into the range from 0 up to, but not including, "length".
float Repeat(float value, float length);
// The shortest way from one angle to another, in degrees: more than -180 and at most 180.
float DeltaAngle(float from, float to);
float MoveTowards(float from, float to, float step);
bool Approximately(float a, float b);

template <int N>
float SquaredLength(const glm::vec<N, float>& v) {
    return glm::dot(v, v);
}
// The vector scaled to a length of 1. Returns zero if its length is 1e-5 or less.
template <int N>
glm::vec<N, float> Normalised(const glm::vec<N, float>& v) {
    const float length = glm::length(v);
    return length > 1e-5f ? v / length : glm::vec<N, float>(0);
}
// Compares vectors with a small tolerance. "==" is exact.
template <int N>
bool Equal(const glm::vec<N, float>& a, const glm::vec<N, float>& b) {
    return SquaredLength(a - b) < 1e-10f;
}
template <int N>
glm::vec<N, float> ClampLength(const glm::vec<N, float>& v, float most) {
    return SquaredLength(v) > most * most ? Normalised(v) * most : v;
}
template <int N>
glm::vec<N, float> MoveTowards(const glm::vec<N, float>& from, const glm::vec<N, float>& to, float step) {
    const float distance = glm::length(to - from);
    return distance == 0 || distance <= step ? to : from + (to - from) * (step / distance);
}
// The angle between two directions, from 0 to 180. It is 0 if either vector has no length.
float AngleBetween(Vec3 a, Vec3 b);
float SignedAngle(Vec3 from, Vec3 to, Vec3 axis);

// Converts angles to a rotation about the fixed axes z, x and y, in this order. ToAngles converts back and returns angles within [0, 360).
Quat FromAngles(Vec3 angles);
Vec3 ToAngles(Quat rotation);
Quat AngleAxis(float angle, Vec3 axis);
// The rotation that turns +z to "forward". Identity if "forward" has no length.
Quat LookRotation(Vec3 forward, Vec3 up = {0, 1, 0});

// An axis-aligned box.
struct Bounds {
    Vec3 min, max;

    static Bounds Around(Vec3 centre, Vec3 size) { return {centre - size * 0.5f, centre + size * 0.5f}; }
    Vec3 Centre() const { return (min + max) * 0.5f; }
    Vec3 Size() const { return max - min; }
    Vec3 Nearest(Vec3 point) const { return glm::clamp(point, min, max); }
    bool Contains(Vec3 point) const { return Nearest(point) == point; }
    bool Overlaps(const Bounds& other) const {
        return min.x <= other.max.x && max.x >= other.min.x && min.y <= other.max.y && max.y >= other.min.y && min.z <= other.max.z &&
               max.z >= other.min.z;
    }
    void Include(Vec3 point) {
        min = glm::min(min, point);
        max = glm::max(max, point);
    }
};

// An interface for components with an extent in the world, such as a collider or something drawn.
class HasBounds {
public:
    virtual Bounds WorldBounds() const = 0;

protected:
    ~HasBounds() = default;
};

struct Ray {
    Vec3 origin, direction;

    Vec3 At(float distance) const { return origin + direction * distance; }
};

}  // namespace tallivar
