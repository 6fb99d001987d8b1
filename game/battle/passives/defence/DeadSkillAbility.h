#pragma once

#include <string>

#include "game/battle/passives/Reaction.h"

namespace tallivar {

// Acts as the owner's death starts.
class DeadSkillAbility : public Reaction<CharacterTotalController&> {
    void Prepare() override;
    Pays Payment() const override { return Pays::ByRestart; }
};

// Releases another of the owner's skills, by chance. A failed roll restarts the cooldown too.
class DeadReleaseSkillAbility : public DeadSkillAbility {
public:
    static void Describe(Fields<DeadReleaseSkillAbility>& f);
    bool Check(CharacterTotalController& dead) override;
    void Act(CharacterTotalController& dead) override;

    FloatNumeric releaseProbability;
    std::string releaseAbilityID;
};

}  // namespace tallivar
