/*
 * Collects a character's volumes by searching the object tree anew on each call, so no list can go
 * stale.
 */
#include "game/battle/hit/volumes/TriggerManager.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"

namespace tallivar {

REGISTER(TriggerManager);

std::vector<BattleObjectTrigger*> TriggerManager::Triggers() const { return GetObject().AllInChildren<BattleObjectTrigger>(Inactive::Too); }

}  // namespace tallivar
