#pragma once

#include <string>
#include <vector>

#include "game/battle/passives/Reaction.h"

namespace tallivar {

struct BeHurtInfo;

// Changes a hit that the owner deals. No hit passes its check, and it listens to nothing: it acts only when its owner's code calls `Act`.
class AttackAmendingSkillAbility : public Reaction<BeHurtInfo&> {
public:
    bool Check(BeHurtInfo&) override { return false; }
};

// For the passives that add to the rate of a hit that passes their check, and act once it is over.
struct DamageOverFields {
    static void Describe(Fields<DamageOverFields>& f);

    bool checkBeDamagedTag = false;
    std::vector<std::string> beDamagedTags;  // of scene objects
    float extraDamageRate = 0;
};

// The same family, after the hit. A subclass must also bring the check.
class DamageOverHandleSkillAbility : public AttackAmendingSkillAbility, public DamageOverFields {
public:
    static void Describe(Fields<DamageOverHandleSkillAbility>& f);

protected:
    void Prepare() override;
};

}  // namespace tallivar
