#pragma once

#include <vector>

#include "game/battle/rules/AffixVariable.h"

namespace tallivar {

class AffixesEffectTrigger;
class EnhanceTemplateEffectBase;

// Provides the numbers in descriptions: the variables of a set of rules, and the global variables. The rules can be removed at any time, so
// create a new provider for each evaluation.
class AffixCollectionVariableProvider final : public IAffixVariableProvider {
public:
    // Adds the rules that this effect has attached, if it is an effect that attaches rules.
    void AddRulesOf(const EnhanceTemplateEffectBase& effect);

    // Finds a number for a description. Floats of a rule are truncated, and global floats are rounded. For a list, the first number is
    // used.
    bool TryGetAffixVariable(int affixId, std::string_view name, int& value) const override;
    bool TryGetGlobalVariable(std::string_view name, int& value) const override;

private:
    std::vector<const AffixesEffectTrigger*> rules_;
};

}  // namespace tallivar
