/*
 * Wraps and compares numbers, and converts between angles in degrees and rotations. Vectors too
 * short to have a direction give an angle of 0 or the identity, not NaN.
 */
#include "engine/core/Math.h"

namespace tallivar {

float Repeat(float value, float length) {
    const float wrapped = value - std::floor(value / length) * length;
    // Rounding can reach the end of the range: -1e-9 with length 360 gives 360, which must become
    // 0.
    return wrapped >= length || wrapped < 0 ? 0 : wrapped;
}

float DeltaAngle(float from, float to) {
    const float delta = Repeat(to - from, 360);
    // From 10 to 350 the difference 340 becomes -20.
    return delta > 180 ? delta - 360 : delta;
}

float MoveTowards(float from, float to, float step) { return std::abs(to - from) <= step ? to : to > from ? from + step : from - step; }

// The lower limit makes 0 equal 0, since the comparison is strict.
bool Approximately(float a, float b) { return std::abs(b - a) < std::max(1e-6f * std::max(std::abs(a), std::abs(b)), 1e-37f); }

float AngleBetween(Vec3 a, Vec3 b) {
    const float lengths = std::sqrt(SquaredLength(a) * SquaredLength(b));
    // Rounding can push the cosine slightly past 1, where acos gives NaN.
    return lengths < 1e-15f ? 0 : Degrees(std::acos(Clamp(glm::dot(a, b) / lengths, -1.f, 1.f)));
}

float SignedAngle(Vec3 from, Vec3 to, Vec3 axis) { return AngleBetween(from, to) * (glm::dot(axis, glm::cross(from, to)) < 0 ? -1 : 1); }

Quat AngleAxis(float angle, Vec3 axis) {
    const Vec3 unit = Normalised(axis);
    return unit == Vec3(0) ? Quat() : glm::angleAxis(Radians(angle), unit);
}

Quat FromAngles(Vec3 angles) {
    const Vec3 turn = glm::radians(angles);
    return glm::angleAxis(turn.y, Vec3(0, 1, 0)) * glm::angleAxis(turn.x, Vec3(1, 0, 0)) * glm::angleAxis(turn.z, Vec3(0, 0, 1));
}

Vec3 ToAngles(Quat rotation) {
    const glm::dmat3 m = glm::mat3_cast(glm::normalize(glm::dquat(rotation)));
    // m[2] is where +z points, so this is the cosine of the turn about x.
    const double level = std::hypot(m[2].x, m[2].z);
    glm::dvec3 turn(std::atan2(-m[2].y, level), std::atan2(m[2].x, m[2].z), std::atan2(m[0].y, m[1].y));
    // Looking straight up or down, rotations about y and z are the same.
    if (level < 1e-5) turn = {turn.x, std::atan2(-m[0].z, m[0].x), 0};

    Vec3 angles(glm::degrees(turn));
    // Otherwise noise such as -0.00005 would become almost 360.
    for (int axis = 0; axis < 3; ++axis) angles[axis] = std::abs(angles[axis]) < 1e-4f ? 0 : Repeat(angles[axis], 360);
    return angles;
}

Quat LookRotation(Vec3 forward, Vec3 up) {
    const Vec3 z = Normalised(forward);
    if (z == Vec3(0)) return {};
    Vec3 x = Normalised(glm::cross(up, z));
    // "up" is parallel to "forward" or has no length. Looking straight up, (0, 0, -1) x (0, 1, 0)
    // keeps x at (1, 0, 0), and so does looking straight down.
    if (x == Vec3(0)) x = Normalised(glm::cross(std::abs(z.y) > 0.9f ? Vec3(0, 0, -z.y) : Vec3(0, 1, 0), z));
    return glm::quat_cast(glm::mat3(x, glm::cross(z, x), z));
}

}  // namespace tallivar
