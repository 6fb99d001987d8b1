#pragma once

#include <string>
#include <string_view>

#include "engine/core/Event.h"
#include "game/battle/skills/specials/HAtkSkillBase.h"

namespace tallivar {

class CharacterTotalController;

// A special attack that releases one of the hero's abilities. It is paid for when that ability's release begins, not when the button is
// pressed.
class HAtkSkill_ReleaseSkill : public HAtkSkillBase {
public:
    static void Describe(Fields<HAtkSkill_ReleaseSkill>& f);

    std::string skillName;

    void Init(CharacterTotalController& owner) override;
    void ReleaseStart() override { ReleaseAbility(skillName); }
    std::string_view InterruptAnimatorStateName() const override { return skillName; }

private:
    Subscription releases_;
};

}  // namespace tallivar
