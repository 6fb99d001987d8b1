#pragma once

#include "engine/assets/Layers.h"
#include "engine/core/The.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"

namespace tallivar {

// The layers that are needed for hits, which are looked up only once. Use `The<HitLayers>()`.
struct HitLayers {
    bool IsWall(const Collider& collider) const { return walls.Has(collider.GetObject().Layer()); }

    // The layers of hurt bodies. The hero's bodies have their own layer, so that the projectiles of creatures don't have to check all other
    // creatures
    int hurt = LayerNamed("Hurt").value_or(0), heroHurt = LayerNamed("HeroHurt").value_or(0);
    // The layers that stop projectiles. The obstacles in a room aren't included, because projectiles fly over them.
    LayerMask walls = LayerMask::Named({"Scenery"});
};

}  // namespace tallivar
