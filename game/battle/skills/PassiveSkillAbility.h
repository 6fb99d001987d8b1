#pragma once

#include "game/battle/skills/SkillAbility.h"
#include "game/battle/skills/SkillInterfaces.h"

namespace tallivar {

// A skill that is never released, but reacts to events of its owner. Init calls PreparePassive, and Remove calls RemovePassive.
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
    // Ends the effect of the passive skill. Also called when the component is destroyed, at which time its owner may already be destroyed.
    void RemovePassive() override {}

    void OnDestroyed() override;
};

}  // namespace tallivar
