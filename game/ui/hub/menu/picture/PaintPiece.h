#pragma once

#include "engine/ui/drawing/Painter.h"

namespace tallivar {

// Paints one piece of a drawing by itself: grown about the drawing's pivot, then shifted, and faded.
inline void PaintPiece(Painter& painter, Quad piece, Vec2 shift, float alpha = 1, float size = 1) {
    if (alpha <= 0) return;
    const std::uint32_t colour = Colour::white.WithAlpha(alpha).Packed();
    for (Vertex& corner : piece) {
        corner.position = corner.position * size + shift;
        corner.colour = colour;
    }
    painter.Add(piece);
}

}  // namespace tallivar
