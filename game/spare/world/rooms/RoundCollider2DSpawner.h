#pragma once

#include <span>
#include <vector>

#include "engine/core/Math.h"

namespace tallivar {

// A helper for authoring round colliders. Returns the closed outline of a strip of vertex pairs: forwards along the even vertices and back
// along the odd ones. If their number is odd, the middle point stays at the origin.
struct RoundCollider2DSpawner {
    static std::vector<Vec2> OutlineOf(std::span<const Vec3> vertices) {
        std::vector<Vec2> points(vertices.size());
        for (size_t pair = 0; pair < vertices.size() / 2; ++pair) {
            points[pair] = vertices[2 * pair];
            points[points.size() - 1 - pair] = vertices[2 * pair + 1];
        }
        return points;
    }
};

}  // namespace tallivar
