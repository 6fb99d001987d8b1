// Parts of a room that aren't single upright drawings: paving, wet floors, and shadows and lights on the ground.
#pragma once

#include "engine/render/FlatVisual.h"
#include "engine/render/Sprite.h"

namespace tallivar {

// A flat visual whose shader paints a single quad.
class PaintedVisual : public FlatVisual {
public:
    bool HasMirrorImage() const override { return false; }

protected:
    PaintedVisual(const char* shader, DrawLayer onLayer, Turned how);
    std::span<const Quad> Quads() const override;

private:
    mutable Quad quad_;
};

// A drawing that repeats over an area, such as paving, a kerb or a backdrop. The pattern starts at the object, so it moves with the room.
class Tiles : public PaintedVisual {
public:
    Tiles() : PaintedVisual("tile", DrawLayer::Floor, Turned::AsPlaced) {}
    static void Describe(Fields<Tiles>& f);

    AssetRef<Sprite> picture;
    Area area;  // the rectangle that the tiles cover, in metres from the object

protected:
    std::span<const Quad> Quads() const override;
    Area Extent() const override { return area; }
    const Texture* Tile() const override { return Shown()->Tile(); }
    Vec4 RowValues(const Viewpoint& view) const override;

private:
    const Sprite* Shown() const { return BaseMap() ? BaseMap() : picture.Get(); }
};

// A wet floor that reflects everything upright on the layer Stage. Its object lies on the ground like the paving.
class WetFloor final : public PaintedVisual {
public:
    WetFloor() : PaintedVisual("wet_floor", DrawLayer::Floor, Turned::AsPlaced) {}
    static void Describe(Fields<WetFloor>& f);

    float wet = 0.5f;
    Area area;  // the rectangle that the floor covers, in metres from the object

    void WriteTo(DrawList& list, const Viewpoint& view, const Colour& tint = Colour::white) const override;

protected:
    Area Extent() const override { return area; }
    const Texture* Tile() const override;
    Vec4 RowValues(const Viewpoint& view) const override { return {view.pixels, 0, 0}; }
};

// A soft ellipse on the ground below the object, whatever the object's height.
class GroundSpot : public PaintedVisual {
protected:
    GroundSpot(const char* shader, int ownOrder);

    Area Extent() const override { return {Vec2(-1), Vec2(1)}; }
    Vec3 Anchor() const override;
    bool TellsWatchers() const override { return false; }
};

// The dark spot below something that stands on the ground.
class ContactShadow : public GroundSpot {
public:
    ContactShadow();
    static void Describe(Fields<ContactShadow>& f);

    float radius = 0.5f;

protected:
    Vec2 MetresPerUnit() const override { return {radius, radius * 0.36f}; }
};

// Light on the ground in an effect's colour.
class GroundLight : public GroundSpot {
public:
    GroundLight();
    static void Describe(Fields<GroundLight>& f);

    float reach = 2;
    float strength = 0.5f;

    void WriteTo(DrawList& list, const Viewpoint& view, const Colour& tint = Colour::white) const override;

protected:
    Vec2 MetresPerUnit() const override { return {reach, reach * 0.62f}; }
};

}  // namespace tallivar
