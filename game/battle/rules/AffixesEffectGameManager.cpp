/*
 * Delivers battle events to the active rules and manages the pooled contexts that the rules live
 * in. A context is taken from the pool, given a rule and registered, which lists it under the
 * events of its prototype. TriggerEvent() then runs the listeners one by one, and a running rule
 * can raise further events, so `processing_` works as a call stack. A context that is disposed
 * while its rule runs leaves the lists at once but is cleared later, in LateUpdate(). Loops that
 * run rules go over copies made of loans, since rules can change the lists.
 */
#include "game/battle/rules/AffixesEffectGameManager.h"

#include <algorithm>
#include <span>
#include <stdexcept>

#include "engine/core/Log.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/battle/rules/AddTriggerBehaviour.h"
#include "game/battle/rules/AffixesEffectGlobalVariableManager.h"
#include "game/battle/rules/AffixesEffectPrototype.h"
#include "game/battle/rules/AffixesEffectTempDataManager.h"
#include "game/battle/rules/AffixesEffectTrigger.h"
#include "game/battle/rules/AffixesEffectTriggerContext.h"
#include "game/battle/rules/AffixesManager.h"
#include "game/battle/rules/events/AffixesEffectEventContext.h"
#include "game/common/Lists.h"
#include "game/common/SimplePool.h"

