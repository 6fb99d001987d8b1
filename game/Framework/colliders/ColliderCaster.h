#pragma once

#include "engine/core/Object.h"
#include "engine/ui/pointers/Hits.h"

namespace tallivar {

// Lets pointers reach objects in the world where the interface doesn't cover them. Finds the nearest collider along the main camera's ray
// whose object handles pointer signals. Other solid colliders hide what is behind them, but aren't reported themselves.
class ColliderCaster : public Object, public HitSource {
public:
    // Rays are only cast after a widget in the world has called this.
    static void Need();

    ColliderCaster() { AddHitSource(*this); }
    void AddHitsAt(Vec2 screenPoint, std::vector<Hit>& hits) override;
};

}  // namespace tallivar
