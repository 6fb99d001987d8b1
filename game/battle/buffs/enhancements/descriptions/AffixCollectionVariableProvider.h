#pragma once

#include <vector>

#include "game/battle/rules/AffixVariable.h"

namespace tallivar {

class AffixesEffectTrigger;
class EnhanceTemplateEffectBase;

// Answers tokens from some rules and the global variables. Rules come and go, so make one for each evaluation and don't keep it.
class AffixCollectionVariableProvider final : public IAffixVariableProvider {
public:
    // Adds the rules that this effect has attached, if it is of the kind that attaches any.
    void AddRulesOf(const EnhanceTemplateEffectBase& effect);

    // A rule's floats are cut off, a global one is rounded. Of a list the first number counts.
    bool TryGetAffixVariable(int affixId, std::string_view name, int& value) const override;
    bool TryGetGlobalVariable(std::string_view name, int& value) const override;

private:
    std::vector<const AffixesEffectTrigger*> rules_;
};

}  // namespace tallivar
