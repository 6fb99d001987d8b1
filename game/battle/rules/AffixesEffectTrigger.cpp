/*
 * Decides whether an instance of a rule fires, and runs it. The prototype is shared and only read,
 * while each instance has its own variables and cooldown. OnAction checks cooldown, chance and
 * conditions in this order, starts the cooldown and then evaluates the actions with the same
 * event. Time comes from the timer of the current run; without a run, no time-based cooldown is
 * reported.
 */
#include "game/battle/rules/AffixesEffectTrigger.h"

#include <algorithm>
#include <optional>

#include "game/battle/rules/AffixesEffectDataManager.h"
#include "game/battle/rules/AffixesEffectGameManager.h"
#include "game/battle/rules/AffixesEffectTempDataManager.h"
#include "game/battle/rules/language/Define.h"
#include "game/common/RandomValues.h"
#include "game/run/VSBattleManager.h"
#include "game/run/VSTimer.h"

namespace tallivar {
namespace {

// The blank prototype is static because instances keep a pointer to it. It lists no events, so
// IsTrigger returns false for them.
const AffixesEffectPrototype& PrototypeOrBlank(int id) {
    static const AffixesEffectPrototype blank;
    const AffixesEffectPrototype* prototype = AffixesEffectDataManager::instance()->GetAffixesEffectByID(id);
    return prototype ? *prototype : blank;
}

std::optional<float> RunTime() {
    const BattleSession* run = VSBattleManager::CurrentSession();
    return run ? std::optional(run->Timer->TotalTime()) : std::nullopt;
}

}  // namespace

// The delegated constructor takes the id from the prototype, which is 0 for the blank one. Setting
// it again keeps the id that was asked for.
AffixesEffectTrigger::AffixesEffectTrigger(int id) : AffixesEffectTrigger(PrototypeOrBlank(id)) { id_ = id; }

AffixesEffectTrigger::AffixesEffectTrigger(const AffixesEffectPrototype& prototype) : prototype_(&prototype), id_(prototype.ID) {
    for (const Variable& variable : prototype.localVariableList) localVariableList.push_back(variable.DeepCopy());
    if (!prototype.startWithCD) return;
    preTriggerTime_ = RunTime().value_or(0);
    currentCDTime_ = prototype.startCDTime;
}

// The cooldown state and the mark of a used single-use rule are copied too, so a copy of a used
// rule can't fire either.
std::unique_ptr<AffixesEffectTrigger> AffixesEffectTrigger::DeepCopy() const {
    auto copy = std::make_unique<AffixesEffectTrigger>(*this);
    copy->attachTotal = nullptr;
    for (Variable& variable : copy->localVariableList) variable = variable.DeepCopy();
    return copy;
}

const AffixVariable* AffixesEffectTrigger::GetLocalVariable(std::string_view name) const {
    const auto found = std::ranges::find(localVariableList, name, &Variable::name);
    return found == localVariableList.end() ? nullptr : &*found;
}

AffixVariable* AffixesEffectTrigger::GetLocalVariable(std::string_view name) {
    return const_cast<Variable*>(std::as_const(*this).GetLocalVariable(name));
}

bool AffixesEffectTrigger::TryGetAffixVariable(int affixId, std::string_view name, int& value) const {
    // Another rule's id, an unknown name and a value without an int form all fail alike, with
    // value set to 0.
    const Variable* variable = affixId == id_ ? GetLocalVariable(name) : nullptr;
    const std::optional<int> whole = variable ? variable->ToInt() : std::nullopt;
    value = whole.value_or(0);
    return whole.has_value();
}

bool AffixesEffectTrigger::TryGetGlobalVariable(std::string_view name, int& value) const { return TryGetAffixVariable(id_, name, value); }

bool AffixesEffectTrigger::IsTrigger(AffixesEffectTriggerType type) const { return prototype_->IsTrigger(type); }

bool AffixesEffectTrigger::IsCD() const { return singleTimesTrigged_ || RemainingCD() > 0; }

float AffixesEffectTrigger::RemainingCD() const {
    const std::optional<float> now = prototype_->IsNoneCD() ? std::nullopt : RunTime();
    // With a cooldown of 8 that started at 100, the result is 8 - 3 = 5 at 103. At 110 it would be
    // -2, which is raised to 0.
    return now ? std::max(currentCDTime_ - (*now - preTriggerTime_), 0.f) : 0;
}

bool AffixesEffectTrigger::IsTriggerChance(const AffixesEffectEventContext& event) const {
    const rules::Node& chance = prototype_->paramEventChance;
    if (!chance) return true;
    const float draw = Range(0.f, 1.f);
    // With a chance of 0.25, a draw of 0.1 fires and one of 0.6 doesn't.
    return draw <= chance.Evaluate<float>(event);
}

bool AffixesEffectTrigger::OnAction(const AffixesEffectEventContext& event) {
    // The chance is drawn before the conditions are checked, so an event that fails a condition
    // has still used up a random number.
    if (IsCD() || !IsTriggerChance(event)) return false;
    for (const rules::Node& condition : prototype_->Conditions) {
        if (!condition.Evaluate<bool>(event)) return false;
    }

    // The cooldown starts before the actions run, because they may raise this rule's event again.
    const std::optional<float> now = RunTime();
    // The next line reads the time unchecked, so this call must not return.
    if (!now) rules::FailForLackOf("run");
    preTriggerTime_ = *now;
    // Evaluated anew at each firing, so the length can depend on the event.
    if (!prototype_->IsNoneCD()) currentCDTime_ = prototype_->paramEventCD.Evaluate<float>(event);
    if (prototype_->isSingleTimes) {
        singleTimesTrigged_ = true;
        // The rule is still running and its actions come next, so it is only queued for removal
        // here.
        AffixesEffectGameManager::Instance()->TempDataManager().oneTimesTriggerNeedDispose.emplace_back(event.triggerContext);
    }

    // If an action throws, the later ones are skipped, but the cooldown has already started and a
    // single-use rule stays used up.
    for (const rules::Node& action : prototype_->Actions) action.Evaluate<void>(event);
    return true;
}

}  // namespace tallivar
