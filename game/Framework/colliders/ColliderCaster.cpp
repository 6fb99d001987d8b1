#include "game/Framework/colliders/ColliderCaster.h"

#include "engine/core/scene/SceneObject.h"
#include "engine/ui/pointers/PointerEvent.h"
#include "game/Framework/colliders/Picking.h"

namespace tallivar {

void ColliderCaster::Need() { The<ColliderCaster>(); }

void ColliderCaster::AddHitsAt(Vec2 screenPoint, std::vector<Hit>& hits) {
    for (const PickedCollider& pick : PicksAt(screenPoint, Camera::Main(), LayerMask::All())) {
        const bool isHeard = ReceiverOf(pick.object, Signal::Down) || ReceiverOf(pick.object, Signal::Drag);
        if (isHeard) hits.push_back({pick.object});
        if (isHeard || pick.isSolid) return;
    }
}

}  // namespace tallivar
