/*
 * Connects a battle component to its trigger and to the projectile above it, if any. The credited
 * character is asked from the trigger each time, so a change of owner takes effect at once.
 */
#include "game/battle/hit/volumes/BattleComponentBase.h"

#include "engine/core/scene/SceneObject.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"

namespace tallivar {

CharacterTotalController* BattleComponentBase::HandleTotal() const { return battleObject ? battleObject->HandleTotal() : nullptr; }

void BattleComponentBase::Init(BattleObjectTrigger& trigger) {
    battleObject = trigger;
    projectileBase = GetObject().InParents<ProjectileBase>(Inactive::Too);
}

}  // namespace tallivar
