#pragma once

#include <map>
#include <memory>

#include "game/Framework/boot/AssetSingleton.h"
#include "game/battle/skills/specials/HAtkSkillBase.h"

namespace tallivar {

// The prototypes of all special attacks: the files of content/specials.
class HAtkSkillDataManager : public AssetSingleton<HAtkSkillDataManager> {
public:
    static void Describe(Fields<HAtkSkillDataManager>& f);

    // A new copy, without an owner; null for an unknown id.
    std::shared_ptr<HAtkSkillBase> GetSkillByID(int id) const;

    std::map<int, std::shared_ptr<HAtkSkillBase>> allSkills;

private:
    void Gather();
};

}  // namespace tallivar
