#include "engine/physics/Sensors.h"

#include "engine/core/fields/Fields.h"
#include "engine/physics/Body.h"

namespace tallivar {

REGISTER(RaySensor);
REGISTER(RangeSensor);
REGISTER(SightSensor);

void Sensor::Describe(Fields<Sensor>& f) {
    f("layers", &Sensor::layers);
    f("seesVolumes", &Sensor::seesVolumes);
    f("ignored", &Sensor::ignored);
    f("finds", &Sensor::finds);
}

const SensorSignal* Sensor::Nearest() const {
    const Vec3 here = GetObject().Position();
    const auto distance = [here](const SensorSignal& signal) { return SquaredLength(signal.bounds.Nearest(here) - here); };
    const SensorSignal* nearest = nullptr;
    for (const SensorSignal& signal : signals_) {
        if (signal.object && (!nearest || distance(signal) < distance(*nearest))) nearest = &signal;
    }
    return nearest;
}

ColliderFilter Sensor::Filter() const {
    const ColliderFilter filter = ColliderFilter(layers).Ignoring(ignored);
    return seesVolumes ? filter : filter.SolidsOnly();
}

void Sensor::Report(const Collider& collider) {
    const Component* const found = finds == SensorFinds::Bodies ? static_cast<const Component*>(collider.GetBody()) : &collider;
    if (!found) return;
    const Bounds bounds = collider.WorldBounds();
    const auto known = std::ranges::find(signals_, Ref(found->GetObject()), &SensorSignal::object);
    if (known == signals_.end()) return signals_.push_back({found->GetObject(), 1, bounds});
    known->bounds.Include(bounds.min);
    known->bounds.Include(bounds.max);
}

void RaySensor::Describe(Fields<RaySensor>& f) {
    f.Base<Sensor>();
    f("direction", &RaySensor::direction);
    f("length", &RaySensor::length);
    f("radius", &RaySensor::radius);
    f("height", &RaySensor::height);
}

void RaySensor::Pulse() {
    const glm::mat3 axes = glm::mat3_cast(GetObject().Rotation());
    const PlacedShape feeler{GetObject().Position(), axes, {0, std::max(height, 0.f) / 2, 0}, radius};
    hit_ = Physics::Cast(feeler, axes[static_cast<int>(direction)], length, Filter());
    partOfLength_ = hit_ && length > 0 ? hit_->distance / length : 1;
    signals_.clear();
    if (hit_) Report(*hit_->collider);
}

void RangeSensor::Describe(Fields<RangeSensor>& f) {
    f.Base<Sensor>();
    Shape::DescribeIn(f);
}

void RangeSensor::Pulse() {
    Physics::OverlapAll(shape.Placed(GetObject().Position(), GetObject().Rotation(), Vec3(1)), found_, Filter());
    signals_.clear();
    for (const Collider* collider : found_) Report(*collider);
}

void SightSensor::Describe(Fields<SightSensor>& f) {
    f.Base<Sensor>();
    f("range", &SightSensor::range);
    f("distance", &SightSensor::distance);
    f("blockedBy", &SightSensor::blockedBy);
}

void SightSensor::Pulse() {
    signals_.clear();
    sights_.clear();
    if (!range) return;
    const Vec3 eye = GetObject().Position();
    for (const SensorSignal& signal : range->Signals()) {
        if (!signal.object || !layers.Has(signal.object->Layer()) || std::ranges::count(ignored, signal.object) > 0) continue;
        const Ray ray{eye, signal.bounds.Centre() - eye};
        const bool visible = glm::distance(signal.bounds.Nearest(eye), eye) <= distance && IsWayFree(ray, *signal.object);
        sights_.push_back({signal, ray, visible});
        if (visible) signals_.push_back(signal);
    }
}

void SightSensor::PulseAll() {
    if (range) range->Pulse();
    Pulse();
}

// The target doesn't hide itself, and objects that either sensor ignores don't hide it.
bool SightSensor::IsWayFree(const Ray& ray, const SceneObject& target) {
    const ColliderFilter filter = ColliderFilter(blockedBy).SolidsOnly().Ignoring(range->ignored);
    Physics::CastAll(PlacedShape::Sphere(ray.origin, 0), ray.direction, glm::length(ray.direction), inTheWay_, filter);
    const ColliderFilter minded = ColliderFilter().Ignoring(ignored);
    const auto hides = [&](const RayHit& hit) { return minded.Passes(*hit.collider) && !hit.collider->GetObject().IsWithin(target); };
    return std::ranges::none_of(inTheWay_, hides);
}

}  // namespace tallivar
