#pragma once

#include "game/battle/skills/SkillAbility.h"

namespace tallivar {

// A dash of a creature that comes down from the air. The creature's AI checks whether it has reached the ground.
class GroundDashKeepSkillAbility final : public ReleaseSkillAbility {
public:
    bool IsSetOver() const { return isSetOver_; }

    bool PrepareSkill(const SkillArgs& args) override;
    void ReleaseUpdate(const SkillArgs& args) override;

private:
    bool isSetOver_ = false;
};

}  // namespace tallivar
