/*
 * Binds the group names and the list of groups to their field names, and gives the settings class
 * access to the enemy group's name.
 */
#include "game/world/loaders/RoleLoadManager.h"

#include "engine/core/fields/Fields.h"
#include "game/config/settings/TallivarGameConfigSetting.h"

namespace tallivar {

void RoleLoadManager::Describe(Fields<RoleLoadManager>& f) {
    f.Base<LoadManager>();
    f("enemyLabelsList", &RoleLoadManager::groups_);
    f("roleGroup", &RoleLoadManager::roleGroup);
    f("enemyGroup", &RoleLoadManager::enemyGroup);
    f("followerGroup", &RoleLoadManager::followerGroup);
}
REGISTER(RoleLoadManager);

// The reference points into the manager, which therefore has to exist.
const std::string& TallivarGameConfigSetting::MoleGroupName() { return RoleLoadManager::instance()->enemyGroup; }

}  // namespace tallivar
