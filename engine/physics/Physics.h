#pragma once

#include <optional>
#include <span>
#include <vector>

#include "engine/assets/Layers.h"
#include "engine/core/Ref.h"
#include "engine/physics/Collider.h"

namespace tallivar {

struct RayHit {
    Ref<Collider> collider;
    float distance = 0;
    Vec3 point, normal;
};

// Selects the colliders that a query finds.
struct ColliderFilter {
    ColliderFilter(LayerMask layers = LayerMask::All()) : layers(layers) {}
    ColliderFilter SolidsOnly() const;
    // Excludes the colliders on these objects, and those of their bodies. The list must outlive the query.
    ColliderFilter Ignoring(std::span<const Ref<SceneObject>> objects) const;
    bool Passes(const Collider& collider) const;

    LayerMask layers;
    bool volumes = true;
    std::span<const Ref<SceneObject>> ignored;
};

// Searches for colliders. They include everything that was moved, created or removed before the call. Results are in order of creation, so
// that scripts are repeatable. Rays and moving shapes ignore the colliders in which they start. Of several hits at the same distance, the
// oldest collider counts.
class Physics {
public:
    static Vec3 Gravity();
    static LayerMask WhomMeets(int layer);

    // Finds the first collider on the way of a ray or a moving shape. The direction doesn't need a length of 1.
    static std::optional<RayHit> Cast(const Ray& ray, float length, const ColliderFilter& filter = {});
    static std::optional<RayHit> Cast(const PlacedShape& shape, Vec3 direction, float length, const ColliderFilter& filter = {});
    // Finds every collider on the way of a moving shape. Clears the list first.
    static void CastAll(const PlacedShape& shape, Vec3 direction, float length, std::vector<RayHit>& hits,
                        const ColliderFilter& filter = {});

    // Writes the colliders that overlap a shape into the buffer, and returns their number. If the buffer is full, some may be missing.
    static int Overlap(const PlacedShape& shape, std::span<Collider*> buffer, const ColliderFilter& filter = {});
    // Finds all colliders that overlap a shape. Clears the list first.
    static void OverlapAll(const PlacedShape& shape, std::vector<Collider*>& found, const ColliderFilter& filter = {});
    static bool AnyOverlap(const PlacedShape& shape, const ColliderFilter& filter = {});
};

}  // namespace tallivar
