#pragma once

#include <string_view>
#include <utility>
#include <vector>

#include "game/battle/rules/AffixVariable.h"

namespace tallivar {

// The variables that all rules share. They begin each run with their defaults, and are never saved.
class AffixesEffectGlobalVariableManager {
public:
    void Init();

    // Null for a name that none has. All but Find log that
    AffixVariable* FindVariable(std::string_view name);
    AffixVariable* GetVariable(std::string_view name);
    template <class T>
    T GetValue(std::string_view name) {
        const VariableValue* value = ValueToGet(name);
        return value ? std::get<T>(*value) : T{};
    }
    void SetValue(std::string_view name, VariableValue value);

    // A variable's uid is its place in the settings. Throws for one that there isn't.
    AffixVariable& VariableByUID(int uid) { return variables_.at(uid); }

private:
    const VariableValue* ValueToGet(std::string_view name);

    std::vector<AffixVariable> variables_;
};

}  // namespace tallivar
