#pragma once

#include <string>

#include "engine/render/MeshVisual.h"

namespace tallivar {

// Draws a figure or a part of it, as a child of the figure's object. It ignores rotations, and a negative x scale mirrors it. Most figures
// have a single one. With several, something else can be drawn between them, such as a saddle between a rider's legs.
class FigurePart : public MeshVisual {
public:
    FigurePart() { hardShadow = true; }

    // The name of the rearmost bone that this component draws. It draws all bones in front of that, up to the beginning of the next
    // FigurePart. If the name is empty, it starts with the rearmost bone of all.
    std::string from;

    static void Describe(Fields<FigurePart>& f);
};

}  // namespace tallivar
