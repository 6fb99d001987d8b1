#pragma once

#include "engine/core/Object.h"
#include "engine/ui/pointers/Hits.h"

namespace tallivar {

// Lets pointers reach things in the world, where the interface leaves a gap: the nearest collider along the main camera's ray whose object
// takes pointer signals. Other solid colliders hide what is behind them, but count as nothing: a pointer on the ground is free.
class ColliderCaster : public Object, public HitSource {
public:
    // No ray is cast until the first widget in the world asks for that.
    static void Need();

    ColliderCaster() { AddHitSource(*this); }
    void AddHitsAt(Vec2 screenPoint, std::vector<Hit>& hits) override;
};

}  // namespace tallivar