namespace tallivar {
namespace {

// Copies the list, for a loop during which rules can be added and removed.
Scratch<TriggerContextLoan> LoansOf(std::span<AffixesEffectTriggerContext* const> contexts) {
    Scratch<TriggerContextLoan> loans;
    for (AffixesEffectTriggerContext* context : contexts) loans->emplace_back(context);
    return loans;
}

// In the pattern, {0} is the rule's id, {1} its unit and {2} its AddTriggerBehaviour.
std::string SummarizeRules(std::span<AffixesEffectTriggerContext* const> contexts, int maxCount, std::string_view pattern) {
    // A negative maxCount counts as 0. With ten contexts and a maxCount of 3, three entries are
    // followed by "...+7".
    const std::size_t shown = std::min<std::size_t>(std::max(maxCount, 0), contexts.size());
    std::vector<std::string> entries;
    for (const AffixesEffectTriggerContext* context : contexts.first(shown)) {
        entries.push_back(Format(pattern, context->Trigger->ID(), ObjectNameOrNull(context->Trigger->attachTotal.Get()),
                                 ObjectNameOrNull(context->FromAddTriggerBehaviour.Get())));
    }
    if (shown < contexts.size()) entries.push_back(Format("...+{0}", contexts.size() - shown));
    return ToStringJoin(entries, "; ");
}

}  // namespace

AffixesEffectGameManager::AffixesEffectGameManager()
    : tempData_(std::make_unique<AffixesEffectTempDataManager>()),
      globalVariables_(std::make_unique<AffixesEffectGlobalVariableManager>()) {}

AffixesEffectGameManager::~AffixesEffectGameManager() = default;

void AffixesEffectGameManager::Init() { globalVariables_->Init(); }

void AffixesEffectGameManager::TriggerEvent(AffixesEffectTriggerType type, const AffixesEffectEventContext& event) {
    if (!HasActiveTriggers(type)) return;
    // ProcessTrigger() writes the current rule into the event, and the caller's event is const.
    // All listeners share this one copy, so what a rule changes in it is seen by the next.
    AffixesEffectEventContext copy = event;
    for (const TriggerContextLoan& listener : LoansOf(listeners_[static_cast<int>(type)])) {
        // The loan is null if an earlier listener had this context disposed.
        if (AffixesEffectTriggerContext* context = listener.Get()) ProcessTrigger(*context, type, copy);
    }
}

void AffixesEffectGameManager::ProcessTrigger(AffixesEffectTriggerContext& context, AffixesEffectTriggerType type,
                                              AffixesEffectEventContext& event) {
    if (nestedTooDeeply_ || !context.Trigger) return;
    AffixesEffectTrigger& rule = *context.Trigger;
    // These fields must be set before anything can fail, because LogFailure() reads them to name
    // the rule.
    event.triggerContext = &context;
    event.currenTotal = rule.attachTotal;
    event.affixesID = rule.ID();

    // Stops the whole chain of events. If only this rule were refused, a rule that raises its own event twice would still run billions of
    // times.
    if (std::ssize(processing_) == deepestNesting) {
        // While this is set, every further ProcessTrigger() call returns at once, so the rules
        // that are already running finish without setting off others.
        nestedTooDeeply_ = true;
        return LogFailure(event, type, Format("rules have set each other off {0} deep", deepestNesting));
    }

    processing_.push_back(&context);
    try {
        // The event centre is told only if the rule reports that it acted. The call is inside the
        // try block, so an exception from a receiver is logged as a failure of this rule too.
        if (rule.OnAction(event)) Visitor::EventCenter()->PostEvent(AFFIXEEFFECT_TRIGGER, &context);
    } catch (const std::exception& failure) {
        LogFailure(event, type, failure.what());
    }
    // Is reached after a caught failure as well, which keeps the stack in step with the calls.
    processing_.pop_back();
    // The outermost rule has ended, so the next event starts with a full allowance of nesting.
    if (processing_.empty()) nestedTooDeeply_ = false;
}

// Logs each failure of a rule only once, because a rule that runs every tick would fill the log.
void AffixesEffectGameManager::LogFailure(const AffixesEffectEventContext& event, AffixesEffectTriggerType type,
                                          const std::string& failure) {
    // The key is the rule's id together with the message, so a rule that fails in a new way is
    // logged again.
    if (!loggedFailures_.emplace(event.affixesID, failure).second) return;
    const ProjectileBase* projectile = event.projectile.Get();
    Log::Error("Trigger ID={0} Type={1} AttachTotal={2} ProjectileID={3} ProjectileName={4} AddTrigger={5} 执行异常：{6}",  // "failed"
               event.affixesID, NameOfEvent(type), ObjectNameOrNull(event.currenTotal.Get()),
               projectile ? projectile->ProjectileID() : "null", ObjectNameOrNull(projectile),
               ObjectNameOrNull(event.triggerContext->FromAddTriggerBehaviour.Get()), failure);
}

std::unique_ptr<AffixesEffectTrigger> AffixesEffectGameManager::CreateAffixesEffectByID(int id) {
    return std::make_unique<AffixesEffectTrigger>(id);
}

AffixesEffectTriggerContext* AffixesEffectGameManager::GetTriggerContextFromPool() {
    AffixesEffectGameManager& self = *Instance();
    // `allContexts_` owns the contexts for good, and the pool only points to those that are free.
    // A new one is made only when none is free.
    if (self.pool_.empty()) self.pool_.push_back(self.allContexts_.emplace_back(std::make_unique<AffixesEffectTriggerContext>()).get());
    AffixesEffectTriggerContext* context = self.pool_.back();
    self.pool_.pop_back();
    context->isInPool_ = false;
    // Gives each use of the same object its own number, which tells it apart from earlier uses.
    ++context->poolVersion_;
    return context;
}

bool AffixesEffectGameManager::ReturnTriggerContextToPool(AffixesEffectTriggerContext* context) {
    // Returning a context twice is harmless and gives false. The result is also true if the
    // disposal was put off because the rule is running.
    if (!context || context->isInPool_) return false;
    Instance()->DisposeAffixesEffectTriggerContext(context);
    return true;
}

void AffixesEffectGameManager::DisposeAffixesEffectTriggerContext(AffixesEffectTriggerContext* context) {
    if (!context || context->isInPool_) return;
    // Comes before the check for a running rule, so that the context gets no more events even if
    // the rest has to wait.
    RemoveContextFromIndexes(context);
    // Clearing the context now would destroy the rule in the middle of its own OnAction().
    // LateUpdate() tries again.
    if (IsProcessingAffixesEffectTrigger(context)) return AddCE(tempData_->triggerContextsNeedDispose, TriggerContextLoan(context));
    context->Clear();
    context->isInPool_ = true;
    pool_.push_back(context);
}

void AffixesEffectGameManager::RegisterAffixesEffect(AffixesEffectTriggerContext* context) {
    // The flag is set only if there is a context with a rule, because the conditions are evaluated
    // from left to right. A second registration would make the rule run twice for each event.
    if (!context || !context->Trigger || std::exchange(context->isRegistered_, true)) return;
    activeTriggers_.push_back(context);
    for (const AffixesEffectTriggerType type : context->Trigger->Prototype().Events) listeners_[static_cast<int>(type)].push_back(context);
}

AffixesEffectTriggerContext* AffixesEffectGameManager::RegisterAffixesEffect(std::unique_ptr<AffixesEffectTrigger> rule) {
    AffixesEffectTriggerContext* context = GetTriggerContextFromPool();
    context->Trigger = std::move(rule);
    RegisterAffixesEffect(context);
    return context;
}

bool AffixesEffectGameManager::RemoveContextFromIndexes(AffixesEffectTriggerContext* context) {
    // Returns whether the context was registered. Callers rely on this to do nothing on a repeated
    // call.
    if (!context || !std::exchange(context->isRegistered_, false)) return false;
    std::erase(activeTriggers_, context);
    for (Contexts& listeners : listeners_) std::erase(listeners, context);
    return true;
}

void AffixesEffectGameManager::UnRegisterAffixesEffect(AffixesEffectTriggerContext* context) {
    // Must run before the context is disposed: disposal takes it out of the lists without an event
    // and clears the rule whose id is needed here.
    if (!RemoveContextFromIndexes(context) || !context->Trigger) return;
    Visitor::EventCenter()->PostEvent(UnregisterAffixesEffectEvent(context->Trigger->ID()), context);
}

void AffixesEffectGameManager::UnRegisterAffixesEffect(const AffixesEffectTrigger& rule) {
    // Compares addresses, so another rule with the same id isn't affected.
    const auto found = std::ranges::find(activeTriggers_, &rule, [](const auto* context) { return context->Trigger.get(); });
    if (found != activeTriggers_.end()) DisposeAffixesEffectTriggerContext(*found);
}

AffixesEffectTriggerContext& AffixesEffectGameManager::ProcessAffixesEffectTrigger() const {
    if (processing_.empty()) throw std::logic_error("No rule is running.");
    // The last entry is the innermost rule, the one whose action is being carried out right now.
    return *processing_.back();
}

bool AffixesEffectGameManager::IsProcessingAffixesEffectTrigger(const AffixesEffectTriggerContext* context) const {
    return ListContains(processing_, context);
}

void AffixesEffectGameManager::LateUpdate() {
    // Iterates by index because removing a rule raises an event, on which more single-use rules can fire.
    for (std::size_t index = 0; index < tempData_->oneTimesTriggerNeedDispose.size(); ++index) {
        // Copies the loan, because the list can grow during the calls below and move its elements.
        const TriggerContextLoan spent = tempData_->oneTimesTriggerNeedDispose[index];
        UnRegisterAffixesEffect(spent.Get());
        DisposeAffixesEffectTriggerContext(spent.Get());
    }
    // Comes second, because the removals above can run rules and so put off more disposals.
    for (const TriggerContextLoan& disposed : tempData_->triggerContextsNeedDispose) DisposeAffixesEffectTriggerContext(disposed.Get());
    tempData_->Clear();
    SaveModule::LateUpdate();
}

void AffixesEffectGameManager::ResetSession() {
    for (const TriggerContextLoan& loan : LoansOf(activeTriggers_)) {
        AffixesEffectTriggerContext* context = loan.Get();
        if (!context) continue;
        // A rule that isn't attached to a unit falls back on the one that its context names.
        const CharacterTotalController* unit = context->Trigger->attachTotal ? context->Trigger->attachTotal.Get() : context->FromTotal();
        if (unit && unit->affixesManager) unit->affixesManager->RemoveAffixesEffect(context);
        // Asks the loan again instead of using `context`, as removing the rule from its unit can
        // already have disposed it. Both calls accept null.
        UnRegisterAffixesEffect(loan.Get());
        DisposeAffixesEffectTriggerContext(loan.Get());
    }
    // Rules that were attached during these removals are disposed without raising events.
    while (!activeTriggers_.empty()) DisposeAffixesEffectTriggerContext(activeTriggers_.back());
    tempData_->NewTestCreatedProjectile = nullptr;
    // Comes last, when no rule is active any more.
    onSessionReset.Raise();
}

void AffixesEffectGameManager::ResetAll() {
    ResetSession();
    // Comes after the removals, whose events can still run rules that use the variables of the old
    // session.
    globalVariables_->Init();
}

std::string AffixesEffectGameManager::GetActiveTriggerDebugSummary(int maxCount) const {
    return SummarizeRules(activeTriggers_, maxCount, "id={0},total={1},addTrigger={2}");
}

std::string AffixesEffectGameManager::GetRegisteredTriggerDebugSummary(int maxCount) const {
    // Uses the same list as the summary above. The key and the context are both shown as the
    // rule's id, for example "key=7,ctx=7".
    return SummarizeRules(activeTriggers_, maxCount, "key={0},ctx={0},total={1},addTrigger={2}");
}

}  // namespace tallivar
