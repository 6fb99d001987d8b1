// Cutting quads without distorting what they show.
#pragma once

#include "engine/core/FunctionRef.h"
#include "engine/render/Vertex.h"

namespace tallivar {

Area BoxOf(const Quad& quad);

// What a hand sweeps over that starts upwards from `centre` and goes this share of a full turn; below 0 anticlockwise.
void CutRound(const Quad& quad, Vec2 centre, float share, FunctionRef<void(const Quad& piece)> keep);

}  // namespace tallivar
