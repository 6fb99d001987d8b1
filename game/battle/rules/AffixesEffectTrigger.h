#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/core/Ref.h"
#include "game/battle/rules/AffixVariable.h"
#include "game/battle/rules/events/AffixesEffectTriggerType.h"

namespace tallivar {

class AffixesEffectPrototype;
class CharacterTotalController;
struct AffixesEffectEventContext;

// An instance of a rule, with its prototype, its own variables and the time when it last fired.
class AffixesEffectTrigger final : public IAffixVariableProvider {
public:
    using Variable = AffixVariable;

    // Creates an instance of the rule with this id. If there is no such rule, the instance never fires.
    explicit AffixesEffectTrigger(int id);
    // Creates an instance of the rule. The prototype must outlive it.
    explicit AffixesEffectTrigger(const AffixesEffectPrototype& prototype);
    // Copies the rule and its variables. The copy isn't attached to a character.
    std::unique_ptr<AffixesEffectTrigger> DeepCopy() const;

    int ID() const { return id_; }
    const AffixesEffectPrototype& Prototype() const { return *prototype_; }

    // Returns the rule's own variable with this name, or null if there is none
    Variable* GetLocalVariable(std::string_view name);
    const Variable* GetLocalVariable(std::string_view name) const;
    // Returns the value of the rule's own variable. If there is none, returns T{}. Throws if the variable has another type.
    template <class T>
    T GetLocalVariable(std::string_view name) const {
        const Variable* variable = GetLocalVariable(name);
        return variable ? std::get<T>(variable->value) : T{};
    }
    bool TryGetAffixVariable(int affixId, std::string_view name, int& value) const override;
    // Finds a variable for a description. Unlike the name says, it searches the rule's own variables, not the global ones.
    bool TryGetGlobalVariable(std::string_view name, int& value) const override;

    // Whether the rule can fire. This function checks if the rule listens to the event
    bool IsTrigger(AffixesEffectTriggerType type) const;
    bool IsCD() const;
    float RemainingCD() const;
    float CurrentCDTime() const { return currentCDTime_; }
    // Checks cooldown, chance and conditions, then runs the actions. Returns whether the rule fired. Errors are thrown.
    bool OnAction(const AffixesEffectEventContext& event);

    Ref<CharacterTotalController> attachTotal;
    std::vector<Variable> localVariableList;  // the rule's own variables, in the same order as in the prototype

private:
    bool IsTriggerChance(const AffixesEffectEventContext& event) const;

    const AffixesEffectPrototype* prototype_;
    int id_;
    float preTriggerTime_ = 0, currentCDTime_ = 0;
    bool singleTimesTrigged_ = false;
};

}  // namespace tallivar
