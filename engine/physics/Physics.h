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

// Which colliders a query sees.
struct ColliderFilter {
    ColliderFilter(LayerMask layers = LayerMask::All()) : layers(layers) {}
    ColliderFilter SolidsOnly() const;
    // Leaves out the colliders on these objects, and those of their bodies. The list must outlive the query.
    ColliderFilter Ignoring(std::span<const Ref<SceneObject>> objects) const;
    bool Passes(const Collider& collider) const;

    LayerMask layers;
    bool volumes = true;
    std::span<const Ref<SceneObject>> ignored;
};

// Questions to the world. They see what moved, appeared or went a line earlier, and answer in order of creation, so that a script replays.
// Rays and sweeps don't see what they start in; of equally near hits the oldest counts.
class Physics {
public:
    static Vec3 Gravity();
    static bool LayersMeet(int layer, int other);

    // The direction need not have length 1.
    static std::optional<RayHit> Cast(const Ray& ray, float length, const ColliderFilter& filter = {});
    static std::optional<RayHit> Cast(const PlacedShape& shape, Vec3 direction, float length, const ColliderFilter& filter = {});
    // Every collider on the way. The list is emptied first.
    static void CastAll(const PlacedShape& shape, Vec3 direction, float length, std::vector<RayHit>& hits,
                        const ColliderFilter& filter = {});

    // Answers how many were written. A full buffer may have missed some.
    static int Overlap(const PlacedShape& shape, std::span<Collider*> buffer, const ColliderFilter& filter = {});
    // Misses none. The list is emptied first.
    static void OverlapAll(const PlacedShape& shape, std::vector<Collider*>& found, const ColliderFilter& filter = {});
    static bool AnyOverlap(const PlacedShape& shape, const ColliderFilter& filter = {});
};

}  // namespace tallivar
