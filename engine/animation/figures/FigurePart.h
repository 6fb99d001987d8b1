#pragma once

#include <string>

#include "engine/render/MeshVisual.h"

namespace tallivar {

// Draws a figure or a part of it, as a child of the figure's object. It ignores rotations, and a negative x scale mirrors it. Most figures
// have a single one. With several, something else can be drawn between them, such as a saddle between a rider's legs.
class FigurePart : public MeshVisual {
public:
    FigurePart() { hardShadow = true; }

    // The rearmost bone that it draws. It ends where the next FigurePart begins. If empty, it starts with the rearmost bone of all.
    std::string from;

    static void Describe(Fields<FigurePart>& f);
};

}  // namespace tallivar
