#pragma once

// How each type of value is interpolated. The factor is already eased. All types except rotations extrapolate beyond the ends.

#include <concepts>
#include <vector>

#include "engine/render/Area.h"
#include "game/presentation/tweens/KeshTweenMath.h"

namespace tallivar {

// The only axis that changes. The others keep their values from the start. An axis that the value lacks, or any other number, counts as
// None.
enum class AxisConstraint { None = 0, X = 2, Y = 4, Z = 8, W = 16 };

// Options for how a value is interpolated. Each type of value uses those that apply to it.
struct PlugOptions {
    AxisConstraint axisConstraint = AxisConstraint::None;
    bool snapping = false;  // rounds the value to whole numbers
    bool alphaOnly = false;
    bool quaternionSlerp = false;

    // Returns whether this axis changes, in a value with so many axes: only the one in `axisConstraint`, or all if the value doesn't have
    // that axis.
    bool Moves(int axis, int axes) const;
};

// The colours at the two ends of a line.
struct Color2 {
    Colour ca, cb;
};

// Two kinds of ends that are more than a value: intermediate points relative to the start, with equal shares of the time; and a curve
using TweenOffsets = std::vector<Vec3>;
struct BezierEnd {
    Vec3 middle1, middle2, to;
};

template <class Number>
requires std::is_arithmetic_v<Number> Number ValueAt(Number start, Number end, const PlugOptions&, float factor) {
    return KeshTweenMath::GetValueFromFactor(start, end, factor);
}

template <int N>
glm::vec<N, float> ValueAt(const glm::vec<N, float>& start, const glm::vec<N, float>& end, const PlugOptions& options, float factor) {
    glm::vec<N, float> value = start;
    for (int axis = 0; axis < N; ++axis) {
        if (!options.Moves(axis, N)) continue;
        value[axis] = KeshTweenMath::GetValueFromFactor(start[axis], end[axis], factor);
        if (options.snapping) value[axis] = Round(value[axis]);
    }
    return value;
}

Colour ValueAt(Colour start, Colour end, const PlugOptions& options, float factor);
Color2 ValueAt(const Color2& start, const Color2& end, const PlugOptions& options, float factor);
Quat ValueAt(Quat start, Quat end, const PlugOptions& options, float factor);
Area ValueAt(const Area& start, const Area& end, const PlugOptions& options, float factor);
Vec3 ValueAt(Vec3 start, const TweenOffsets& offsets, const PlugOptions& options, float factor);
Vec3 ValueAt(Vec3 start, const BezierEnd& end, const PlugOptions& options, float factor);

}  // namespace tallivar
