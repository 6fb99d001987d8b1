#pragma once

#include <string>

#include "game/battle/passives/Reaction.h"

namespace tallivar {

// The base class of passive skills that act when their owner begins to die.
class DeadSkillAbility : public Reaction<CharacterTotalController&> {
    void Prepare() override;
    Pays Payment() const override { return Pays::ByRestart; }
};

// Releases another skill of its owner with a certain probability when the owner dies. The cooldown restarts even if the skill isn't
// released.
class DeadReleaseSkillAbility : public DeadSkillAbility {
public:
    static void Describe(Fields<DeadReleaseSkillAbility>& f);
    bool Check(CharacterTotalController& dead) override;
    void Act(CharacterTotalController& dead) override;

    FloatNumeric releaseProbability;
    std::string releaseAbilityID;
};

}  // namespace tallivar
