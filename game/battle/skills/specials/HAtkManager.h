#pragma once

#include <memory>
#include <string_view>

#include "game/battle/character/ManagerBase.h"
#include "game/battle/skills/specials/HAtkSkillBase.h"

namespace tallivar {

// Manages a hero's special attack. `HAttackAction` starts it, and a state of the hero's state machine calls `Cast`.
class HAtkManager : public ManagerBase {
public:
    // The hero's special attack. Null until the run has set it.
    std::shared_ptr<HAtkSkillBase> hAtkBase;
    void SetCurrentSkill(std::shared_ptr<HAtkSkillBase> skill) { hAtkBase = std::move(skill); }

    // Returns whether the special attack can be used now. If not, the player is shown the reason
    bool CanCast() const;
    virtual bool IsValid() const { return CanCast(); }
    // Casts the special attack. Returns how many full layers of its charge were spent, or 0 if it doesn't report that. `HAtkValueManager`
    // explains layers.
    virtual int Cast();
    // The name of the state to which the hero changes when the button is pressed during an attack. Empty if the attack isn't interrupted.
    std::string_view InterruptAnimatorStateName() const;

    void UpdateAction(float deltaTime) override;

protected:
    void Init() override;
};

// A special attack that is released by a single press.
class HAtkManager_SingleClick : public HAtkManager {
public:
    virtual void Click();
};

}  // namespace tallivar
