/*
 * Answers the pilot's questions about a glance already taken: whether a warning covers a point,
 * how far an obstacle is, and which element has a name or the focus.
 */
#include "tests/screens/run/pilot/Glance.h"

#include <algorithm>

namespace tallivar {

bool Glance::Warning::Covers(Vec2 point, float margin) const {
    const Vec2 offset = point - place;
    const float along = glm::dot(offset, direction), across = std::abs(offset.x * direction.y - offset.y * direction.x);
    // A lane starts at its place, so points behind it are outside, but for the margin.
    if (width > 0) return along > -margin && along < reach + margin && across < width / 2 + margin;

    const float distance = glm::length(offset);
    if (distance > reach + margin) return false;
    // The margin widens the sector by the angle it fills at that distance. The test before it
    // keeps the ratio under 1, where asin is defined.
    return distance <= margin || std::atan2(across, along) <= Radians(angle / 2) + std::asin(margin / distance);
}

float Glance::Obstacle::DistanceTo(Vec2 point) const {
    const Vec2 line = to - from;
    // A line of no length is a circle, and must not divide by 0.
    const float share = SquaredLength(line) > 0 ? Clamp01(glm::dot(point - from, line) / SquaredLength(line)) : 0;
    return glm::distance(point, from + line * share) - radius;
}

const Glance::Element* Glance::Window::Find(std::string_view elementName) const {
    const auto found = std::ranges::find(elements, elementName, &Element::name);
    return found == elements.end() ? nullptr : &*found;
}

const Glance::Element* Glance::Window::Focus() const {
    const auto found = std::ranges::find(elements, true, &Element::hasFocus);
    return found == elements.end() ? nullptr : &*found;
}

}  // namespace tallivar
