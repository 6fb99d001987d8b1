/*
 * Supplies the flat visuals that consist of one quad painted by a shader. PaintedVisual builds the
 * quad from Extent, and FlatVisual::WriteTo draws it with the Tile and RowValues of the subclass.
 * Wetness and light strength reach the shader as a factor on the tint's alpha.
 */
#include "engine/render/Scenery.h"

#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/stage/MirrorImages.h"

namespace tallivar {
namespace {

// On the layer Ground, lights are drawn first, then warnings (at 0), then all shadows.
constexpr int lightsOrder = -100, shadowsOrder = 100;

}  // namespace

PaintedVisual::PaintedVisual(const char* shader, DrawLayer onLayer, Turned how) : FlatVisual(shader) {
    layer = onLayer;
    turned = how;
}

std::span<const Quad> PaintedVisual::Quads() const {
    // The span points into this object, and the next call overwrites the quad.
    quad_ = PlainQuad(Extent());
    return {&quad_, 1};
}

void Tiles::Describe(Fields<Tiles>& f) {
    f.Base<FlatVisual>();
    f("picture", &Tiles::picture);
    f("area", &Tiles::area);
}
REGISTER(Tiles);

// Without a repeating picture there are no quads, so WriteTo returns before it calls Tile and
// RowValues, which need Shown() not to be null.
std::span<const Quad> Tiles::Quads() const { return Shown() && Shown()->Repeats() ? PaintedVisual::Quads() : std::span<const Quad>(); }

Vec4 Tiles::RowValues(const Viewpoint&) const {
    const Area frame = Shown()->Frame() * (1 / drawingUnitsPerMetre);
    const Vec4 window = Value(values::baseMapWindow).vector;
    // Maps metres to repeats of the picture, with frame.min at the window's start. With a window
    // of (1, 1, 0, 0) and a frame from 0 to 200 drawing units, scale is 0.5, so 3 m is 1.5
    // repeats.
    const Vec2 scale = Vec2(window) / frame.Size(), start = Vec2(window.z, window.w) - frame.min * scale;
    // Texture rows are counted from the top.
    return {scale.x, -scale.y, start.x, 1 - start.y};
}

void WetFloor::Describe(Fields<WetFloor>& f) {
    f.Base<FlatVisual>();
    f("wet", &WetFloor::wet);
    f("area", &WetFloor::area);
}
REGISTER(WetFloor);

void WetFloor::WriteTo(DrawList& list, const Viewpoint& view, const Colour& tint) const {
    PaintedVisual::WriteTo(list, view, tint.WithAlpha(tint.a * wet));
}

const Texture* WetFloor::Tile() const { return The<MirrorImages>().Picture(); }

GroundSpot::GroundSpot(const char* shader, int ownOrder) : PaintedVisual(shader, DrawLayer::Ground, Turned::Upright) { SetOrder(ownOrder); }

// Unless hosted, the spot stays at height 0 while its object rises.
Vec3 GroundSpot::Anchor() const { return IsHosted() ? GetObject().Position() : GetObject().Position() * Vec3(1, 0, 1); }

ContactShadow::ContactShadow() : GroundSpot("contact_shadow", shadowsOrder) { colour = Colour::Hex(0x060918); }

void ContactShadow::Describe(Fields<ContactShadow>& f) {
    // Based on Visual directly, which leaves out the fields turned and hardShadow that FlatVisual
    // describes.
    f.Base<Visual>();
    f("radius", &ContactShadow::radius);
}
REGISTER(ContactShadow);

GroundLight::GroundLight() : GroundSpot("ground_light", lightsOrder) {}

void GroundLight::Describe(Fields<GroundLight>& f) {
    f.Base<Visual>();
    f("reach", &GroundLight::reach);
    f("strength", &GroundLight::strength);
}
REGISTER(GroundLight);

void GroundLight::WriteTo(DrawList& list, const Viewpoint& view, const Colour& tint) const {
    GroundSpot::WriteTo(list, view, tint.WithAlpha(tint.a * strength));
}

}  // namespace tallivar
