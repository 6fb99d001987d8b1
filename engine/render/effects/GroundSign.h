#pragma once

#include "engine/core/fields/EnumNames.h"
#include "engine/render/Visual.h"

namespace tallivar {

// The warning of a blow that is about to land. It fills up from its object outwards.
class GroundSign : public Visual {
public:
    enum class Shape {
        Sector,  // around the object's forward axis; at 360 degrees a circle
        Lane,    // from the object along its right axis
    };

    GroundSign();
    static void Describe(Fields<GroundSign>& f);

    Shape shape = Shape::Sector;
    float fill = 0;  // 0 to 1

    // A sector's measures
    float radius = 3;
    float innerRadius = 0;  // leaves room for the feet of who strikes
    float angle = 360;      // the whole opening, in degrees
    // A lane's
    float length = 4, width = 1;

    // On the ground, in the world
    bool Covers(Vec3 point) const;
    Vec3 Middle() const;
    float Size() const;  // in square metres

    // Makes it the rim of another sign: it shows only the edge and the front of that one's fill, in its own colour, layer and order.
    Ref<GroundSign> rimOf;
    // Instead of the two lines, a thin coat of the colour over all that stands inside.
    bool stains = false;

    Bounds WorldBounds() const override;
    void WriteTo(DrawList& list, const Viewpoint& view, const Colour& tint = Colour::white) const override;

private:
    // In metres, with y running from the object to the far end.
    Area Extent() const;
    void PlaceRow(DrawRow& row, const Viewpoint& view) const;
};
ENUM_NAMES(GroundSign::Shape, Sector, Lane);

}  // namespace tallivar
