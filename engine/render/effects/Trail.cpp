/*
 * Remembers where an object has been as marks with an age, and turns them into joints for Band.
 * OnLate ages the marks before it extends the trail, so a mark set in this frame still has age 0.
 * While emitting is off, marks only age, and the trail runs out by itself.
 */
#include "engine/render/effects/Trail.h"

#include <ranges>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"

namespace tallivar {

void Trail::Describe(Fields<Trail>& f) {
    f.Base<Band>();
    f("life", &Trail::life);
    f("emitting", &Trail::emitting);
    f("spacing", &Trail::spacing);
    f("width", &Trail::width);
    f("widthFactor", &Trail::widthFactor);
    f("gradient", &Trail::gradient);
}
REGISTER(Trail);

void Trail::OnLate() {
    Age(Time::Delta());
    if (emitting) Extend(GetObject().Position());
}

void Trail::OnDisabled() {
    Clear();
    Band::OnDisabled();
}

void Trail::Age(float seconds) {
    for (Mark& mark : marks_) mark.age += seconds;
    const auto living = std::ranges::find_if(marks_, [&](const Mark& mark) { return mark.age < life; });
    if (living == marks_.end()) return Clear();
    if (living == marks_.begin()) return;

    // The end moves towards the next point gradually instead of jumping there.
    Mark& end = living[-1];
    // With a life of 0.25, an end aged 0.29 and a next mark aged 0.19, the end moves 40% of the
    // way. Its age is set to life, so the next call finds it expired and moves it on.
    end = {Lerp(end.position, living->position, InverseLerp(end.age, living->age, life)), life};
    marks_.erase(marks_.begin(), living - 1);
}

void Trail::Extend(Vec3 position) {
    if (!marks_.empty() && marks_.back().position == position) return;

    // The newest point moves with the object until it is far enough from the one before.
    const size_t count = marks_.size();
    // With a spacing of 0.3 metres and marks at 0 and 0.2, an object at 0.35 replaces the second
    // mark, and only its next move adds a third.
    if (count >= 2 && glm::distance(marks_[count - 1].position, marks_[count - 2].position) < spacing * UnitsPerMetre()) marks_.pop_back();
    marks_.push_back({position});
}

Bounds Trail::WorldBounds() const {
    Bounds bounds = Bounds::Around(GetObject().Position(), {});
    for (const Mark& mark : marks_) bounds.Include(mark.position);
    return BoundsAround(bounds, widthFactor);
}

void Trail::AddJoints(std::vector<Joint>& joints) const {
    // Newest first, because a share of 0 belongs to the object's end.
    for (const Mark& mark : marks_ | std::views::reverse) {
        const float share = InverseLerp(0, life, mark.age);
        joints.push_back({mark.position, width.Evaluate(share) * widthFactor, gradient.Evaluate(share)});
    }
}

}  // namespace tallivar
