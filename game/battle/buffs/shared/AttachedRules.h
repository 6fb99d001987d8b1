#pragma once

#include <vector>

#include "game/battle/rules/AffixesEffectTriggerContext.h"

namespace tallivar {

class AffixesEffectTrigger;

// The rules that an effect has attached to a character. Rules that the dispatcher has already removed are ignored.
class AttachedRules {
public:
    // Returns the new rule, or null if the character can't have rules or the rule has already been removed again.
    AffixesEffectTrigger* Attach(int ruleId, CharacterTotalController& bearer, CharacterTotalController* fromTotal,
                                 BaseEnhanceTemplate* fromEnhance);

    // Rules that are still active, in the order in which they were attached
    int Count();
    void Collect(std::vector<const AffixesEffectTrigger*>& rules) const;

    // Detaches and disposes the newest rules until `count` are left, or all rules, beginning with the oldest
    void Trim(int count);
    void GiveAllBack();

private:
    AffixesEffectTriggerContext* Owned(const TriggerContextLoan& loan) const;
    void GiveBack(TriggerContextLoan loan) const;

    Ref<CharacterTotalController> bearer_;
    std::vector<TriggerContextLoan> contexts_;
};

}  // namespace tallivar
