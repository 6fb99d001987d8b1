// Measuring quads, and cutting them without distorting what they show.
#pragma once

#include "engine/core/FunctionRef.h"
#include "engine/render/Vertex.h"

namespace tallivar {

inline Area BoxOf(const Quad& quad) {
    const Vec2 a = quad[0].position, b = quad[1].position, c = quad[2].position, d = quad[3].position;
    return {glm::min(glm::min(a, b), glm::min(c, d)), glm::max(glm::max(a, b), glm::max(c, d))};
}

// What a hand sweeps over that starts upwards from `centre` and goes this share of a full turn; below 0 anticlockwise.
void CutRound(const Quad& quad, Vec2 centre, float share, FunctionRef<void(const Quad& piece)> keep);

}  // namespace tallivar
