/*
 * Attaches rules to a character through pooled contexts and takes them back when the effect ends.
 * Each context is marked with this object as its owner, and a loan to it is kept in the order of
 * attachment. Other code can remove a rule at any time, so a context is used only after Owned has
 * confirmed that it still exists and still belongs to this object. Trim and GiveAllBack take
 * contexts off the list before they detach them, because detaching can run other rules.
 */
#include "game/battle/buffs/shared/AttachedRules.h"

#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/rules/AffixesEffectGameManager.h"
#include "game/battle/rules/AffixesEffectTrigger.h"
#include "game/battle/rules/AffixesManager.h"

namespace tallivar {

// Only the latest bearer is remembered, and GiveBack detaches from that one. One object must
// therefore serve a single character for as long as it has rules attached.
AffixesEffectTrigger* AttachedRules::Attach(int ruleId, CharacterTotalController& bearer, CharacterTotalController* fromTotal,
                                            BaseEnhanceTemplate* fromEnhance) {
    if (!bearer.affixesManager) return nullptr;
    bearer_ = bearer;
    AffixesEffectTriggerContext* context = AffixesEffectGameManager::GetTriggerContextFromPool();
    context->Trigger = AffixesEffectGameManager::CreateAffixesEffectByID(ruleId);
    context->SetFromTotal(fromTotal);
    context->FromEnhance = fromEnhance;
    context->Owner = this;

    // The context is recorded before it is added, because adding it can already trigger or remove
    // the rule. The loan is copied, since a reference into the vector could become invalid during
    // that call.
    const TriggerContextLoan loan = contexts_.emplace_back(context);
    bearer.affixesManager->AddAffixesEffect(context);
    return Owned(loan) ? context->Trigger.get() : nullptr;
}

int AttachedRules::Count() {
    // Entries of rules that other code has removed are dropped here, so counting also tidies the
    // list.
    std::erase_if(contexts_, [&](const TriggerContextLoan& loan) { return !Owned(loan); });
    return static_cast<int>(contexts_.size());
}

void AttachedRules::Collect(std::vector<const AffixesEffectTrigger*>& rules) const {
    for (const TriggerContextLoan& loan : contexts_) {
        if (const AffixesEffectTriggerContext* context = Owned(loan)) rules.push_back(context->Trigger.get());
    }
}

void AttachedRules::Trim(int count) {
    // Count drops outdated entries on each pass, so the last entry is an active rule. With three
    // active rules and a `count` of 1, the third goes first and then the second. `count` must not
    // be negative.
    while (Count() > count) {
        const TriggerContextLoan last = contexts_.back();
        contexts_.pop_back();
        GiveBack(last);
    }
}

void AttachedRules::GiveAllBack() {
    // The list is emptied before the first rule is detached, so a rule attached during this loop
    // goes into the new list and doesn't disturb the iteration.
    for (const TriggerContextLoan& loan : std::exchange(contexts_, {})) GiveBack(loan);
}

AffixesEffectTriggerContext* AttachedRules::Owned(const TriggerContextLoan& loan) const {
    AffixesEffectTriggerContext* context = loan.Get();
    return context && context->IsOwnedBy(this) ? context : nullptr;
}

// Detaching raises an event, and a rule that listens to it may already dispose the context.
void AttachedRules::GiveBack(TriggerContextLoan loan) const {
    if (Owned(loan) && bearer_ && bearer_->affixesManager) bearer_->affixesManager->RemoveAffixesEffect(loan.Get());
    if (Owned(loan)) AffixesEffectGameManager::Instance()->DisposeAffixesEffectTriggerContext(loan.Get());
}

}  // namespace tallivar
