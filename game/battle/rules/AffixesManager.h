#pragma once

#include <span>
#include <variant>
#include <vector>

#include "game/battle/character/ManagerBase.h"
#include "game/battle/rules/AffixesEffectTriggerContext.h"
#include "game/common/Numerics.h"

namespace tallivar {

enum class CharacterStatusType;

// The rules that are attached to a character. Attaching and detaching raise events, on which other rules may attach and detach more. After
// this component is destroyed, nothing can be attached or detached.
class AffixesManager : public ManagerBase {
public:
    using Context = AffixesEffectTriggerContext;

    // Attach rules to the character. A rule that is attached by its id has no origin, such as an enhancement
    void AddAffixesEffect(Context* context);
    void AddAffixesEffect(std::span<Context* const> contexts);
    void AddAffixesEffect(int ruleId);

    // Remove rules from the character. A context that is passed here must be disposed by the caller. With an id, the first rule with this
    // id is removed and disposed
    void RemoveAffixesEffect(Context* context);
    void RemoveAffixesEffect(std::span<Context* const> contexts);
    void RemoveAffixesEffect(int ruleId);
    // Removes and disposes all rules, and removes the attribute modifiers that rules have added.
    void ClearAffixesEffect();

    // Find the character's rules by their id
    bool HasAffixesEffect(int ruleId) const { return GetAffixesEffect(ruleId) != nullptr; }
    Context* GetAffixesEffect(int ruleId) const;
    int GetCount(int ruleId) const;
    // Returns the character's rules in the order in which they were attached.
    std::vector<Context*> CurrentAffixesEffectList() const;

    // A modifier that rules add to one of the character's attributes. It stays until all rules are removed.
    using StatusModifier = std::variant<FloatModifierAdd, FloatModifierMulti>;
    void AddStatusModifier(CharacterStatusType type, StatusModifier modifier);

    void OnDestroyed() override;

private:
    struct KeptModifier {
        CharacterStatusType type;
        StatusModifier modifier;
    };

    CharacterTotalController* Unit();
    void DetachAndDispose(TriggerContextLoan loan);
    void OnUnregistered(Context* context) { RemoveAffixesEffect(context); }
    void RegisterUnregisterListener(int ruleId);
    void RemoveUnregisterListener(int ruleId);
    void RemoveAllUnregisterListeners();
    void RemoveStatusModifiers();

    std::vector<TriggerContextLoan> attached_;  // may contain rules that were disposed without being removed here
    std::vector<int> listenedIds_;
    std::vector<KeptModifier> modifiers_;
};

}  // namespace tallivar
