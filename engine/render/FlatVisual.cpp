/*
 * Places flat quads on the picture and hands them to a draw list. WriteTo and WriteMirrorImage
 * fetch the quads first and leave if there are none; otherwise PlacedRow computes a row with
 * origin, axes and colour, which they adjust. The quads keep their own units, because the row's
 * axes carry the scale. WorldBounds repeats the placement in world space, so a change to one needs
 * the other.
 */
#include "engine/render/FlatVisual.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/DrawList.h"

namespace tallivar {
namespace {

constexpr Colour shadowColour{0.03f, 0.04f, 0.1f, 0.42f};
constexpr float flatLight = 5;
const Vec2 shadowShift = Vec2(5, -6) / 1080.f;  // as a fraction of the picture's height

constexpr float mirrorSquash = -0.72f;
constexpr float mirrorStrength = 0.5f;  // at the lowest point
constexpr float mirrorReach = 0.75f;    // of the height

// The minimum alpha at which a pixel counts as drawn for the depth or stencil test.
constexpr float shadowCutOff = 0.4f, mirrorCutOff = 0.6f, stencilCutOff = 0.5f;

// The direction on the picture of a direction in the world.
Vec2 Heading(const Viewpoint& view, Vec3 clipOrigin, Vec3 direction) {
    const Vec3 step = view.Direction(direction);
    // The quotient rule for xy / z, without the factor 1 / z: how the position on the picture
    // changes along the direction. Dividing by metre gives both axes the same scale.
    const Vec2 heading = Normalised((Vec2(step) - Vec2(clipOrigin) / clipOrigin.z * step.z) / view.metre);
    return heading == Vec2() ? Vec2(1, 0) : heading;
}

DrawRow ShadowOf(DrawRow row, const Viewpoint& view) {
    // The factor origin.z cancels the later perspective division, so the shift is the same at
    // every depth: at 1920 x 1080, 5 pixels right and 6 down.
    row.origin += Vec3(shadowShift * view.pixels.y * 2.f / view.pixels * row.origin.z, 0);
    row.colour = shadowColour.WithAlpha(shadowColour.a * row.colour.a);
    row.light = flatLight;
    row.values.x = shadowCutOff;
    return row;
}

}  // namespace

void FlatVisual::Describe(Fields<FlatVisual>& f) {
    f.Base<Visual>();
    f("turned", &FlatVisual::turned);
    f("hardShadow", &FlatVisual::hardShadow);
}

Vec3 FlatVisual::Anchor() const { return GetObject().Position(); }

inline Vec2 FlatVisual::UnitSize() const { return Vec2(GetObject().Scale()) * MetresPerUnit() * UnitsPerMetre(); }

Bounds FlatVisual::WorldBounds() const {
    const Area extent = Extent();
    const Vec2 unit = UnitSize(), centre = extent.Centre() * unit, size = glm::abs(extent.Size() * unit);
    if (turned == Turned::Upright) return Bounds::Around(Anchor() + Vec3(centre, 0), Vec3(size, 0));
    // The heading depends on the camera, so the box has room for every angle. Centre (1, 0) and
    // size (2, 2) give 4.47, twice the distance to the farthest corner.
    if (turned == Turned::Along) return Bounds::Around(Anchor(), Vec3(Vec2(glm::length(glm::abs(centre) * 2.f + size)), 0));

    const Vec3 right = GetObject().Right(), up = GetObject().Up();
    return Bounds::Around(Anchor() + right * centre.x + up * centre.y, glm::abs(right) * size.x + glm::abs(up) * size.y);
}

[[gnu::always_inline]] inline DrawRow FlatVisual::PlacedRow(DrawList& list, const Viewpoint& view, const Colour& tint) const {
    DrawRow row = Begin(list, tint, Tile());
    row.values = RowValues(view);
    row.origin = view.Point(Anchor());

    const Vec2 unit = UnitSize();
    if (turned == Turned::AsPlaced) {
        row.right = view.Direction(GetObject().Right()) * unit.x;
        row.up = view.Direction(GetObject().Up()) * unit.y;
    } else {
        const Vec2 heading = turned == Turned::Along ? Heading(view, row.origin, GetObject().Right()) : Vec2(1, 0);
        // With 0 as third component, the whole quad has the depth of its anchor and isn't
        // foreshortened.
        row.right = Vec3(heading * view.metre * unit.x, 0);
        row.up = Vec3(Vec2(-heading.y, heading.x) * view.metre * unit.y, 0);
    }
    return row;
}

void FlatVisual::WriteTo(DrawList& list, const Viewpoint& view, const Colour& tint) const {
    const std::span<const Quad> quads = Quads();
    if (quads.empty()) return;

    DrawRow row = PlacedRow(list, view, tint);
    if (hardShadow && turned != Turned::AsPlaced) {
        list.UseRowOnce(ShadowOf(row, view));
        list.Add(quads);
    }
    if (list.MarksStencil() && row.values == Vec4()) row.values.x = stencilCutOff;
    list.UseRow(row);
    list.Add(quads);
}

void FlatVisual::WriteMirrorImage(DrawList& list, const Viewpoint& view) const {
    const std::span<const Quad> quads = Quads();
    const Area extent = WholeExtent();
    if (quads.empty() || extent.Empty()) return;

    DrawRow row = PlacedRow(list, view, Colour::white);
    // Height counts in full on the picture, so an anchor 1 m up moves down by 1.72 m, to 0.72 m
    // below the ground.
    row.origin.y += (mirrorSquash - 1) * Anchor().y * view.metre.y;
    row.up *= mirrorSquash;

    const float strength = row.colour.a * mirrorStrength;
    row.fade = -strength / (extent.Size().y * mirrorReach);
    // Makes colour.a + fade * y equal to strength at the lowest point. With alpha 1 and y from 0
    // to 2, it falls from 0.5 to 0 at y = 1.5.
    row.colour.a = strength - row.fade * extent.min.y;

    // Drawn from front to back, and the first pixel counts, so that no arm shows through a chest. Glowing parts are left out, because they
    // would hide the others.
    if (quads.size() > 1) row.values.x = mirrorCutOff;
    list.UseRowOnce(row);
    list.AddReversed(quads);
}

}  // namespace tallivar
