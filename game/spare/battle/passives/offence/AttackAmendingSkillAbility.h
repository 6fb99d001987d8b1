#pragma once

#include <string>
#include <vector>

#include "game/battle/passives/Reaction.h"

namespace tallivar {

struct BeHurtInfo;

// Base of skills that modify a hit of the owner. They don't listen to any event, and their check always fails, so they only act if other
// code calls `Act`.
class AttackAmendingSkillAbility : public Reaction<BeHurtInfo&> {
public:
    bool Check(BeHurtInfo&) override { return false; }
};

// Settings of skills that add `extraDamageRate` to the damage factor of each hit for which their `Check` is true, and act after the hit.
struct DamageOverFields {
    static void Describe(Fields<DamageOverFields>& f);

    bool checkBeDamagedTag = false;
    std::vector<std::string> beDamagedTags;  // if `checkBeDamagedTag` is set, only hits on scene objects with one of these tags count
    float extraDamageRate = 0;
};

// Base of skills that act after a hit. Subclasses must also override `Check`, which always fails otherwise.
class DamageOverHandleSkillAbility : public AttackAmendingSkillAbility, public DamageOverFields {
public:
    static void Describe(Fields<DamageOverHandleSkillAbility>& f);

protected:
    void Prepare() override;
};

}  // namespace tallivar
