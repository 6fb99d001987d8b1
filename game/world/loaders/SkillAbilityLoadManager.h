#pragma once

#include <string_view>

#include "game/assets/LoadManagerBase.h"

namespace tallivar {

class SkillAbility;

// Creates abilities that are given to a character by name.
class SkillAbilityLoadManager : public LoadManagerBase<SkillAbilityLoadManager> {
public:
    // Returns an ability on a plain copy of its template, which belongs to the caller. Null if there is no ability with this name.
    SkillAbility* CreateSkillAbility(std::string_view name);

private:
    bool NeedCache() const override { return true; }
};

}  // namespace tallivar
