#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "game/battle/actions/Actions.h"

namespace tallivar {

class SkillAbility;

// The button of one skill. It releases the skill, and tells it of holding and letting go.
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

// The dodge's button. The dodge begins inside the press or not at all: a refused press costs nothing and isn't remembered.
class DodgeAction final : public SkillAction {
public:
    DodgeAction() { skillID = "Dodge"; }

    ActionTraits Traits() const override { return {.kind = ActionTraits::Kind::Dodge, .skillId = skillID}; }

protected:
    bool DownAction(float dt) override;
};

}  // namespace tallivar
