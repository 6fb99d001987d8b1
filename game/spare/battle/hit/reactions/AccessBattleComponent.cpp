/*
 * Lets one volume pick up what enters it. The accessor looks for the counterpart on the entering
 * object and calls it, and the counterpart tells its listeners before its optional handler.
 */
#include "game/spare/battle/hit/reactions/AccessBattleComponent.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"

namespace tallivar {

REGISTER(AccessBattleComponent);
REGISTER(BeAccessedBattleComponent);

void AccessBattleComponent::OnValidCallBack(Collider& entering) {
    if (BeAccessedBattleComponent* thing = entering.GetObject().InChildren<BeAccessedBattleComponent>()) thing->BeAccessed(*this);
}

void BeAccessedBattleComponent::BeAccessed(AccessBattleComponent& accessor) {
    onBeAccessedAction.Raise(accessor);
    if (beAccessedHandle) beAccessedHandle(*this);
}

}  // namespace tallivar
