#pragma once

#include "engine/assets/Layers.h"
#include "engine/core/The.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"

namespace tallivar {

// The layers that hits are about, looked up once: `The<HitLayers>()`.
struct HitLayers {
    bool IsWall(const Collider& collider) const { return walls.Has(collider.GetObject().Layer()); }

    // Hurt bodies. The hero's have a layer of their own, so that a creature's shot needn't search the whole crowd
    int hurt = LayerNamed("Hurt").value_or(0), heroHurt = LayerNamed("HeroHurt").value_or(0);
    // Props are on another layer: shots fly over them.
    LayerMask walls = LayerMask::Named({"Scenery"});
};

}  // namespace tallivar
