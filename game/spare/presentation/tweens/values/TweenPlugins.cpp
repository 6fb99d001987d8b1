/*
 * Turns an eased factor into a value between two ends, with an overload for each kind of value.
 * Compound values such as areas and offsets hand their parts to the simpler overloads, which blend
 * through `KeshTweenMath`.
 */
#include "game/spare/presentation/tweens/values/TweenPlugins.h"

#include <algorithm>
#include <span>

namespace tallivar {

bool PlugOptions::Moves(int axis, int axes) const {
    using enum AxisConstraint;
    constexpr AxisConstraint constraints[] = {X, Y, Z, W};
    // `Z` moves axis 2 alone in a 3-vector. In a 2-vector it isn't among the first two
    // constraints, so both axes move.
    return axisConstraint == constraints[axis] || std::ranges::count(std::span(constraints, axes), axisConstraint) == 0;
}

Colour ValueAt(Colour start, Colour end, const PlugOptions& options, float factor) {
    const Colour mixed = KeshTweenMath::GetValueFromFactor(start, end, factor);
    return options.alphaOnly ? start.WithAlpha(mixed.a) : mixed;
}

Color2 ValueAt(const Color2& start, const Color2& end, const PlugOptions& options, float factor) {
    return {ValueAt(start.ca, end.ca, options, factor), ValueAt(start.cb, end.cb, options, factor)};
}

Quat ValueAt(Quat start, Quat end, const PlugOptions& options, float factor) {
    if (options.quaternionSlerp) return glm::slerp(start, end, Clamp01(factor));
    // A quaternion and its negative are the same rotation, so the end is negated where that gives
    // the shorter way.
    const Quat nearEnd = glm::dot(start, end) < 0 ? -end : end;
    return glm::normalize(KeshTweenMath::GetValueFromFactor(start, nearEnd, Clamp01(factor)));
}

Area ValueAt(const Area& start, const Area& end, const PlugOptions& options, float factor) {
    const PlugOptions whole{.snapping = options.snapping};
    const Vec2 corner = ValueAt(start.min, end.min, whole, factor);
    return {corner, corner + ValueAt(start.Size(), end.Size(), whole, factor)};
}

Vec3 ValueAt(Vec3 start, const TweenOffsets& offsets, const PlugOptions& options, float factor) {
    const int count = static_cast<int>(offsets.size());
    const auto stop = [&](int index) { return index < 0 || count == 0 ? start : start + offsets[std::min(index, count - 1)]; };
    const float along = factor * static_cast<float>(count);
    const int step = static_cast<int>(along);
    // Four offsets at factor 0.6 give 2.4: step 2, and 0.4 of the way from the second offset to
    // the third. From factor 1 on, both stops are the last offset.
    return ValueAt(stop(step - 1), stop(step), options, factor >= 1 ? 1 : along - static_cast<float>(step));
}

Vec3 ValueAt(Vec3 start, const BezierEnd& end, const PlugOptions&, float factor) {
    return KeshTweenMath::GetFromBezierFactor(start, end.middle1, end.middle2, end.to, factor);
}

}  // namespace tallivar
