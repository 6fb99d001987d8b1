/*
 * Changes a variable of a rule, or a global one, in a way that can be taken back. Callers look the
 * variable up, call BackUp before the first Step, and finish with Restore or Undo. Restore puts
 * the stored value back, while Undo reverses the calculation where that is possible. `Type`
 * selects the operand, but results are stored in the form that the variable already holds.
 */
#include "game/battle/buffs/shared/ModifyOperation.h"

#include "engine/core/Log.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/rules/AffixesEffectGameManager.h"
#include "game/battle/rules/AffixesEffectGlobalVariableManager.h"
#include "game/battle/rules/AffixesEffectTrigger.h"
#include "game/battle/rules/AffixesEffectTriggerContext.h"
#include "game/battle/rules/AffixesManager.h"
#include "game/common/text/Text.h"
#include "game/config/settings/Prototypes.h"

namespace tallivar {
namespace {

AffixesEffectTrigger* CarriedRule(const CharacterTotalController& total, int ruleId) {
    const AffixesEffectTriggerContext* context = total.affixesManager ? total.affixesManager->GetAffixesEffect(ruleId) : nullptr;
    return context ? context->Trigger.get() : nullptr;
}

// Assigns only if the variable already holds a T, so that rules reading it later still find the
// form they expect.
template <class T>
void StoreIfSameForm(AffixVariable& variable, T value) {
    if (std::holds_alternative<T>(variable.value)) variable.value = std::move(value);
}

}  // namespace

// Flags count as 1 or 0 and text is parsed. Lists and other forms have no single number and give
// 0.
float NumberIn(const AffixVariable& variable) {
    if (const auto* number = std::get_if<float>(&variable.value)) return *number;
    if (const auto* whole = std::get_if<int>(&variable.value)) return static_cast<float>(*whole);
    if (const auto* flag = std::get_if<bool>(&variable.value)) return *flag ? 1 : 0;
    if (const auto* text = std::get_if<std::string>(&variable.value)) return ToFloat(*text);
    return 0;
}

// Whole numbers are returned directly, because a detour through float would lose digits: 16777217
// would come back as 16777216. Other forms are rounded and limited to the range of int.
int WholeNumberIn(const AffixVariable& variable) {
    const auto* whole = std::get_if<int>(&variable.value);
    return whole ? *whole : SaturateToInt(Round(NumberIn(variable)));
}

// At most one of the three calls matches, since a store doesn't change the form. Flags and lists
// stay as they are.
void StoreNumber(AffixVariable& variable, int number) {
    StoreIfSameForm(variable, number);
    StoreIfSameForm(variable, static_cast<float>(number));
    StoreIfSameForm(variable, std::to_string(number));
}

void StoreNumber(AffixVariable& variable, float number) {
    // A whole-number variable gets the rounded value, so 2.6 is stored as 3, while a float
    // variable keeps 2.6.
    StoreIfSameForm(variable, SaturateToInt(Round(number)));
    StoreIfSameForm(variable, number);
    StoreIfSameForm(variable, Format("{0}", number));
}

// An unknown name gives a shared default variable, so callers can read the result without a null
// check.
const AffixVariable& GlobalVariable(std::string_view name) {
    static const AffixVariable zero;
    const AffixVariable* variable = AffixesEffectGameManager::Instance()->GlobalVariableManager().GetVariable(name);
    return variable ? *variable : zero;
}

void ModifyOperation::Describe(Fields<ModifyOperation>& f) {
    f("affixesEffectID", &ModifyOperation::affixesEffectID).Mark(PrototypeIn, "rules");
    f("IsGlobalParameter", &ModifyOperation::IsGlobalParameter);
    f("Type", &ModifyOperation::Type);
    f("name", &ModifyOperation::name);
    f("calculationType", &ModifyOperation::calculationType);
    f("valueInt", &ModifyOperation::valueInt);
    f("valueFloat", &ModifyOperation::valueFloat);
    f("valueBool", &ModifyOperation::valueBool);
    f("valueString", &ModifyOperation::valueString);
}

// Global variables are found by name alone, and the character and the rule's id play no part.
// Otherwise the character must carry the rule and the rule must have the variable, or the result
// is null.
AffixVariable* ModifyOperation::FindQuietly(const CharacterTotalController& total) const {
    if (IsGlobalParameter) return AffixesEffectGameManager::Instance()->GlobalVariableManager().FindVariable(name);
    AffixesEffectTrigger* rule = CarriedRule(total, affixesEffectID);
    return rule ? rule->GetLocalVariable(name) : nullptr;
}

// Reports a wrong name, but not a missing rule, because a character may well not carry the rule at
// the moment.
AffixVariable* ModifyOperation::Find(const CharacterTotalController& total) const {
    if (AffixVariable* variable = FindQuietly(total)) return variable;
    if (IsGlobalParameter) {
        Log::ErrorOnce("修改全局触发器变量时，未找到名称为:{0}的变量", name);  // no global variable has this name
    } else if (CarriedRule(total, affixesEffectID)) {
        // The rule has no variable with this name.
        Log::ErrorOnce("修改触发器变量时，强化词缀：{0} 没有名称为:{1}的触发器变量", affixesEffectID, name);
    }
    return nullptr;
}

void ModifyOperation::BackUp(const AffixVariable& variable) {
    // Keeps the oldest value until Restore or Undo drops it. CopyOfValue is needed because lists
    // are shared: with a plain copy, steps that change the items in place would change the backup
    // too.
    if (!backup_) backup_ = CopyOfValue(variable.value);
}

// Positive counts apply the change, negative ones reverse it, and 0 does nothing. Reversing a
// multiplication by 0 would need a division by 0, so that case is left to the backup.
void ModifyOperation::Step(AffixVariable& variable, int steps) const {
    if (steps < 0 && LosesTheNumber()) return;
    // The result is stored after each step, so whole-number variables are rounded each time.
    // Multiplying 3 by 1.2 twice gives 4 and then 5, although 3 × 1.44 would round to 4.
    for (int step = 0; step < std::abs(steps); ++step) StepOnce(variable, steps > 0);
}

void ModifyOperation::StepOnce(AffixVariable& variable, bool forward) const {
    const auto next = [&]<class T>(T value, T operand) {
        return forward ? Calculation::Cal(value, calculationType, operand) : Calculation::ReverseCal(value, calculationType, operand);
    };
    // Changes the items in place, so every holder of the shared list sees the new values. A list
    // with items of another type is left alone.
    const auto stepList = [&]<class T>(T operand) {
        if (const auto* list = std::get_if<SharedList<T>>(&variable.value)) {
            for (T& item : **list) item = next(item, operand);
        }
    };
    switch (Type) {
        case VariableType::Integer: return StoreNumber(variable, next(WholeNumberIn(variable), valueInt));
        case VariableType::Float: return StoreNumber(variable, next(NumberIn(variable), valueFloat));
        case VariableType::ListInt: return stepList(valueInt);
        case VariableType::ListFloat: return stepList(valueFloat);
        // Flags and texts are overwritten, which has no inverse. A backward step leaves them
        // alone, and Undo uses the backup for them.
        case VariableType::Bool: return forward ? StoreIfSameForm(variable, valueBool) : void();
        case VariableType::String: return forward ? StoreIfSameForm(variable, valueString) : void();
        case VariableType::ListBool:
        case VariableType::ListString: return Log::ErrorOnce("列表类型(ListString/ListBool)修改未实现！");  // "not implemented"
        case VariableType::Position:
        case VariableType::Direction: return;
    }
}

void ModifyOperation::Restore(AffixVariable& variable) {
    // The backup is used up, so a second call changes nothing and the next BackUp stores a fresh
    // value.
    if (backup_) variable.value = *std::exchange(backup_, std::nullopt);
}

// Reversing the calculation keeps changes that others made in between. If a float of 10 was
// doubled to 20 and then set to 30 elsewhere, undoing one step gives 15, whereas the backup would
// give 10.
void ModifyOperation::Undo(AffixVariable& variable, int steps) {
    const bool isNumber =
        Type == VariableType::Integer || Type == VariableType::Float || Type == VariableType::ListInt || Type == VariableType::ListFloat;
    // These two discard the old number: 7 and 12 both leave a remainder of 2 when divided by 5, so
    // only the backup can tell them apart.
    const bool hasInverse = calculationType != ValueCalculation::Remainder && calculationType != ValueCalculation::Set;
    if (!isNumber || !hasInverse || LosesTheNumber()) return Restore(variable);
    Step(variable, -steps);
    // The backup is outdated once the steps are reversed. If it stayed, the next BackUp would keep
    // it instead of storing the current value.
    backup_.reset();
}

// Whether the change can't be reversed because it multiplies or divides by 0.
bool ModifyOperation::LosesTheNumber() const {
    const bool isWhole = Type == VariableType::Integer || Type == VariableType::ListInt;
    const bool scales = calculationType == ValueCalculation::Multiply || calculationType == ValueCalculation::Divide;
    // Must check the same operand that StepOnce uses for this `Type`, because the other field may
    // be 0 simply because it isn't configured.
    return scales && (isWhole ? valueInt == 0 : valueFloat == 0);
}

}  // namespace tallivar
