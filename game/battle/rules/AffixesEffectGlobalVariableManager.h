#pragma once

#include <string_view>
#include <utility>
#include <vector>

#include "game/battle/rules/AffixVariable.h"

namespace tallivar {

// The variables that all rules share. Each run starts with their default values, and they are never saved.
class AffixesEffectGlobalVariableManager {
public:
    void Init();

    // These functions find a variable by its name, and return null or T{} if there is none. All except FindVariable also log that
    AffixVariable* FindVariable(std::string_view name);
    AffixVariable* GetVariable(std::string_view name);
    template <class T>
    T GetValue(std::string_view name) {
        const VariableValue* value = ValueToGet(name);
        return value ? std::get<T>(*value) : T{};
    }
    void SetValue(std::string_view name, VariableValue value);

    // Returns the variable with this index in the list of global variables. Throws if there is none.
    AffixVariable& VariableByUID(int uid) { return variables_.at(uid); }

private:
    const VariableValue* ValueToGet(std::string_view name);

    std::vector<AffixVariable> variables_;
};

}  // namespace tallivar
