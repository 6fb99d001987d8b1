/*
 * Turns a list of points into coloured joints for Band, and into the bounds around them.
 */
#include "engine/render/effects/Line.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {

void Line::Describe(Fields<Line>& f) {
    f.Base<Band>();
    f("points", &Line::points);
    f("inWorld", &Line::inWorld);
    f("closed", &Line::closed);
    f("width", &Line::width);
    f("startColour", &Line::startColour);
    f("endColour", &Line::endColour);
}
REGISTER(Line);

Vec3 Line::InWorld(Vec3 point) const { return inWorld ? point : GetObject().ToWorld(point * UnitsPerMetre()); }

Bounds Line::WorldBounds() const {
    // Starts at the first point, because a line in world space may be far from its object, whose
    // position would only enlarge the box.
    Bounds bounds = Bounds::Around(points.empty() ? GetObject().Position() : InWorld(points.front()), {});
    for (const Vec3& point : points) bounds.Include(InWorld(point));
    return BoundsAround(bounds, width);
}

void Line::AddJoints(std::vector<Joint>& joints) const {
    if (points.size() < 2) return;
    // A closed line repeats its first point as the last joint: 4 points give 5 joints, with colour
    // shares of 0, 0.25, 0.5, 0.75 and 1.
    const size_t last = closed ? points.size() : points.size() - 1;
    for (size_t i = 0; i <= last; ++i)
        joints.push_back({InWorld(points[i % points.size()]), width, Lerp(startColour, endColour, static_cast<float>(i) / last)});
}

}  // namespace tallivar
