#include "game/world/loaders/RoleLoadManager.h"

#include "engine/core/fields/Fields.h"

namespace tallivar {

void RoleLoadManager::Describe(Fields<RoleLoadManager>& f) {
    f.Base<LoadManager>();
    f("enemyLabelsList", &RoleLoadManager::groups_);
    f("roleGroup", &RoleLoadManager::roleGroup);
    f("enemyGroup", &RoleLoadManager::enemyGroup);
    f("followerGroup", &RoleLoadManager::followerGroup);
}
REGISTER(RoleLoadManager);

}  // namespace tallivar
