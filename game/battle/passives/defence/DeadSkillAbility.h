#pragma once

#include <string>

#include "game/battle/passives/Reaction.h"

namespace tallivar {

// Acts when the owner begins to die.
class DeadSkillAbility : public Reaction<CharacterTotalController&> {
    void Prepare() override;
    Pays Payment() const override { return Pays::ByRestart; }
};

// Releases another skill of the owner with a certain probability. If the roll fails, the cooldown restarts too.
class DeadReleaseSkillAbility : public DeadSkillAbility {
public:
    static void Describe(Fields<DeadReleaseSkillAbility>& f);
    bool Check(CharacterTotalController& dead) override;
    void Act(CharacterTotalController& dead) override;

    FloatNumeric releaseProbability;
    std::string releaseAbilityID;
};

}  // namespace tallivar
