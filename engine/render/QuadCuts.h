// Measures quads, and cuts them without distorting their pictures.
#pragma once

#include "engine/core/FunctionRef.h"
#include "engine/render/Vertex.h"

namespace tallivar {

inline Area BoxOf(const Quad& quad) {
    const Vec2 a = quad[0].position, b = quad[1].position, c = quad[2].position, d = quad[3].position;
    return {glm::min(glm::min(a, b), glm::min(c, d)), glm::max(glm::max(a, b), glm::max(c, d))};
}

// Cuts a quad for a picture that is filled like a clock, and passes the pieces to "keep". The filled part starts above `centre` and covers
// this share of a full turn: clockwise or, with a share below 0, anticlockwise.
void CutRound(const Quad& quad, Vec2 centre, float share, FunctionRef<void(const Quad& piece)> keep);

}  // namespace tallivar
