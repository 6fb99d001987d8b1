// Enhancement effects that attach rules or change their variables.

#include "game/battle/buffs/enhancements/effects/RuleEnhanceEffects.h"

#include <algorithm>

#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/buffs/shared/ModifyOperation.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/rules/AffixesEffectDataManager.h"
#include "game/battle/rules/AffixesEffectPrototype.h"
#include "game/battle/rules/AffixesEffectTrigger.h"
#include "game/battle/rules/AffixesManager.h"
#include "game/common/Logger.h"
#include "game/config/settings/Prototypes.h"
#include "game/config/settings/TallivarGameConfigSetting.h"

namespace tallivar {

void EnhanceTemplateEffect_AddAffixesEffect::Describe(Fields<EnhanceTemplateEffect_AddAffixesEffect>& f) {
    f.Base<EnhanceTemplateEffectBase>();
    f("isRepeatAdd", &EnhanceTemplateEffect_AddAffixesEffect::isRepeatAdd);
    f("affixesEffectID", &EnhanceTemplateEffect_AddAffixesEffect::affixesEffectID).Mark(PrototypeIn, "rules");
}
REGISTER(EnhanceTemplateEffect_AddAffixesEffect);

// Rules from an earlier activation are given back first, so activating twice doesn't leave two
// sets attached.
void EnhanceTemplateEffect_AddAffixesEffect::OnEffect() {
    rules_.GiveAllBack();
    // The level goes to the rule that Attach returned, not to one found by its id, so the new copy
    // gets it even if the character already carries a rule with that id. Attach may return null,
    // which WriteLevel ignores.
    for (const int id : affixesEffectID) WriteLevel(Attach(id));
}

// In repeat mode the number of copies expresses the level, so nothing is written into them: two
// ids give two rules on activation and six after two further levels, if none is removed meanwhile.
// In the other mode the number of rules stays the same and only their level variable changes.
void EnhanceTemplateEffect_AddAffixesEffect::OnLevelUP() {
    for (const int id : affixesEffectID) {
        if (isRepeatAdd) {
            Attach(id);
        } else if (AffixesEffectTrigger* rule = OwnersRule(id)) {
            WriteLevel(rule);
        } else if (Logger* logger = Logger::Instance()) {
            // "The rule doesn't exist any more, possibly because it only fires once."
            logger->LogError(Format("升级时想要获取ID为:{0}的词缀为空，可能为一次性触发的", id));
        }
    }
}

// Asks the prototypes and not the attached rules, so the answer doesn't depend on whether the
// effect is active. Ids without a prototype are skipped.
bool EnhanceTemplateEffect_AddAffixesEffect::HasRuleOnSale() const {
    return std::ranges::any_of(affixesEffectID, [](int id) {
        const AffixesEffectPrototype* rule = AffixesEffectDataManager::instance()->GetAffixesEffectByID(id);
        return rule && rule->IsTrigger(AffixesEffectTriggerType::OnSaleModule);
    });
}

void EnhanceTemplateEffect_AddAffixesEffect::WriteLevelIntoRules() const {
    for (const int id : affixesEffectID) WriteLevel(OwnersRule(id));
}

AffixesEffectTrigger* EnhanceTemplateEffect_AddAffixesEffect::Attach(int ruleId) {
    return rules_.Attach(ruleId, Owner(), Total(), Enhance());
}

// Returns null if there is no total controller, it has no rule manager, or it carries no rule with
// this id.
AffixesEffectTrigger* EnhanceTemplateEffect_AddAffixesEffect::OwnersRule(int ruleId) const {
    const AffixesManager* carried = Total() ? Total()->affixesManager.Get() : nullptr;
    const AffixesEffectTriggerContext* context = carried ? carried->GetAffixesEffect(ruleId) : nullptr;
    return context ? context->Trigger.get() : nullptr;
}

// A missing rule is accepted silently, but a rule without a level variable is reported as a
// configuration error. The variable's name comes from the game's settings.
void EnhanceTemplateEffect_AddAffixesEffect::WriteLevel(AffixesEffectTrigger* rule) const {
    if (!rule || !Enhance()) return;
    // StoreNumber keeps the form of the variable: level 3 is stored as a whole number, a float or
    // text, whichever the variable already holds.
    if (AffixVariable* level = rule->GetLocalVariable(TallivarGameConfigSetting::instance()->LevelParameterStr))
        return StoreNumber(*level, Level());
    Log::ErrorOnce("强化:{0}配置了可升级但是变量中没有\"等级\"变量",
                   Enhance()->enhanceTemplateID);  // the rule has no variable for the level
}

// Applies each change on activation and again at each level, and restores the variables on deactivation.
class EnhanceTemplateEffect_ModifyAffixesEffectParamterValue : public EnhanceTemplateEffectBase {
public:
    using Self = EnhanceTemplateEffect_ModifyAffixesEffectParamterValue;
    static void Describe(Fields<Self>& f) {
        f.Base<EnhanceTemplateEffectBase>();
        f("modifyOperation", &Self::modifyOperation);
    }

private:
    void OnEffect() override {
        for (ModifyOperation& operation : modifyOperation) {
            AffixVariable* variable = operation.Find(Owner());
            if (!variable) continue;
            // Must come before the step. Only the first call stores a value, so later levels don't
            // overwrite the one from before the activation.
            operation.BackUp(*variable);
            operation.Step(*variable, 1);
        }
    }
    // Each level applies one more step to the current value. A variable of 10 that is multiplied
    // by 2 becomes 20 on activation and 40 at the next level, and deactivation puts 10 back.
    void OnLevelUP() override { OnEffect(); }
    // If a rule doesn't exist any more, its stored value is kept.
    void OnDisableEffect() override {
        // A rule may be gone by now, which is no error here, so the variable is looked up without
        // logging.
        for (ModifyOperation& operation : modifyOperation) {
            if (AffixVariable* variable = operation.FindQuietly(Owner())) operation.Restore(*variable);
        }
    }

    std::vector<ModifyOperation> modifyOperation;
};
REGISTER(EnhanceTemplateEffect_ModifyAffixesEffectParamterValue);

}  // namespace tallivar
