#pragma once

#include <map>
#include <memory>

#include "game/Framework/boot/AssetSingleton.h"
#include "game/battle/skills/specials/HAtkSkillBase.h"

namespace tallivar {

// Holds a prototype of each special attack, read from content/specials. Heroes get copies of them.
class HAtkSkillDataManager : public AssetSingleton<HAtkSkillDataManager> {
public:
    static void Describe(Fields<HAtkSkillDataManager>& f);

    // Returns a new copy without an owner, or null if the id is unknown.
    std::shared_ptr<HAtkSkillBase> GetSkillByID(int id) const;

    std::map<int, std::shared_ptr<HAtkSkillBase>> allSkills;

private:
    void Gather();
};

}  // namespace tallivar
