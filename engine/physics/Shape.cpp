#include "engine/physics/Shape.h"

namespace tallivar {
namespace {

Vec3 HalfLine(const PlacedShape& round) { return round.axes[1] * round.half.y; }

NearestPoints BetweenLines(const PlacedShape& a, const PlacedShape& b) {
    const Vec3 u = a.axes[1], v = b.axes[1], apart = b.centre - a.centre;
    const float uv = glm::dot(u, v), alongU = glm::dot(apart, u), alongV = glm::dot(apart, v), skew = 1 - uv * uv;
    float s = Clamp(skew > 1e-6f ? (alongU - uv * alongV) / skew : alongU, -a.half.y, a.half.y);
    const float t = Clamp(s * uv - alongV, -b.half.y, b.half.y);
    s = Clamp(t * uv + alongU, -a.half.y, a.half.y);
    return {a.centre + u * s, b.centre + v * t};
}

// The distance to a box is a convex function along a line, so a binary search finds its minimum.
NearestPoints BetweenLineAndBox(const PlacedShape& round, const PlacedShape& box) {
    const Vec3 middle = (round.centre - box.centre) * box.axes, along = HalfLine(round) * box.axes;
    const auto slopeAt = [&](float t) {
        const Vec3 point = middle + along * t;
        return glm::dot(point - glm::clamp(point, -box.half, box.half), along);
    };
    float low = -1, high = 1;
    if (round.half.y == 0 || slopeAt(low) >= 0) high = low;
    if (low < high && slopeAt(high) <= 0) low = high;
    for (int halving = 0; halving < 21 && low < high; ++halving) {
        const float t = (low + high) / 2, slope = slopeAt(t);
        if (slope <= 0) low = t;
        if (slope >= 0) high = t;
    }
    const Vec3 point = middle + along * low;
    return {box.centre + box.axes * point, box.centre + box.axes * glm::clamp(point, -box.half, box.half)};
}

float Reach(const PlacedShape& box, Vec3 axis) { return glm::dot(glm::abs(axis * box.axes), box.half); }

// Two boxes are apart if there is a gap along one of fifteen axes. Calls the function for each axis until it returns false.
template <class Question>
bool OnAllAxes(const PlacedShape& a, const PlacedShape& b, Question holds) {
    for (int i = 0; i < 3; ++i) {
        if (!holds(b.axes[i]) || !holds(a.axes[i])) return false;
    }
    for (int i = 0; i < 9; ++i) {
        const Vec3 across = glm::cross(a.axes[i / 3], b.axes[i % 3]);
        if (SquaredLength(across) > 1e-6f && !holds(glm::normalize(across))) return false;
    }
    return true;
}

std::optional<ShapeHit> SweepBoxes(const PlacedShape& moving, Vec3 direction, float length, const PlacedShape& standing) {
    float enter = 0, leave = length;
    Vec3 normal;
    const bool meet = OnAllAxes(moving, standing, [&](Vec3 axis) {
        if (glm::dot(direction, axis) < 0) axis = -axis;
        const float speed = glm::dot(direction, axis), ahead = glm::dot(standing.centre - moving.centre, axis);
        const float reach = Reach(moving, axis) + Reach(standing, axis);
        if (speed < 1e-7f) return std::abs(ahead) <= reach;
        if (const float from = (ahead - reach) / speed; from > enter) {
            enter = from;
            normal = -axis;
        }
        leave = std::min(leave, (ahead + reach) / speed);
        return enter <= leave;
    });
    if (!meet || enter == 0) return std::nullopt;
    const Vec3 front = moving.centre + direction * enter - normal * Reach(moving, normal);
    return ShapeHit{enter, BetweenLineAndBox(PlacedShape::Sphere(front, 0), standing).onSecond, normal};
}

// Advances repeatedly by the current distance, which is always safe. Against a flat side the first step is exact.
std::optional<ShapeHit> SweepRound(PlacedShape moving, Vec3 direction, float length, const PlacedShape& standing) {
    const Vec3 start = moving.centre;
    ShapeHit hit{};
    for (int round = 0; round < 32; ++round) {
        const NearestPoints nearest = BetweenCores(moving, standing);
        const float apart = glm::distance(nearest.onFirst, nearest.onSecond), gap = apart - moving.radius - standing.radius;
        if (round == 0 && gap <= 0) return std::nullopt;
        if (round == 0 || apart > 1e-3f) hit.normal = (nearest.onFirst - nearest.onSecond) / apart;
        hit.point = nearest.onSecond + hit.normal * standing.radius;
        if (round > 0 && gap < 1e-4f) break;

        const float approach = -glm::dot(direction, hit.normal);
        if (approach <= 0) return std::nullopt;
        hit.distance += gap / approach;
        if (hit.distance > length) return std::nullopt;
        moving.centre = start + direction * hit.distance;
    }
    return hit;
}

}  // namespace

PlacedShape PlacedShape::Box(Vec3 centre, Vec3 size, Quat rotation) {
    return {centre, glm::mat3_cast(rotation), glm::abs(size) * 0.5f, 0, true};
}

PlacedShape PlacedShape::Sphere(Vec3 centre, float radius) { return {.centre = centre, .radius = radius}; }

PlacedShape PlacedShape::Capsule(Vec3 from, Vec3 to, float radius) {
    const glm::mat3 looking = glm::mat3_cast(LookRotation(to - from));
    return {(from + to) * 0.5f, {looking[1], looking[2], looking[0]}, {0, glm::distance(from, to) / 2, 0}, radius};
}

Bounds PlacedShape::WorldBounds() const {
    const Vec3 reach = glm::abs(axes[0]) * half.x + glm::abs(axes[1]) * half.y + glm::abs(axes[2]) * half.z + radius;
    return {centre - reach, centre + reach};
}

NearestPoints BetweenCores(const PlacedShape& a, const PlacedShape& b) {
    if (!a.isBox) return b.isBox ? BetweenLineAndBox(a, b) : BetweenLines(a, b);
    const NearestPoints turned = BetweenLineAndBox(b, a);
    return {turned.onSecond, turned.onFirst};
}

bool Overlap(const PlacedShape& a, const PlacedShape& b, float margin) {
    if (a.isBox && b.isBox) {
        return OnAllAxes(
            a, b, [&](Vec3 axis) { return std::abs(glm::dot(b.centre - a.centre, axis)) <= Reach(a, axis) + Reach(b, axis) + margin; });
    }
    const NearestPoints nearest = BetweenCores(a, b);
    const float reach = a.radius + b.radius + margin;
    return SquaredLength(nearest.onFirst - nearest.onSecond) <= reach * reach;
}

std::optional<ShapeHit> Sweep(const PlacedShape& moving, Vec3 direction, float length, const PlacedShape& standing) {
    return moving.isBox && standing.isBox ? SweepBoxes(moving, direction, length, standing)
                                          : SweepRound(moving, direction, length, standing);
}

PlacedShape Shape::Placed(Vec3 position, Quat rotation, Vec3 scale) const {
    const glm::mat3 axes = glm::mat3_cast(rotation);
    const Vec3 middle = position + axes * (centre * scale), factor = glm::abs(scale);
    if (kind == ShapeKind::Box) return {middle, axes, glm::abs(size) * factor * 0.5f, 0, true};
    if (kind == ShapeKind::Sphere) return {middle, axes, {}, std::abs(radius) * std::max({factor.x, factor.y, factor.z})};

    const int along = static_cast<int>(axis), before = (along + 2) % 3, after = (along + 1) % 3;
    const float skin = std::abs(radius) * std::max(factor[before], factor[after]);
    return {middle, {axes[before], axes[along], axes[after]}, {0, std::max(height * factor[along] / 2 - skin, 0.f), 0}, skin};
}

}  // namespace tallivar
