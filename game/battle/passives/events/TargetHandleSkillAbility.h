#pragma once

#include "game/battle/passives/Reaction.h"

namespace tallivar {

// Hears its owner see a first target, or lose the last one; the argument is true for the first. Both cost the cooldown, whatever the check.
class TargetHandleSkillAbility : public Reaction<bool> {
    void Prepare() override;
    Pays Payment() const override { return Pays::BeforeCheck; }

    bool hadTarget_ = false;
};

}  // namespace tallivar
