#include "engine/physics/Physics.h"

#include "engine/physics/Body.h"
#include "engine/physics/PhysicsWorld.h"

namespace tallivar {
namespace {

// Limits the length of rays, because an infinite one has no bounding box.
constexpr float farthest = 1e6f;

template <class Visit>
void ForEachHit(const PlacedShape& shape, Vec3 direction, float length, const ColliderFilter& filter, Visit visit) {
    direction = Normalised(direction);
    length = std::min(length, farthest);
    if (direction == Vec3(0) || length < 0) return;
    Bounds way = shape.WorldBounds();
    way = {way.min + glm::min(direction * length, 0.f), way.max + glm::max(direction * length, 0.f)};
    The<PhysicsWorld>().Lists().Near(way, filter.layers, [&](const ColliderLists::Entry& entry) {
        if (!filter.Passes(*entry.collider)) return;
        if (const auto hit = Sweep(shape, direction, length, entry.Placed()))
            visit(RayHit{entry.collider, hit->distance, hit->point, hit->normal});
    });
}

template <class Visit>
void ForEachOverlap(const PlacedShape& shape, const ColliderFilter& filter, Visit visit) {
    The<PhysicsWorld>().Lists().Near(shape.WorldBounds(), filter.layers, [&](const ColliderLists::Entry& entry) {
        if (filter.Passes(*entry.collider) && Overlap(shape, entry.Placed())) visit(entry.collider);
    });
}

}  // namespace

ColliderFilter ColliderFilter::SolidsOnly() const {
    ColliderFilter narrower = *this;
    narrower.volumes = false;
    return narrower;
}

ColliderFilter ColliderFilter::Ignoring(std::span<const Ref<SceneObject>> objects) const {
    ColliderFilter narrower = *this;
    narrower.ignored = objects;
    return narrower;
}

bool ColliderFilter::Passes(const Collider& collider) const {
    if (collider.IsVolume() && !volumes) return false;
    return std::ranges::none_of(ignored, [&](const Ref<SceneObject>& object) {
        return object == &collider.GetObject() || (collider.GetBody() && object == &collider.GetBody()->GetObject());
    });
}

Vec3 Physics::Gravity() { return The<PhysicsWorld>().Gravity(); }

LayerMask Physics::WhomMeets(int layer) { return The<PhysicsWorld>().WhomMeets(layer); }

std::optional<RayHit> Physics::Cast(const Ray& ray, float length, const ColliderFilter& filter) {
    return Cast(PlacedShape::Sphere(ray.origin, 0), ray.direction, length, filter);
}

std::optional<RayHit> Physics::Cast(const PlacedShape& shape, Vec3 direction, float length, const ColliderFilter& filter) {
    std::optional<RayHit> first;
    ForEachHit(shape, direction, length, filter, [&](const RayHit& hit) {
        if (!first || std::pair(hit.distance, hit.collider.Id()) < std::pair(first->distance, first->collider.Id())) first = hit;
    });
    return first;
}

void Physics::CastAll(const PlacedShape& shape, Vec3 direction, float length, std::vector<RayHit>& hits, const ColliderFilter& filter) {
    hits.clear();
    ForEachHit(shape, direction, length, filter, [&](const RayHit& hit) { hits.push_back(hit); });
    std::ranges::sort(hits, {}, [](const RayHit& hit) { return hit.collider.Id(); });
}

int Physics::Overlap(const PlacedShape& shape, std::span<Collider*> buffer, const ColliderFilter& filter) {
    size_t count = 0;
    ForEachOverlap(shape, filter, [&](Collider* collider) {
        if (count < buffer.size()) buffer[count++] = collider;
    });
    std::ranges::sort(buffer.first(count), {}, &Collider::Id);
    return count;
}

void Physics::OverlapAll(const PlacedShape& shape, std::vector<Collider*>& found, const ColliderFilter& filter) {
    found.clear();
    ForEachOverlap(shape, filter, [&](Collider* collider) { found.push_back(collider); });
    std::ranges::sort(found, {}, &Collider::Id);
}

bool Physics::AnyOverlap(const PlacedShape& shape, const ColliderFilter& filter) {
    Collider* one[1];
    return Overlap(shape, one, filter) > 0;
}

}  // namespace tallivar
