/*
 * Manages the rules attached to one character, keeping three things in step: the list of loans,
 * the registration with the game manager, and one listener per rule id. Removing a rule by its
 * context detaches and unregisters it but leaves the context to the caller, while removing by id
 * also disposes of it. Raised events can run other rules that change the list or return contexts,
 * which is why loans are checked again after such calls. Status modifiers are kept here as well
 * and end when the rules are cleared.
 */
#include "game/battle/rules/AffixesManager.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/rules/AffixesEffectTrigger.h"
#include "game/battle/rules/events/AffixEvents.h"
#include "game/common/Lists.h"

namespace tallivar {
namespace {

// Loans whose context went back to the pool match no id, so stale entries aren't counted or found.
bool HoldsRule(const TriggerContextLoan& loan, int ruleId) { return loan.Get() && loan.Get()->Trigger->ID() == ruleId; }

// Returns a reference into the variant itself, so it is valid only while that variant stays in
// place.
FloatModifier& AsFloatModifier(AffixesManager::StatusModifier& modifier) {
    return std::visit([](FloatModifier& any) -> FloatModifier& { return any; }, modifier);
}

}  // namespace

REGISTER(AffixesManager);

// Searches the parents on first use and remembers the result. It can be null.
CharacterTotalController* AffixesManager::Unit() {
    if (!total) total = GetObject().InParents<CharacterTotalController>(Inactive::Too);
    return total.Get();
}

void AffixesManager::AddAffixesEffect(Context* context) {
    if (IsGone() || !context || !context->Trigger) return;
    AffixesEffectTrigger& rule = *context->Trigger;
    // A rule that already has a character keeps it.
    if (!rule.attachTotal) rule.attachTotal = Unit();
    RegisterUnregisterListener(rule.ID());
    attached_.emplace_back(context);
    AffixesEffectGameManager::Instance()->RegisterAffixesEffect(context);
    // Raised last, so that rules reacting to it find the new one already attached and registered.
    RaiseAffixEvent(AffixesEffectTriggerType::OnTotalAddAffixes, [&](AffixesEffectEventContext& event) {
        event.currentTriggerUnit = Unit();
        event.fromTriggerContext = context;
        event.modifyAffixesID = rule.ID();
    });
}

void AffixesManager::AddAffixesEffect(std::span<Context* const> contexts) {
    for (Context* context : contexts) AddAffixesEffect(context);
}

void AffixesManager::AddAffixesEffect(int ruleId) {
    // Checked before taking a context, because AddAffixesEffect would ignore it and it would never
    // get back to the pool.
    if (IsGone()) return;
    Context* context = AffixesEffectGameManager::GetTriggerContextFromPool();
    context->Trigger = AffixesEffectGameManager::CreateAffixesEffectByID(ruleId);
    AddAffixesEffect(context);
}

void AffixesManager::RemoveAffixesEffect(Context* context) {
    // Equality includes the pool version, so a context that has been reused doesn't match the
    // entry of its former rule.
    const TriggerContextLoan loan(context);
    const auto found = std::ranges::find(attached_, loan);
    if (IsGone() || found == attached_.end()) return;
    // Erased before the event is raised, so a nested removal of the same context finds nothing and
    // stops.
    attached_.erase(found);
    if (!loan.Get()) return;

    // Copied because the rule may be gone once the event has been handled.
    const int ruleId = context->Trigger->ID();
    context->Trigger->attachTotal = nullptr;
    // The listener serves all attached rules with this id. With two of them, it stays after the
    // first removal and goes with the second.
    if (!HasAffixesEffect(ruleId)) RemoveUnregisterListener(ruleId);
    RaiseAffixEvent(AffixesEffectTriggerType::OnTotalRemoveAffixes, [&](AffixesEffectEventContext& event) {
        event.currentTriggerUnit = Unit();
        event.modifyAffixesID = ruleId;
    });
    AffixesEffectGameManager::Instance()->UnRegisterAffixesEffect(loan.Get());
}

void AffixesManager::RemoveAffixesEffect(std::span<Context* const> contexts) {
    for (Context* context : contexts) RemoveAffixesEffect(context);
}

// Removes one rule even if several have this id. Without a match the loan is empty and nothing is
// detached.
void AffixesManager::RemoveAffixesEffect(int ruleId) { DetachAndDispose(TriggerContextLoan(GetAffixesEffect(ruleId))); }

// Takes the loan by value, since the entry in attached_ is erased on the way. The second Get()
// gives null if the removal event already led to the context's return.
void AffixesManager::DetachAndDispose(TriggerContextLoan loan) {
    if (IsGone()) return;
    RemoveAffixesEffect(loan.Get());
    AffixesEffectGameManager::Instance()->DisposeAffixesEffectTriggerContext(loan.Get());
}

void AffixesManager::ClearAffixesEffect() {
    // Repeats because other rules may attach new ones when a rule is removed.
    for (int round = 0; round < AffixesEffectGameManager::deepestNesting && !attached_.empty(); ++round) {
        // Walks over a copy because each removal changes attached_.
        for (const TriggerContextLoan& loan : ToRecyclableList(attached_)) DetachAndDispose(loan);
        // DetachAndDispose can't find entries whose context is already back in the pool. Left in
        // the list, they would keep the loop going through all 32 rounds.
        std::erase_if(attached_, [](const TriggerContextLoan& loan) { return !loan.Get(); });
    }
    if (!attached_.empty()) Log::ErrorOnce("The rules of {0} keep attaching new ones while they are cleared.", ObjectName());
    // What is left after the last round is disposed of without raising the removal event, so that
    // this can't attach yet more rules through it.
    for (const TriggerContextLoan& loan : attached_) AffixesEffectGameManager::Instance()->DisposeAffixesEffectTriggerContext(loan.Get());
    attached_.clear();
    RemoveAllUnregisterListeners();
    RemoveStatusModifiers();
}

AffixesManager::Context* AffixesManager::GetAffixesEffect(int ruleId) const {
    const auto found = std::ranges::find_if(attached_, [&](const TriggerContextLoan& loan) { return HoldsRule(loan, ruleId); });
    return found == attached_.end() ? nullptr : found->Get();
}

int AffixesManager::GetCount(int ruleId) const {
    return static_cast<int>(std::ranges::count_if(attached_, [&](const TriggerContextLoan& loan) { return HoldsRule(loan, ruleId); }));
}

std::vector<AffixesManager::Context*> AffixesManager::CurrentAffixesEffectList() const {
    std::vector<Context*> contexts;
    for (const TriggerContextLoan& loan : attached_) {
        if (loan.Get()) contexts.push_back(loan.Get());
    }
    return contexts;
}

void AffixesManager::AddStatusModifier(CharacterStatusType type, StatusModifier modifier) {
    // Unit() also fills total, which the same expression then uses. Without a character or such a
    // status, the modifier is dropped.
    FloatNumeric* numeric = Unit() ? total->status->GetStatusByType(type) : nullptr;
    // Stores the modifier first and passes on the stored one, because the parameter doesn't
    // outlive this call.
    if (numeric) numeric->AddModifier(AsFloatModifier(modifiers_.emplace_back(KeptModifier{type, std::move(modifier)}).modifier));
}

void AffixesManager::RemoveStatusModifiers() {
    // Empties modifiers_ before the loop, so a repeated call removes nothing twice. Using total
    // unchecked relies on modifiers being kept only once a character was found.
    for (KeptModifier& kept : std::exchange(modifiers_, {})) {
        if (FloatNumeric* numeric = total->status->GetStatusByType(kept.type)) numeric->RemoveModifier(AsFloatModifier(kept.modifier));
    }
}

void AffixesManager::RegisterUnregisterListener(int ruleId) {
    // A second listener for the same id would call OnUnregistered twice for one event.
    if (ListContains(listenedIds_, ruleId)) return;
    listenedIds_.push_back(ruleId);
    Visitor::EventCenter()->AddListener(UnregisterAffixesEffectEvent(ruleId), this, &AffixesManager::OnUnregistered);
}

// Takes the id by value, as RemoveAllUnregisterListeners passes an element that is erased here.
// That erasing is also what ends its loop.
void AffixesManager::RemoveUnregisterListener(int ruleId) {
    if (std::erase(listenedIds_, ruleId) == 0) return;
    Visitor::EventCenter()->RemoveListener(UnregisterAffixesEffectEvent(ruleId), this, &AffixesManager::OnUnregistered);
}

void AffixesManager::RemoveAllUnregisterListeners() {
    while (!listenedIds_.empty()) RemoveUnregisterListener(listenedIds_.back());
}

// Raises no events for a character that is being destroyed. Rules without an owner are disposed here, because nobody else would do that.
void AffixesManager::OnDestroyed() {
    // Comes first so that unregistering below can't call back into this object.
    RemoveAllUnregisterListeners();
    for (Context* context : CurrentAffixesEffectList()) {
        if (!context->Trigger) continue;
        // A rule that was given another character before it was added keeps that one.
        if (context->Trigger->attachTotal == total) context->Trigger->attachTotal = nullptr;
        AffixesEffectGameManager::Instance()->UnRegisterAffixesEffectWithoutNotify(context);
        if (!context->Owner) AffixesEffectGameManager::Instance()->DisposeAffixesEffectTriggerContext(context);
    }
    attached_.clear();
}

}  // namespace tallivar
