#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "game/battle/actions/Actions.h"
#include "game/battle/actions/buttons/KeepsEarlyPress.h"

namespace tallivar {

class SkillAbility;

// The button of a skill. It starts the skill, and notifies it while the button is held and when it is released.
class SkillAction : public ButtonAction {
public:
    static void Describe(Fields<SkillAction>& f);

    std::string skillID;

    ActionTraits Traits() const override { return {.kind = ActionTraits::Kind::Skill, .skillId = skillID}; }
    void ResetAction() override { releaseHash_.reset(); }

protected:
    bool DownAction(float dt) override;
    bool PressAction(float dt) override;
    bool UpAction(float dt) override;

private:
    SkillAbility* Released() const;

    std::optional<std::uint32_t> releaseHash_;
};

// The button of the dodge. A press that has no effect costs nothing.
class DodgeAction final : public KeepsEarlyPress<SkillAction> {
public:
    DodgeAction() { skillID = "Dodge"; }

    ActionTraits Traits() const override { return {.kind = ActionTraits::Kind::Dodge, .skillId = skillID}; }

protected:
    PressResult TryDown(float dt) override;
};

}  // namespace tallivar
