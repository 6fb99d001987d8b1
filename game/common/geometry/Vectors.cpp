/*
 * Computes damped motion and converts pivots to offsets and back. Both spring functions count time
 * in whole milliseconds and raise the share that is kept in each to that power, so two steps of 10
 * ms have the same effect as one of 20.
 */
#include "game/common/geometry/Vectors.h"

namespace tallivar {
namespace {

float WholeMilliseconds(float seconds) { return Round(Clamp01(seconds) * 1000); }

}  // namespace

// With strength 10, 17 ms cover 1 - 0.99^17, about 0.157 of the way.
float SpringLerp(float strength, float deltaTime) { return 1 - std::pow(1 - Clamp01(strength * 0.001f), WholeMilliseconds(deltaTime)); }

Quat SpringLerp(const Quat& from, const Quat& to, float strength, float deltaTime) {
    return glm::slerp(from, to, SpringLerp(strength, deltaTime));
}

Vec3 SpringDampen(Vec3& velocity, float strength, float deltaTime) {
    constexpr float framesPerMillisecond = 0.06f;
    const float milliseconds = WholeMilliseconds(deltaTime);
    const float keptEach = 1 - strength * 0.001f;
    const float kept = std::pow(keptEach, milliseconds);
    // The time at full speed that would cover the same distance: the integral of the decaying
    // speed. Without damping the logarithm is 0, so the plain time is used.
    const float atFullSpeed = keptEach == 1 ? milliseconds : (kept - 1) / std::log(keptEach);
    // std::exchange stores the slowed velocity but returns the old one, on which the distance is
    // based.
    return std::exchange(velocity, velocity * kept) * atFullSpeed * framesPerMillisecond;
}

Vec2 SpringDampen(Vec2& velocity, float strength, float deltaTime) {
    Vec3 inSpace(velocity, 0);
    const Vec2 way = SpringDampen(inSpace, strength, deltaTime);
    velocity = inSpace;
    return way;
}

Vec2 GetPivotOffset(KeshPivot pivot) {
    if (pivot < KeshPivot::TopLeft || pivot > KeshPivot::BottomRight) return {};
    // The pivots are numbered row by row from the top left, so Right, number 5, is column 2 in row
    // 1 and gives (1, 0.5).
    const int column = static_cast<int>(pivot) % 3, row = static_cast<int>(pivot) / 3;
    return {column * 0.5f, 1 - row * 0.5f};
}

KeshPivot GetPivot(Vec2 offset) {
    const auto third = [](float share) { return share == 0 ? 0 : share == 1 ? 2 : 1; };
    return static_cast<KeshPivot>((2 - third(offset.y)) * 3 + third(offset.x));
}

}  // namespace tallivar
