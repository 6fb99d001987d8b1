#pragma once

#include <span>
#include <variant>
#include <vector>

#include "game/battle/character/ManagerBase.h"
#include "game/battle/rules/AffixesEffectTriggerContext.h"
#include "game/common/Numerics.h"

namespace tallivar {

enum class CharacterStatusType;

// The rules that one character carries. Attaching and detaching raise events, whose rules may attach and detach further ones. Once the
// part is destroyed, nothing can be attached or detached any more.
class AffixesManager : public ManagerBase {
public:
    using Context = AffixesEffectTriggerContext;

    // Attaching. By id, it makes a rule that has no source
    void AddAffixesEffect(Context* context);
    void AddAffixesEffect(std::span<Context* const> contexts);
    void AddAffixesEffect(int ruleId);

    // Detaching. The caller disposes a context that it names; the first rule of an id is disposed here
    void RemoveAffixesEffect(Context* context);
    void RemoveAffixesEffect(std::span<Context* const> contexts);
    void RemoveAffixesEffect(int ruleId);
    // Detaches and disposes all, and takes off the modifiers that rules have put on the attributes.
    void ClearAffixesEffect();

    // By rule id
    bool HasAffixesEffect(int ruleId) const { return GetAffixesEffect(ruleId) != nullptr; }
    Context* GetAffixesEffect(int ruleId) const;
    int GetCount(int ruleId) const;
    // In the order of attaching.
    std::vector<Context*> CurrentAffixesEffectList() const;

    // Puts a modifier on one of the character's attributes, and keeps it until the rules are cleared.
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

    std::vector<TriggerContextLoan> attached_;  // one that was disposed without being detached no longer counts
    std::vector<int> listenedIds_;
    std::vector<KeptModifier> modifiers_;
};

}  // namespace tallivar
