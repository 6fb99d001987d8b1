#pragma once

#include <memory>
#include <string_view>

#include "game/battle/character/ManagerBase.h"
#include "game/battle/skills/specials/HAtkSkillBase.h"

namespace tallivar {

// Manages a hero's special attack. `HAttackAction` starts it, and a state of the state machine calls `Cast`. In this base class the rest is
// up to the state machine.
class HAtkManager : public ManagerBase {
public:
    // Null until the run has set it.
    std::shared_ptr<HAtkSkillBase> hAtkBase;
    void SetCurrentSkill(std::shared_ptr<HAtkSkillBase> skill) { hAtkBase = std::move(skill); }

    // If the special attack isn't possible, the player is shown the reason
    bool CanCast() const;
    virtual bool IsValid() const { return CanCast(); }
    // Returns the number of charge layers that were spent.
    virtual int Cast();
    // Empty if there is no such state.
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
