/*
 * Hosts a state graph and does the work for it. The graph calls Enter, Leave, Arm and Release,
 * which keep two lists of entries under the graph's keys. LogicUpdate evaluates the armed
 * triggers, reports fulfilled ones with Raise, and then runs the actions of the active states.
 * State and trigger objects are created at first use and kept through restarts, which only make
 * them forget. Init has to run first, because it gives the driver its character.
 */
#include "game/battle/ai/AIDataController.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/looks/CustomAnimator.h"

namespace tallivar {
namespace {

constexpr size_t usualEntries = 8;

// Calls `visit` for each entry that exists at the start and hasn't been removed meanwhile. `visit` may add and remove entries.
template <class Entry, class Visit>
void ForEachPresent(std::vector<Entry>& entries, Visit visit) {
    // The loop finds its place by key, not by iterator, since `visit` may reallocate the vector.
    // Keys must be above 0 and ascending. With keys 3, 5 and 9, `last` is 9; if visiting 3 removes
    // 5 and adds 12, then 9 comes next, and 12 ends the loop.
    const GraphKey last = entries.empty() ? 0 : entries.back().key;
    for (GraphKey visited = 0;;) {
        const auto next = std::ranges::find_if(entries, [&](const Entry& entry) { return entry.key > visited; });
        if (next == entries.end() || next->key > last) return;
        visited = next->key;
        visit(*next);
    }
}

}  // namespace

void AIDataController::Describe(Fields<AIDataController>& f) {
    f("vsMachine", &AIDataController::vsMachine);
    f("noiseKeepTime", &AIDataController::noiseKeepTime);
    f("Disable", &AIDataController::Disable);
}
REGISTER(AIDataController);

// ---- Start, restart and update

void AIDataController::Init() {
    if (!vsMachine) vsMachine = GetObject().InChildren<StateGraphMachine>(Inactive::Too);
    driver_.total = total;
    activeStates_.reserve(usualEntries);
    armedTriggers_.reserve(usualEntries);
    // Removed first, so that a repeated Init doesn't register Restart twice.
    total->onReviveAction1.Remove(this, &AIDataController::Restart);
    total->onReviveAction1.Always(this, &AIDataController::Restart);
}

void AIDataController::OnEnabled() {
    // While the character isn't initialised, nothing starts here; a revive or LogicUpdate does it
    // later.
    if (total && total->IsRuntimeInitialized()) Restart();
}

void AIDataController::OnDisabled() {
    if (vsMachine) vsMachine->Stop();
}

void AIDataController::Restart() {
    if (!vsMachine || !Enabled()) return;
    // The graph stops before the objects forget, and starts only when all have done so. The lists
    // aren't cleared here: entries go only through Leave and Release.
    vsMachine->Stop();
    for (const auto& state : states_) {
        if (state) state->Forget();
    }
    for (const auto& trigger : triggers_) {
        if (trigger) trigger->Forget();
    }
    vsMachine->Start(*this);
}

void AIDataController::LogicUpdate() {
    if (Disable || !Enabled() || !vsMachine || !driver_.total) return;
    // With a frame time of 0.02 s and a rate of 0.5, the AI's update lasts 0.01 s.
    driver_.delta = Time::Delta() * (total->customAnimator ? total->customAnimator->TimeScaleRateNew() : 1);
    // Characters that are part of the scene are never revived, so their AI starts here.
    if (!vsMachine->IsRunning()) vsMachine->Start(*this);

    ForEachPresent(armedTriggers_, [&](const FSMTriggerUpdateData& armed) {
        if (armed.trigger->Evaluate(armed.obj, armed.key) == armed.isTrue) vsMachine->Raise(armed.key);
    });
    // Passes a copy, because an action can raise an event that removes its own entry.
    ForEachPresent(activeStates_, [](FSMStateUpdateData active) { active.state->Action(active.obj); });
}

// ---- States and triggers

FSMState* AIDataController::GetState(StateID id) {
    // The id can come straight from the graph. A negative or too large one makes `at` throw
    // std::out_of_range.
    std::unique_ptr<FSMState>& state = states_.at(static_cast<size_t>(id));
    // Init runs only on creation. If no state could be created, the slot stays null and the next
    // call tries again.
    if (!state && (state = FSMManager::CreateState(id))) state->Init(*this);
    return state.get();
}

FSMTrigger* AIDataController::GetTrigger(TriggerID id) {
    std::unique_ptr<FSMTrigger>& trigger = triggers_.at(static_cast<size_t>(id));
    if (!trigger && (trigger = FSMManager::CreateTrigger(id))) trigger->Init(*this);
    return trigger.get();
}

TargetManageState& AIDataController::Targets() { return static_cast<TargetManageState&>(*GetState(StateID::TargetManage)); }

SceneObject* AIDataController::AITarget() const {
    const auto* targets = FindState<TargetManageState>();
    return targets ? targets->TarTrans() : nullptr;
}

void AIDataController::SetAITarget(SceneObject* target, float seconds) {
    if (auto* targets = FindState<TargetManageState>()) targets->SetTarget(target, seconds);
}

// ---- Calls from the state graph

void AIDataController::Enter(GraphKey key, int id, const GraphValue& enter, const GraphValue& tick) {
    FSMState* state = GetState(StateID{id});
    if (!state) return;

    // Entering this state again would reset its route.
    const auto same = std::ranges::find(activeStates_, state, &FSMStateUpdateData::state);
    // The entry keeps its first key: if the state is entered under 4 and again under 7, Leave(4)
    // ends it, while Leave(7) finds nothing.
    if (StateID{id} == StateID::MoveToTargetViaHallLabExit && same != activeStates_.end()) {
        if (!tick.IsNone()) same->obj = tick;
        return;
    }
    state->EnterState(enter);
    activeStates_.push_back({key, state, tick});
}

void AIDataController::Leave(GraphKey key, const GraphValue& exit) {
    const auto active = std::ranges::find(activeStates_, key, &FSMStateUpdateData::key);
    if (active == activeStates_.end()) return;
    // The pointer is kept and the entry erased first, so nothing here depends on the iterator if
    // ExitState changes the list.
    FSMState* state = active->state;
    activeStates_.erase(active);
    if (total) state->ExitState(exit);
}

void AIDataController::EnterOnce(int id, const GraphValue& enter) {
    if (FSMState* state = GetState(StateID{id})) state->EnterState(enter);
}

void AIDataController::Arm(GraphKey key, int id, bool waitsFor, const GraphValue& value) {
    FSMTrigger* trigger = GetTrigger(TriggerID{id});
    if (!trigger) return;
    trigger->Enter();
    // Entries with the same id share one trigger object; Evaluate and Exit receive the key of the
    // entry concerned.
    armedTriggers_.push_back({key, trigger, value, waitsFor});
}

void AIDataController::Release(GraphKey key, const GraphValue&) {
    const auto armed = std::ranges::find(armedTriggers_, key, &FSMTriggerUpdateData::key);
    if (armed == armedTriggers_.end()) return;
    FSMTrigger* trigger = armed->trigger;
    armedTriggers_.erase(armed);
    if (total) trigger->Exit(key);
}

Object* AIDataController::Self() { return total.Get(); }

}  // namespace tallivar
