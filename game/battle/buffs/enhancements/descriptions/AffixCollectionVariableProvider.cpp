/*
 * Finds variables in the rules collected from effects and turns them into whole numbers for
 * descriptions. AddRulesOf has to be called before the lookups, which search the collected rules
 * from first to last. Without it, only global variables can be found.
 */
#include "game/battle/buffs/enhancements/descriptions/AffixCollectionVariableProvider.h"

#include "game/battle/buffs/enhancements/effects/RuleEnhanceEffects.h"
#include "game/battle/buffs/shared/ModifyOperation.h"
#include "game/battle/rules/AffixesEffectGameManager.h"
#include "game/battle/rules/AffixesEffectGlobalVariableManager.h"
#include "game/battle/rules/AffixesEffectTrigger.h"

namespace tallivar {
namespace {

// If the variable can't be given as a number, returns false, so that TokenDesc::Resolve uses the
// placeholder's default.
bool ShowVariable(const AffixVariable& variable, int& value) {
    const std::optional<int> number = variable.ToInt();
    value = number.value_or(0);
    return number.has_value();
}

}  // namespace

void AffixCollectionVariableProvider::AddRulesOf(const EnhanceTemplateEffectBase& effect) {
    if (const auto* attaching = dynamic_cast<const EnhanceTemplateEffect_AddAffixesEffect*>(&effect)) attaching->Rules().Collect(rules_);
}

bool AffixCollectionVariableProvider::TryGetAffixVariable(int affixId, std::string_view name, int& value) const {
    value = 0;
    for (const AffixesEffectTrigger* rule : rules_) {
        // The first rule with this id and variable decides. If its variable isn't a number, the
        // search doesn't go on to another rule.
        if (const AffixVariable* variable = rule->ID() == affixId ? rule->GetLocalVariable(name) : nullptr)
            return ShowVariable(*variable, value);
    }
    return false;
}

bool AffixCollectionVariableProvider::TryGetGlobalVariable(std::string_view name, int& value) const {
    value = 0;
    // A global variable hides variables of the same name in the rules.
    if (const AffixVariable* global = AffixesEffectGameManager::Instance()->GlobalVariableManager().FindVariable(name)) {
        value = WholeNumberIn(*global);
        return true;
    }
    for (const AffixesEffectTrigger* rule : rules_) {
        if (const AffixVariable* variable = rule->GetLocalVariable(name)) return ShowVariable(*variable, value);
    }
    return false;
}

}  // namespace tallivar
