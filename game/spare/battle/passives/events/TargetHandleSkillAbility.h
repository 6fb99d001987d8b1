#pragma once

#include "game/battle/passives/Reaction.h"

namespace tallivar {

// Reacts when the owner detects its first target (true) or loses the last one (false). Both start the cooldown, even if `Check` then
// prevents the reaction.
class TargetHandleSkillAbility : public Reaction<bool> {
    void Prepare() override;
    Pays Payment() const override { return Pays::BeforeCheck; }

    bool hadTarget_ = false;
};

}  // namespace tallivar
