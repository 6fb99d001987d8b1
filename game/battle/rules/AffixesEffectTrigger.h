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

// One instance of a rule: its prototype, its own variables, and when it last fired.
class AffixesEffectTrigger final : public IAffixVariableProvider {
public:
    using Variable = AffixVariable;

    // Without a prototype of that id it never fires.
    explicit AffixesEffectTrigger(int id);
    // The prototype must outlive it.
    explicit AffixesEffectTrigger(const AffixesEffectPrototype& prototype);
    // With variables of its own, and not attached yet.
    std::unique_ptr<AffixesEffectTrigger> DeepCopy() const;

    int ID() const { return id_; }
    const AffixesEffectPrototype& Prototype() const { return *prototype_; }

    // Variables. Null for a name that it doesn't have
    Variable* GetLocalVariable(std::string_view name);
    const Variable* GetLocalVariable(std::string_view name) const;
    // The default of T for a missing one; throws for one of another type.
    template <class T>
    T GetLocalVariable(std::string_view name) const {
        const Variable* variable = GetLocalVariable(name);
        return variable ? std::get<T>(variable->value) : T{};
    }
    bool TryGetAffixVariable(int affixId, std::string_view name, int& value) const override;
    // Looks among the rule's own variables too.
    bool TryGetGlobalVariable(std::string_view name, int& value) const override;

    // Firing
    bool IsTrigger(AffixesEffectTriggerType type) const;
    bool IsCD() const;
    float RemainingCD() const;
    float CurrentCDTime() const { return currentCDTime_; }
    // Tests cooldown, chance and conditions, and then runs the actions. Answers whether it fired; a failure is thrown.
    bool OnAction(const AffixesEffectEventContext& event);

    Ref<CharacterTotalController> attachTotal;
    std::vector<Variable> localVariableList;  // in the order of the prototype, which the nodes rely on

private:
    bool IsTriggerChance(const AffixesEffectEventContext& event) const;

    const AffixesEffectPrototype* prototype_;
    int id_;
    float preTriggerTime_ = 0, currentCDTime_ = 0;
    bool singleTimesTrigged_ = false;
};

}  // namespace tallivar
