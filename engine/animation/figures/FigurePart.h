#pragma once

#include <string>

#include "engine/render/MeshVisual.h"

namespace tallivar {

// Draws a figure, or some of it, from a child of the figure's object. It takes no rotation from above, and its x scale mirrors it.
// Most figures have one. With several, something else can be drawn between them: a saddle between a rider's legs.
class FigurePart : public MeshVisual {
public:
    FigurePart() { hardShadow = true; }

    // The rearmost bone that it draws; it goes on up to where the next part begins. Empty: from the very back.
    std::string from;

    static void Describe(Fields<FigurePart>& f);
};

}  // namespace tallivar
