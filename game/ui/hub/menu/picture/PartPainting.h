#pragma once

#include "engine/render/Sprite.h"
#include "engine/ui/drawing/Painter.h"

namespace tallivar {

// Paints one part of a drawing by itself: grown about the drawing's pivot, then shifted, and faded.
inline void PaintPart(Painter& painter, const SpritePart& part, Vec2 shift, float alpha, float size = 1) {
    if (alpha <= 0) return;
    Quad quad = part.quad;
    for (Vertex& corner : quad) {
        corner.position = corner.position * size + shift;
        corner.colour = Colour::white.WithAlpha(alpha).Packed();
    }
    painter.Add(quad);
}

}  // namespace tallivar
