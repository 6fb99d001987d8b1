#pragma once

#include <vector>

#include "game/battle/buffs/enhancements/EnhanceTemplateEffectBase.h"
#include "game/battle/buffs/shared/AttachedRules.h"

namespace tallivar {

// Attaches rules to the character that has the enhancement, and stores the enhancement's level in a variable of each rule.
class EnhanceTemplateEffect_AddAffixesEffect : public EnhanceTemplateEffectBase {
public:
    static void Describe(Fields<EnhanceTemplateEffect_AddAffixesEffect>& f);

    std::vector<int> affixesEffectID;
    bool isRepeatAdd = false;  // if true, each further level of the enhancement attaches another copy of each rule

    const AttachedRules& Rules() const { return rules_; }
    bool HasRuleOnSale() const;
    // Stores the level in a variable of the attached rules. If the character has several rules with the same id, only the first one gets
    // it.
    void WriteLevelIntoRules() const;

    void OnEffect() override;
    void OnDisableEffect() override { rules_.GiveAllBack(); }
    void OnLevelUP() override;

private:
    AffixesEffectTrigger* Attach(int ruleId);
    AffixesEffectTrigger* OwnersRule(int ruleId) const;
    void WriteLevel(AffixesEffectTrigger* rule) const;

    AttachedRules rules_;
};

}  // namespace tallivar
