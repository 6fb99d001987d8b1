#pragma once

#include "game/battle/skills/SkillAbility.h"
#include "game/battle/skills/SkillInterfaces.h"

namespace tallivar {

// A skill that is never released, but listens to its owner: from PreparePassive, in Init, until RemovePassive, in Remove.
class PassiveSkillAbility : public SkillAbility, public IPassiveSkill {
public:
    static constexpr float PassiveTimerUpdateInterval = 0.1f;
    static constexpr float PassiveInteractionUpdateInterval = 0.1f;

    SkillType Type() const override { return SkillType::Passive; }
    void Init(CharacterTotalController& owner) override;
    void Remove() override;
    void AnimExit(const SkillArgs&) override {}

    bool HasUpdate() const override { return false; }
    float PassiveUpdateInterval() const override { return 0; }
    void PreparePassive() override {}
    void PassiveUpdate(float dt) override {}
    // Also comes when the component is destroyed, when the owner may be gone.
    void RemovePassive() override {}

    void OnDestroyed() override;
};

}  // namespace tallivar
