/*
 * Gathers the prop prototypes into a map by id once its own settings have been read, and answers
 * each lookup with a clone, so that a caller can change its prop without touching the shared
 * prototype.
 */
#include "game/battle/skills/props/ActivePropDataManager.h"

#include "engine/core/fields/DeepCopy.h"
#include "engine/core/fields/Fields.h"
#include "game/config/settings/Prototypes.h"
#include "game/config/settings/RuntimeConfigWarmup.h"

namespace tallivar {

void ActivePropDataManager::Describe(Fields<ActivePropDataManager>& f) { f.AfterReading(&ActivePropDataManager::Gather); }
REGISTER_SETTINGS(ActivePropDataManager);

void ActivePropDataManager::Gather() { activePropDic = GatherPrototypes<ActivePropBase>("props", &ActivePropBase::id); }

std::shared_ptr<ActivePropBase> ActivePropDataManager::GetActivePropByID(int id) const {
    const auto found = activePropDic.find(id);
    return found == activePropDic.end() ? nullptr : Clone(*found->second);
}

}  // namespace tallivar
