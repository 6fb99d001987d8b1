/*
 * Cuts the 64 bits of a single draw into whole numbers, fractions and points.
 */
#include "engine/core/Random.h"

#include <cmath>

namespace tallivar {
namespace {

// Three independent numbers within [0, 1) from one draw.
Vec3 Split(uint64_t draw) {
    // 21 bits fit into a float exactly, so the largest result, 2097151 / 2097152, stays below 1.
    constexpr uint64_t mask = (1 << 21) - 1;
    return Vec3(draw & mask, draw >> 21 & mask, draw >> 42 & mask) / float(mask + 1);
}

Vec2 Around(float turn) { return {std::cos(turn * 2 * pi), std::sin(turn * 2 * pi)}; }

Vec3 OnSphere(float turn, float height) {
    // Slices of a sphere with equal height have equal surface, so an even z spreads the points
    // evenly.
    const float z = 2 * height - 1;
    return {Around(turn) * std::sqrt(1 - z * z), z};
}

}  // namespace

// SplitMix64. It works well with any seed, and with neighbouring seeds.
uint64_t Random::Next() {
    uint64_t mixed = state_ += 0x9e3779b97f4a7c15;
    mixed = (mixed ^ mixed >> 30) * 0xbf58476d1ce4e5b9;
    mixed = (mixed ^ mixed >> 27) * 0x94d049bb133111eb;
    return mixed ^ mixed >> 31;
}

int Random::Range(int from, int to) {
    const uint64_t count = std::abs(int64_t{to} - from);
    // Scales 32 bits to the count without a division: upper bits of 2^31 and Range(0, 10) give 5.
    const int64_t steps = (Next() >> 32) * count >> 32;
    return static_cast<int>(from < to ? from + steps : from - steps);
}

float Random::Value() { return (Next() >> 40) / float((1 << 24) - 1); }

double Random::Fraction() { return (Next() >> 11) * 0x1p-53; }

Vec2 Random::InsideUnitCircle() {
    const Vec3 draw = Split(Next());
    // Area grows with the square of the radius; the root keeps points from crowding at the centre.
    return Around(draw.x) * std::sqrt(draw.y);
}

Vec3 Random::OnUnitSphere() {
    const Vec3 draw = Split(Next());
    return OnSphere(draw.x, draw.y);
}

Vec3 Random::InsideUnitSphere() {
    const Vec3 draw = Split(Next());
    return OnSphere(draw.x, draw.y) * std::cbrt(draw.z);
}

}  // namespace tallivar
