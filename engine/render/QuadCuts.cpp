#include "engine/render/QuadCuts.h"

namespace tallivar {
namespace {

Vertex Between(const Vertex& from, const Vertex& to, float t) {
    Vertex vertex = from;
    vertex.position = glm::mix(from.position, to.position, t);
    vertex.place = PagePoint::FromShare(glm::mix(from.place.Share(), to.place.Share(), t));
    return vertex;
}

// A quad after at most two straight cuts.
struct Polygon {
    std::array<Vertex, 8> corners;
    size_t count = 0;

    // Keeps the side of a line through `point` that `inwards` points to.
    Polygon Cut(Vec2 point, Vec2 inwards) const {
        Polygon kept;
        for (size_t i = 0; i < count; ++i) {
            const Vertex &from = corners[i], &to = corners[(i + 1) % count];
            const float fromDepth = glm::dot(from.position - point, inwards), toDepth = glm::dot(to.position - point, inwards);
            if (fromDepth >= 0) kept.corners[kept.count++] = from;
            if (fromDepth * toDepth < 0) kept.corners[kept.count++] = Between(from, to, fromDepth / (fromDepth - toDepth));
        }
        return kept;
    }
};

}  // namespace

void CutRound(const Quad& quad, Vec2 centre, float share, FunctionRef<void(const Quad&)> keep) {
    const Polygon whole{{quad[0], quad[1], quad[2], quad[3]}, 4};
    // The direction of movement after this fraction of a turn.
    const auto ahead = [&](float turns) { return Vec2(std::copysign(1.f, share) * std::cos(turns * 2 * pi), -std::sin(turns * 2 * pi)); };

    // Half a turn at a time, because only that much can be bounded by two straight cuts.
    for (float from = 0; from < std::abs(share); from += 0.5f) {
        const float to = std::min(from + 0.5f, std::abs(share));
        const Polygon piece = whole.Cut(centre, ahead(from)).Cut(centre, -ahead(to));
        for (size_t i = 2; i < piece.count; i += 2) {
            keep({piece.corners[0], piece.corners[i - 1], piece.corners[i], piece.corners[std::min(i + 1, piece.count - 1)]});
        }
    }
}

}  // namespace tallivar
