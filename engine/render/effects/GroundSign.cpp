/*
 * Draws a sector or a lane on the ground as a single quad, and answers questions about the area it
 * covers. Extent gives the quad in metres, while PlaceRow fills the row that carries the matching
 * axes, sizes and fill. With rimOf set, all of these come from the other sign, and this one adds
 * its own colour.
 */
#include "engine/render/effects/GroundSign.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {
namespace {

constexpr float edgeMargin = 0.1f;  // metres; half of the line is outside

// Half of the opening in radians. 360 degrees and more give pi, for which Size returns pi *
// radius².
float HalfOpeningOf(const GroundSign& sector) { return Radians(std::min(sector.angle, 360.f)) / 2; }

}  // namespace

GroundSign::GroundSign() : Visual("ground_sign") {
    layer = DrawLayer::Ground;
    colour = Colour::Hex(0xff5a24);
}

void GroundSign::Describe(Fields<GroundSign>& f) {
    f.Base<Visual>();
    f("shape", &GroundSign::shape);
    f("radius", &GroundSign::radius);
    f("innerRadius", &GroundSign::innerRadius);
    f("angle", &GroundSign::angle);
    f("length", &GroundSign::length);
    f("width", &GroundSign::width);
    f("fill", &GroundSign::fill);
    f("rimOf", &GroundSign::rimOf);
    f("stains", &GroundSign::stains);
}
REGISTER(GroundSign);

bool GroundSign::Covers(Vec3 point) const {
    const Vec3 way = GetObject().ToLocal(point);
    if (shape == Shape::Lane) return way.x >= 0 && way.x <= length && std::abs(way.z) <= width / 2;
    // atan2 gets x before z, so the angle is 0 on the forward axis and grows equally to both
    // sides.
    return std::hypot(way.x, way.z) <= radius && std::abs(std::atan2(way.x, way.z)) <= HalfOpeningOf(*this);
}

Vec3 GroundSign::Middle() const {
    if (shape == Shape::Lane) return GetObject().ToWorld({length / 2, 0, 0});
    return angle >= 360 ? GetObject().Position() : GetObject().ToWorld({0, 0, radius / 2});
}

float GroundSign::Size() const { return shape == Shape::Lane ? length * width : radius * radius * HalfOpeningOf(*this); }

Bounds GroundSign::WorldBounds() const {
    const GroundSign& sign = rimOf ? *rimOf : *this;
    const Vec3 scale = glm::abs(sign.GetObject().Scale());
    // The box is centred on the object and has to hold the sign in any direction, so this is the
    // distance to the furthest corner: hypot(4, 0.5), about 4.03, for a lane of 4 by 1.
    const float reach = sign.shape == Shape::Lane ? std::hypot(sign.length, sign.width / 2) : sign.radius;
    const float across = 2 * (reach + edgeMargin) * std::max(scale.x, scale.z) * UnitsPerMetre();
    return Bounds::Around(sign.GetObject().Position(), {across, 0, across});
}

Area GroundSign::Extent() const {
    if (shape == Shape::Lane) return {{-width / 2, 0}, {width / 2, length}};
    // At 90 degrees the sides are at 0.71 * radius and the bottom is at 0. From 180 degrees on,
    // the sides stay at the full radius and the bottom drops, to -0.71 * radius at 270.
    const float halfOpening = HalfOpeningOf(*this), side = radius * std::sin(std::min(halfOpening, pi / 2));
    return {{-side, radius * std::min(std::cos(halfOpening), 0.f)}, {side, radius}};
}

// A canvas has no ground, so the sign is drawn flat on it.
void GroundSign::PlaceRow(DrawRow& row, const Viewpoint& view) const {
    const SceneObject& object = GetObject();
    row.origin = view.Point(object.Position());
    row.right = view.Direction(object.Right()) * object.Scale().x * UnitsPerMetre();
    row.up = view.Direction(IsHosted() ? object.Up() * object.Scale().y : object.Forward() * object.Scale().z) * UnitsPerMetre();
    if (shape == Shape::Lane) {
        // Extent has the length of a lane on its y axis, but a lane runs along the object's right
        // axis, so the two change places.
        std::swap(row.right, row.up);
        row.values = {length, width, 0, Clamp01(fill)};
    } else {
        row.values = {radius, innerRadius, HalfOpeningOf(*this), Clamp01(fill)};
    }
}

void GroundSign::WriteTo(DrawList& list, const Viewpoint& view, const Colour& tint) const {
    // Only one step is followed: Extent and PlaceRow don't look at the other sign's own rimOf.
    const GroundSign& sign = rimOf ? *rimOf : *this;
    const Area extent = sign.Extent();
    if (extent.Empty() || (rimOf && !rimOf->IsActiveAndEnabled())) return;

    DrawRow row = Begin(list, tint);
    // Lets the rim fade together with its sign.
    if (rimOf) row.colour.a *= rimOf->colour.a;
    sign.PlaceRow(row, view);
    list.UseRow(row);
    const std::uint8_t part = !rimOf ? 0 : stains ? 2 : 1;
    for (Vertex& corner : list.Add(PlainQuad({extent.min - edgeMargin, extent.max + edgeMargin}))) corner.free = part;
}

}  // namespace tallivar
