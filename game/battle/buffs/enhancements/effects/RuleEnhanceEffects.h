#pragma once

#include <vector>

#include "game/battle/buffs/enhancements/EnhanceTemplateEffectBase.h"
#include "game/battle/buffs/shared/AttachedRules.h"

namespace tallivar {

// Attaches rules to the owner, and stores the enhancement's level in a variable of each rule.
class EnhanceTemplateEffect_AddAffixesEffect : public EnhanceTemplateEffectBase {
public:
    static void Describe(Fields<EnhanceTemplateEffect_AddAffixesEffect>& f);

    std::vector<int> affixesEffectID;
    bool isRepeatAdd = false;  // each level attaches another copy of each rule

    const AttachedRules& Rules() const { return rules_; }
    bool HasRuleOnSale() const;
    // Stores the level in the owner's first rule of each id.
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
