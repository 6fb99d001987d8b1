#pragma once

#include <memory>

namespace tallivar {

class HAtkSkillBase;

// The special attack chosen for the run.
class VSHAtkController {
public:
    // Copies the special attack that the player has chosen, and gives it to the hero.
    void Init();
    void Reset() { SelectedHAtkSkill = nullptr; }

    std::shared_ptr<HAtkSkillBase> SelectedHAtkSkill;
};

}  // namespace tallivar
