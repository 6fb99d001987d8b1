// Functions with which the effects of buffs and enhancements read and change the variables of rules.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Object.h"
#include "game/battle/rules/AffixVariable.h"
#include "game/battle/rules/Calculation.h"

namespace tallivar {

class CharacterTotalController;

// Converts any variable to a number. Texts are parsed, and lists and vectors give 0. WholeNumberIn rounds to the nearest integer, and
// halves to the even one.
float NumberIn(const AffixVariable& variable);
int WholeNumberIn(const AffixVariable& variable);
// Stores a number, converted to the type of the variable.
void StoreNumber(AffixVariable& variable, int number);
void StoreNumber(AffixVariable& variable, float number);
// Returns the variable with this name that all rules share. If it doesn't exist, that is logged and a variable with the value 0 is
// returned.
const AffixVariable& GlobalVariable(std::string_view name);

// A change of a variable that the file of a buff or an enhancement defines. The variable is either global or belongs to one of the
// character's rules. The object also keeps the variable's previous value.
class ModifyOperation {
public:
    static void Describe(Fields<ModifyOperation>& f);

    int affixesEffectID = 0;
    bool IsGlobalParameter = false;
    VariableType Type = VariableType::Integer;
    std::string name;
    ValueCalculation calculationType = ValueCalculation::Add;
    int valueInt = 0;
    float valueFloat = 0;
    bool valueBool = false;
    std::string valueString;

    // Return the variable to change, or null if there is none. Find logs a missing variable, but not a missing rule.
    AffixVariable* FindQuietly(const CharacterTotalController& total) const;
    AffixVariable* Find(const CharacterTotalController& total) const;

    // Stores the variable's current value for Restore and Undo, which delete it when they are called. Does nothing if a value is already
    // stored.
    void BackUp(const AffixVariable& variable);
    bool HasBackup() const { return backup_.has_value(); }
    // Applies the change `steps` times, or reverses it if `steps` is negative.
    void Step(AffixVariable& variable, int steps) const;
    void Restore(AffixVariable& variable);
    // Reverses a change that Step has applied `steps` times, and keeps changes by other code. If the change can't be reversed, restores the
    // value that BackUp has stored.
    void Undo(AffixVariable& variable, int steps);

private:
    void StepOnce(AffixVariable& variable, bool forward) const;
    bool LosesTheNumber() const;

    std::optional<VariableValue> backup_;
};

}  // namespace tallivar
