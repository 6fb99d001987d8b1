#pragma once

#include "engine/core/Math.h"

namespace tallivar {

// A two-dimensional transform from a drawing to the position of a bone, in the figure's plane.
struct Affine {
    Vec2 right{1, 0};
    Vec2 up{0, 1};
    Vec2 origin{0, 0};

    Vec2 Direction(Vec2 v) const { return right * v.x + up * v.y; }
    Vec2 Point(Vec2 p) const { return Direction(p) + origin; }

    Affine Times(float factor) const { return {right * factor, up * factor, origin * factor}; }

    // Combines two transforms. The inner one is applied first.
    Affine operator*(const Affine& inner) const { return {Direction(inner.right), Direction(inner.up), Point(inner.origin)}; }
};

}  // namespace tallivar
