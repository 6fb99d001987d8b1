// How effects read and change the variables of rules.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Object.h"
#include "game/battle/rules/AffixVariable.h"
#include "game/battle/rules/Calculation.h"

namespace tallivar {

class CharacterTotalController;

// Any variable as a number: a text is parsed, and a list or a vector is 0. The whole number is the nearest, halves going to the even one.
float NumberIn(const AffixVariable& variable);
int WholeNumberIn(const AffixVariable& variable);
// Stores a number in the form that the variable has.
void StoreNumber(AffixVariable& variable, int number);
void StoreNumber(AffixVariable& variable, float number);
// A missing global variable is logged, and answers one that is 0.
const AffixVariable& GlobalVariable(std::string_view name);

// One authored change of a variable, global or of one of a character's rules, and the value that it had before.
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

    // Null if there is none. The second logs a missing variable, but not a rule that the character doesn't carry.
    AffixVariable* FindQuietly(const CharacterTotalController& total) const;
    AffixVariable* Find(const CharacterTotalController& total) const;

    // Only the first backup counts, until it is restored or undone.
    void BackUp(const AffixVariable& variable);
    bool HasBackup() const { return backup_.has_value(); }
    // Negative steps go back.
    void Step(AffixVariable& variable, int steps) const;
    void Restore(AffixVariable& variable);
    // Steps back where that is possible, so that what others did to the variable meanwhile stays; else restores.
    void Undo(AffixVariable& variable, int steps);

private:
    void StepOnce(AffixVariable& variable, bool forward) const;
    bool LosesTheNumber() const;

    std::optional<VariableValue> backup_;
};

}  // namespace tallivar
