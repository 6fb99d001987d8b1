#pragma once

#include <span>

#include "engine/render/Vertex.h"
#include "engine/render/Visual.h"

namespace tallivar {

enum class Turned {
    AsPlaced,  // with the object's rotation, visible from both sides: marks on the ground, effects attached to a model
    Upright,   // uses only position and scale; a negative x scale mirrors it
    Along,     // faces the camera, with its x axis in the direction of the object's right axis on the picture: projectiles, sparks
};
ENUM_NAMES(Turned, AsPlaced, Upright, Along);

// A flat visual: quads in a plane through its object.
class FlatVisual : public Visual {
public:
    static void Describe(Fields<FlatVisual>& f);

    Turned turned = Turned::Upright;
    // Adds a hard shadow behind the picture, as figures have. Not possible with AsPlaced.
    bool hardShadow = false;

    Bounds WorldBounds() const override;
    void WriteTo(DrawList& list, const Viewpoint& view, const Colour& tint = Colour::white) const override;
    bool HasMirrorImage() const override { return turned == Turned::Upright; }
    void WriteMirrorImage(DrawList& list, const Viewpoint& view) const override;

protected:
    using Visual::Visual;

    // What a subclass draws. The quads and their extent are in units of its own choice, which MetresPerUnit converts.
    virtual std::span<const Quad> Quads() const = 0;
    virtual Area Extent() const = 0;
    virtual Vec2 MetresPerUnit() const { return Vec2(1); }
    virtual Vec3 Anchor() const;
    virtual const Texture* Tile() const { return nullptr; }
    virtual Vec4 RowValues(const Viewpoint& view) const { return {}; }
    // The extent over which the reflection on a wet floor fades.
    virtual Area WholeExtent() const { return Extent(); }

private:
    DrawRow PlacedRow(DrawList& list, const Viewpoint& view, const Colour& tint) const;
    Vec2 UnitSize() const;
};

}  // namespace tallivar
