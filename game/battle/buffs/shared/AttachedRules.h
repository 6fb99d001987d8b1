#pragma once

#include <vector>

#include "game/battle/rules/AffixesEffectTriggerContext.h"

namespace tallivar {

class AffixesEffectTrigger;

// The rules that an effect of a buff or an enhancement has attached to a character. Rules that were already removed by other code are
// ignored.
class AttachedRules {
public:
    // Attaches a rule to the character and returns it. Returns null if the character can't have rules or the rule has already been removed
    // again.
    AffixesEffectTrigger* Attach(int ruleId, CharacterTotalController& bearer, CharacterTotalController* fromTotal,
                                 BaseEnhanceTemplate* fromEnhance);

    // Return the number of attached rules that are still active, or these rules in the order in which they were attached
    int Count();
    void Collect(std::vector<const AffixesEffectTrigger*>& rules) const;

    // Trim removes the newest rules until `count` are left. GiveAllBack removes all rules, beginning with the oldest
    void Trim(int count);
    void GiveAllBack();

private:
    AffixesEffectTriggerContext* Owned(const TriggerContextLoan& loan) const;
    void GiveBack(TriggerContextLoan loan) const;

    Ref<CharacterTotalController> bearer_;
    std::vector<TriggerContextLoan> contexts_;
};

}  // namespace tallivar
