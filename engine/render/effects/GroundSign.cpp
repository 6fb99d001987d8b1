#include "engine/render/effects/GroundSign.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/DrawList.h"

namespace tallivar {
namespace {

constexpr float edgeMargin = 0.1f;  // metres; the line lies half outside

}  // namespace

GroundSign::GroundSign() : Visual("ground_sign") {
    layer = DrawLayer::Ground;
    colour = Colour::Hex(0xff5a24);
}

void GroundSign::Describe(Fields<GroundSign>& f) {
    f.Base<Visual>();
    f("radius", &GroundSign::radius);
    f("innerRadius", &GroundSign::innerRadius);
    f("angle", &GroundSign::angle);
    f("fill", &GroundSign::fill);
}
REGISTER(GroundSign);

Bounds GroundSign::WorldBounds() const {
    const Vec3 scale = glm::abs(GetObject().Scale());
    const float across = 2 * (radius + edgeMargin) * std::max(scale.x, scale.z) * UnitsPerMetre();
    return Bounds::Around(GetObject().Position(), {across, 0, across});
}

void GroundSign::WriteTo(DrawList& list, const Viewpoint& view, const Colour& tint) const {
    if (radius <= 0 || angle <= 0) return;
    const SceneObject& object = GetObject();
    const float halfOpening = Radians(std::min(angle, 360.f)) / 2;

    // A canvas has no ground, so there it lies in the picture and points up.
    DrawRow row = Begin(list, tint);
    row.origin = view.Point(object.Position());
    row.right = view.Direction(object.Right()) * object.Scale().x * UnitsPerMetre();
    row.up = view.Direction(IsHosted() ? object.Up() * object.Scale().y : object.Forward() * object.Scale().z) * UnitsPerMetre();
    row.values = {radius, innerRadius, halfOpening, Clamp01(fill)};
    list.UseRow(row);

    const float side = radius * std::sin(std::min(halfOpening, pi / 2)), behind = radius * std::min(std::cos(halfOpening), 0.f);
    list.Add(PlainQuad({Vec2(-side, behind) - edgeMargin, Vec2(side, radius) + edgeMargin}));
}

}  // namespace tallivar
