#pragma once

#include <span>

#include "engine/render/Vertex.h"
#include "engine/render/Visual.h"

namespace tallivar {

enum class Turned {
    AsPlaced,  // with its object's real rotation, visible from both sides: marks on the ground, effects that hang on a model
    Upright,   // takes only place and scale; a negative x scale mirrors
    Along,     // faces the audience, its x axis running where the object's right axis points on the picture: shots, sparks
};
ENUM_NAMES(Turned, AsPlaced, Upright, Along);

// A visual that is one piece of paper: quads in a plane through its object.
class FlatVisual : public Visual {
public:
    static void Describe(Fields<FlatVisual>& f);

    Turned turned = Turned::Upright;
    // Lifts it off what is behind it, as figures are. Not for what is AsPlaced.
    bool hardShadow = false;

    Bounds WorldBounds() const override;
    void WriteTo(DrawList& list, const Viewpoint& view, const Colour& tint = Colour::white) const override;
    bool HasMirrorImage() const override { return turned == Turned::Upright; }
    void WriteMirrorImage(DrawList& list, const Viewpoint& view) const override;

protected:
    using Visual::Visual;

    // What a kind of flat visual says of itself. Quads and their extent are in units of its own.
    virtual std::span<const Quad> Quads() const = 0;
    virtual Area Extent() const = 0;
    virtual Vec2 MetresPerUnit() const { return Vec2(1); }
    virtual Vec3 Anchor() const;
    virtual const Texture* Tile() const { return nullptr; }
    virtual Vec4 RowValues(const Viewpoint& view) const { return {}; }
    // What its mirror image fades over.
    virtual Area WholeExtent() const { return Extent(); }

private:
    DrawRow PlacedRow(DrawList& list, const Viewpoint& view, const Colour& tint) const;
    Vec2 UnitSize() const;
};

}  // namespace tallivar
