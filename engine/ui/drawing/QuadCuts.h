// Cutting quads without distorting what they show.
#pragma once

#include "engine/core/FunctionRef.h"
#include "engine/render/Vertex.h"

namespace tallivar {

// Whether its edges run along the axes, with the corners in their usual order, and it has one colour.
bool IsUpright(const Quad& quad);
Area BoxOf(const Quad& quad);

// Cuts an upright quad down to an area. False if nothing is left.
bool CutUpright(Quad& quad, const Area& area);

// What a hand sweeps over that starts upwards from `centre` and goes this share of a full turn; below 0 anticlockwise.
void CutRound(const Quad& quad, Vec2 centre, float share, FunctionRef<void(const Quad& piece)> keep);

}  // namespace tallivar
