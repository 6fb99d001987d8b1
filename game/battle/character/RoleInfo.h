#pragma once

#include <string>
#include <vector>

namespace tallivar {

// What the conditions of talents know of a role.
struct RoleInfo {
    int userRoleID = 0, roleID = 0, level = 0;
    std::vector<std::string> talentIDs;
};

}  // namespace tallivar
