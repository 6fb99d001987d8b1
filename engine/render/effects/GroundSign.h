#pragma once

#include "engine/core/fields/EnumNames.h"
#include "engine/render/Visual.h"

namespace tallivar {

// A warning on the ground before an attack hits. It fills from its object outwards.
class GroundSign : public Visual {
public:
    enum class Shape {
        Sector,  // around the object's forward axis; a circle at 360 degrees
        Lane,    // from the object along its right axis
    };

    GroundSign();
    static void Describe(Fields<GroundSign>& f);

    Shape shape = Shape::Sector;
    float fill = 0;  // how much of the sign is filled, from 0 to 1

    // Size of a sign with the shape Sector
    float radius = 3;
    float innerRadius = 0;  // leaves space for the attacker's feet
    float angle = 360;      // the whole opening, in degrees
    // Size of a sign with the shape Lane
    float length = 4, width = 1;

    // The sign's area on the ground, in world coordinates
    bool Covers(Vec3 point) const;
    Vec3 Middle() const;
    float Size() const;  // in square metres

    // Makes this sign the edge of another one: it draws only the outline of that sign and the front of its fill, but with its own colour,
    // layer and order.
    Ref<GroundSign> rimOf;
    // Only for a sign with rimOf: draws no lines, but a thin coat of the colour over the whole other sign.
    bool stains = false;

    Bounds WorldBounds() const override;
    void WriteTo(DrawList& list, const Viewpoint& view, const Colour& tint = Colour::white) const override;

private:
    // The rectangle around the sign, in metres. Its y axis runs from the object to the far end.
    Area Extent() const;
    void PlaceRow(DrawRow& row, const Viewpoint& view) const;
};
ENUM_NAMES(GroundSign::Shape, Sector, Lane);

}  // namespace tallivar
