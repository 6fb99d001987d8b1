#pragma once

#include <string>

#include "game/assets/GroupedLoadManager.h"

namespace tallivar {

// Loads heroes, creatures and followers, each from the folders of its group.
class RoleLoadManager : public LoadManagerBase<RoleLoadManager, GroupedLoadManager> {
public:
    static void Describe(Fields<RoleLoadManager>& f);

    std::string roleGroup, enemyGroup, followerGroup;
};

}  // namespace tallivar
