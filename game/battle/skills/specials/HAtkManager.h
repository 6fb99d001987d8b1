#pragma once

#include <memory>
#include <string_view>

#include "game/battle/character/ManagerBase.h"
#include "game/battle/skills/specials/HAtkSkillBase.h"

namespace tallivar {

// The part of a hero that holds the special attack. `HAttackAction` presses it, and the machine's cast state calls `Cast`.
// In this plain kind the machine does everything else.
class HAtkManager : public ManagerBase {
public:
    // None until the run has given it one.
    std::shared_ptr<HAtkSkillBase> hAtkBase;
    void SetCurrentSkill(std::shared_ptr<HAtkSkillBase> skill) { hAtkBase = std::move(skill); }

    // The skill tells the player why, if it can't
    bool CanCast() const;
    virtual bool IsValid() const { return CanCast(); }
    // Answers how many layers of a charge it has spent.
    virtual int Cast();
    // Empty if there is none.
    std::string_view InterruptAnimatorStateName() const;

    void UpdateAction(float deltaTime) override;

protected:
    void Init() override;
};

// One press releases the skill.
class HAtkManager_SingleClick : public HAtkManager {
public:
    virtual void Click();
};

}  // namespace tallivar
