/*
 * Gathers the prototypes by `id` after the settings have been read, and hands out clones of them.
 * A hero's skill changes during a run, for example its owner and charges, so the shared prototype
 * must not be given out itself.
 */
#include "game/battle/skills/specials/HAtkSkillDataManager.h"

#include "engine/core/fields/DeepCopy.h"
#include "engine/core/fields/Fields.h"
#include "game/config/settings/Prototypes.h"
#include "game/config/settings/RuntimeConfigWarmup.h"

namespace tallivar {

void HAtkSkillDataManager::Describe(Fields<HAtkSkillDataManager>& f) { f.AfterReading(&HAtkSkillDataManager::Gather); }
REGISTER_SETTINGS(HAtkSkillDataManager);

void HAtkSkillDataManager::Gather() { allSkills = GatherPrototypes<HAtkSkillBase>("specials", &HAtkSkillBase::id); }

std::shared_ptr<HAtkSkillBase> HAtkSkillDataManager::GetSkillByID(int id) const {
    const auto found = allSkills.find(id);
    return found == allSkills.end() ? nullptr : Clone(*found->second);
}

}  // namespace tallivar
