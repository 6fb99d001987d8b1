// What a room is made of besides its cut-outs.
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

// A drawing that repeats over an area: paving, a kerb, a backdrop. The pattern starts at its object, so a room can stand anywhere.
class Tiles : public PaintedVisual {
public:
    Tiles() : PaintedVisual("tile", DrawLayer::Floor, Turned::AsPlaced) {}
    static void Describe(Fields<Tiles>& f);

    AssetRef<Sprite> picture;
    Area area;  // metres

protected:
    std::span<const Quad> Quads() const override;
    Area Extent() const override { return area; }
    const Texture* Tile() const override { return Shown()->Tile(); }
    Vec4 RowValues(const Viewpoint& view) const override;

private:
    const Sprite* Shown() const { return BaseMap() ? BaseMap() : picture.Get(); }
};

// The wet of a floor, in which everything that stands upright on Stage shows upside down. Its object lies on the ground as the paving does.
class WetFloor final : public PaintedVisual {
public:
    WetFloor() : PaintedVisual("wet_floor", DrawLayer::Floor, Turned::AsPlaced) {}
    static void Describe(Fields<WetFloor>& f);

    float wet = 0.5f;
    Area area;  // metres

    void WriteTo(DrawList& list, const Viewpoint& view, const Colour& tint = Colour::white) const override;

protected:
    Area Extent() const override { return area; }
    const Texture* Tile() const override;
    Vec4 RowValues(const Viewpoint& view) const override { return {view.pixels, 0, 0}; }
};

// A soft ellipse on the ground below its object, however high that flies.
class GroundSpot : public PaintedVisual {
protected:
    GroundSpot(const char* shader, int ownOrder);

    Area Extent() const override { return {Vec2(-1), Vec2(1)}; }
    Vec3 Anchor() const override;
    bool TellsWatchers() const override { return false; }
};

// The dark spot that sets a thing down on the stones.
class ContactShadow : public GroundSpot {
public:
    ContactShadow();
    static void Describe(Fields<ContactShadow>& f);

    float radius = 0.5f;

protected:
    Vec2 MetresPerUnit() const override { return {radius, radius * 0.36f}; }
};

// The light that an effect throws on the stones, in its colour.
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
