/*
 * Keeps one list of variables that rules share and finds them by name with a linear search. Init
 * fills the list from the definitions in the data manager, so it has to run before a lookup can
 * succeed. FindVariable is the silent search that the other functions build on.
 */
#include "game/battle/rules/AffixesEffectGlobalVariableManager.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "game/battle/rules/AffixesEffectDataManager.h"
#include "game/battle/rules/AffixesEffectGameManager.h"
#include "game/ui/components/Needs.h"

namespace tallivar {

// Also serves as a reset: clearing first drops the values that rules have set, and pointers from
// earlier lookups become invalid.
void AffixesEffectGlobalVariableManager::Init() {
    variables_.clear();
    for (const AffixVariable& variable : AffixesEffectDataManager::instance()->GlobalVariable()) variables_.push_back(variable.DeepCopy());
}

// If a name occurs twice, the first one wins. The pointer leads into variables_.
AffixVariable* AffixesEffectGlobalVariableManager::FindVariable(std::string_view name) {
    const auto found = std::ranges::find(variables_, name, &AffixVariable::name);
    return found == variables_.end() ? nullptr : &*found;
}

AffixVariable* AffixesEffectGlobalVariableManager::GetVariable(std::string_view name) {
    AffixVariable* variable = FindVariable(name);
    if (!variable) Log::Error("想要获取不存在的全局变量，变量名为:{0}", name);  // there is no such global variable
    return variable;
}

const VariableValue* AffixesEffectGlobalVariableManager::ValueToGet(std::string_view name) {
    if (const AffixVariable* variable = FindVariable(name)) return &variable->value;
    Log::Error("想要获取名字为:{0}的全局变量的值，但是不存在", name);  // can't get its value: it doesn't exist
    return nullptr;
}

// Replaces the type along with the value, so a later GetValue with the former type throws.
void AffixesEffectGlobalVariableManager::SetValue(std::string_view name, VariableValue value) {
    if (AffixVariable* variable = FindVariable(name)) {
        variable->value = std::move(value);
    } else {
        Log::Error("想要设置名字为:{0}的全局变量的值，但是不存在", name);  // can't set its value: it doesn't exist
    }
}

// An unknown name gives nullopt and no log entry.
std::optional<std::string> FindGlobalVariableText(std::string_view name) {
    const AffixVariable* variable = AffixesEffectGameManager::Instance()->GlobalVariableManager().FindVariable(name);
    return variable ? std::optional(variable->ToText()) : std::nullopt;
}

}  // namespace tallivar
