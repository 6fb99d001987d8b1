#pragma once

#include <string>
#include <vector>

namespace tallivar {

// The data of a hero that the conditions of talents can check.
struct RoleInfo {
    int userRoleID = 0, roleID = 0, level = 0;
    std::vector<std::string> talentIDs;
};

}  // namespace tallivar
