#pragma once

#include <vector>

#include "game/battle/rules/AffixesEffectTriggerContext.h"

namespace tallivar {

class AffixesEffectTrigger;

// The rules that one effect has attached to a character. The dispatcher may end any of them earlier; those are simply forgotten.
class AttachedRules {
public:
    // Answers the new rule; null if the bearer can carry none, or if attaching it has ended it already.
    AffixesEffectTrigger* Attach(int ruleId, CharacterTotalController& bearer, CharacterTotalController* fromTotal,
                                 BaseEnhanceTemplate* fromEnhance);

    // Those that are still in play, in the order of attaching
    int Count();
    void Collect(std::vector<const AffixesEffectTrigger*>& rules) const;

    // Detaches and disposes the newest ones until so many are left; or all, the oldest first
    void Trim(int count);
    void GiveAllBack();

private:
    AffixesEffectTriggerContext* Owned(const TriggerContextLoan& loan) const;
    void GiveBack(TriggerContextLoan loan) const;

    Ref<CharacterTotalController> bearer_;
    std::vector<TriggerContextLoan> contexts_;
};

}  // namespace tallivar
