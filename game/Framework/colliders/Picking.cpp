/*
 * Casts a ray from a point of the screen and reports which objects it meets. PicksAt gathers the
 * hits on both kinds of collider in one list sorted by distance, and the four PickObject functions
 * call it and keep one kind. The finger functions build on those four, so flat colliders win there
 * whatever their distance. An object with several colliders can appear several times.
 */
#include "game/Framework/colliders/Picking.h"

#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Physics.h"
#include "game/Framework/colliders/FlatCollider.h"

namespace tallivar {
namespace {

// Longer than any room.
constexpr float rayLength = 1000;

LayerMask MaskOf(std::string_view layerName) { return layerName.empty() ? LayerMask::All() : LayerMask::Named({layerName}); }

std::vector<SceneObject*> ObjectsAmong(const Scratch<PickedCollider>& picks, bool flat) {
    std::vector<SceneObject*> objects;
    for (const PickedCollider& pick : picks) {
        if (pick.isFlat == flat) objects.push_back(pick.object);
    }
    return objects;
}

// The first match is the nearest only because PicksAt keeps its list sorted.
SceneObject* NearestAmong(const Scratch<PickedCollider>& picks, bool flat) {
    const auto nearest = std::ranges::find(*picks, flat, &PickedCollider::isFlat);
    return nearest == picks.end() ? nullptr : nearest->object;
}

}  // namespace

Scratch<PickedCollider> PicksAt(Vec2 screenPos, const Camera* camera, LayerMask layers) {
    Scratch<PickedCollider> picks;
    if (!camera) return picks;
    // Inserts behind picks of equal distance, so after hits at 5, 2 and 5 the list holds 2, the
    // first 5, then the second 5. A flat collider thus comes before a spatial one at the same
    // distance.
    const auto add = [&](const PickedCollider& pick) {
        picks->insert(std::ranges::upper_bound(*picks, pick.distance, {}, &PickedCollider::distance), pick);
    };
    const Ray ray = camera->RayThrough(screenPos);

    for (const FlatCollider* flat : FlatCollider::All()) {
        if (!layers.Has(flat->GetObject().Layer())) continue;
        if (const std::optional<float> distance = flat->Cast(ray)) add({&flat->GetObject(), *distance, true, !flat->isTrigger});
    }
    // A sphere of radius 0 swept along the ray acts as the ray itself. Hits beyond rayLength are
    // left out, a limit that the loop over flat colliders doesn't set.
    Scratch<RayHit> hits;
    Physics::CastAll(PlacedShape::Sphere(ray.origin, 0), ray.direction, rayLength, *hits, layers);
    for (const RayHit& hit : hits) add({&hit.collider->GetObject(), hit.distance, false, !hit.collider->IsVolume()});
    return picks;
}

SceneObject* PickObject(Vec2 screenPos, const Camera* camera, LayerMask layers) {
    return NearestAmong(PicksAt(screenPos, camera, layers), false);
}

std::vector<SceneObject*> PickObjects(Vec2 screenPos, const Camera* camera, LayerMask layers) {
    return ObjectsAmong(PicksAt(screenPos, camera, layers), false);
}

SceneObject* PickObject2D(Vec2 screenPos, const Camera* camera, LayerMask layers) {
    return NearestAmong(PicksAt(screenPos, camera, layers), true);
}

std::vector<SceneObject*> PickObjects2D(Vec2 screenPos, const Camera* camera, LayerMask layers) {
    return ObjectsAmong(PicksAt(screenPos, camera, layers), true);
}

SceneObject* GetPickByFinger(Vec2 fingerPos, LayerMask layers) {
    SceneObject* flat = PickObject2D(fingerPos, Camera::Main(), layers);
    return flat ? flat : PickObject(fingerPos, Camera::Main(), layers);
}

std::vector<SceneObject*> GetPicksByFinger(Vec2 fingerPos, LayerMask layers) {
    std::vector<SceneObject*> objects = PickObjects2D(fingerPos, Camera::Main(), layers);
    // Each half is sorted by itself, so a flat pick at 50 stands before a spatial one at 2.
    std::ranges::copy(PickObjects(fingerPos, Camera::Main(), layers), std::back_inserter(objects));
    return objects;
}

SceneObject* GetPickByFinger(Vec2 fingerPos, std::string_view layerName) { return GetPickByFinger(fingerPos, MaskOf(layerName)); }

std::vector<SceneObject*> GetPicksByFinger(Vec2 fingerPos, std::string_view layerName) {
    return GetPicksByFinger(fingerPos, MaskOf(layerName));
}

Component* AnyColliderOf(const SceneObject& object) {
    if (Collider* collider = object.Get<Collider>()) return collider;
    return object.Get<FlatCollider>();
}

}  // namespace tallivar
