#pragma once

#include "engine/render/Visual.h"

namespace tallivar {

// The warning of a blow that is about to land: a sector around its object's forward axis, or a circle, which fills up from the middle.
class GroundSign : public Visual {
public:
    GroundSign();
    static void Describe(Fields<GroundSign>& f);

    float radius = 3;
    float innerRadius = 0;  // leaves room for the feet of who strikes
    float angle = 360;      // the whole opening, in degrees
    float fill = 0;         // 0 to 1

    Bounds WorldBounds() const override;
    void WriteTo(DrawList& list, const Viewpoint& view, const Colour& tint = Colour::white) const override;
};

}  // namespace tallivar
