/*
 * Collects the actions below a character's object and passes frame and physics updates on to those
 * that currently ask for them. The physics step also counts how long the hurt parameter has been
 * set, and clears it if no state does. A revive runs ResetAll, which first lets the state
 * behaviours abandon what they hold and then resets the actions.
 */
#include "game/battle/actions/ActionManager.h"

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/actions/states/BaseStateBehaviour.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/looks/BaseParameters.h"
#include "game/battle/character/looks/CustomAnimator.h"

namespace tallivar {

void ActionManager::Describe(Fields<ActionManager>& f) { f("enable", &ActionManager::enable); }
REGISTER(ActionManager);

void ActionManager::Init() {
    const std::vector<ActionBase*> actions = GetObject().AllInChildren<ActionBase>(Inactive::Too);
    actionList_.assign(actions.begin(), actions.end());
    for (ActionBase* action : actions) action->Init(*this);

    // Removing the callback first keeps it registered only once if Init runs again.
    total->onReviveAction1.Remove(this, &ActionManager::ResetAll);
    total->onReviveAction1.Always(this, &ActionManager::ResetAll);
}

void ActionManager::FrameUpdateAction(float dt) { Tick(&ActionBase::NeedUpdate, &ActionBase::UpdateAction, dt); }

void ActionManager::FixedUpdateAction(float dt) {
    Tick(&ActionBase::NeedFixedUpdate, &ActionBase::FixedUpdateAction, dt);

    const StateMachine* machine = total->Animator();
    // With no time passing, the count stands still, so a pause can't use up the two steps.
    if (!machine || dt <= 0) return;
    // Set in two steps in a row, the parameter takes the count from 0 to 1 to 2 and is cleared; a
    // step that finds it at 0 starts the count again.
    ticksHurt_ = machine->GetInt(BaseParameters::HurtID) != 0 ? ticksHurt_ + 1 : 0;
    if (ticksHurt_ >= 2) ClearHurt();
}

void ActionManager::Tick(bool (ActionBase::*isNeeded)() const, void (ActionBase::*update)(float), float dt) {
    for (size_t i = 0; i < actionList_.size(); ++i) {
        ActionBase* action = actionList_[i].Get();
        if (action && (action->*isNeeded)()) (action->*update)(dt);
    }
}

void ActionManager::ClearHurt() {
    ticksHurt_ = 0;
    if (StateMachine* machine = total->Animator()) machine->SetInt(BaseParameters::HurtID, 0);
}

void ActionManager::ClaimAnimSpeed(const Object& owner, float speed) {
    CustomAnimator& animator = *total->customAnimator;
    // Only the first claim saves the speed. If A claims 2 and then B claims 3 over a speed of 1,
    // A's release is ignored and B's release restores 1.
    if (!speedOwner_) unclaimedSpeed_ = animator.TempSpeed().value_or(animator.NormalSpeed());
    speedOwner_ = owner;
    animator.SetNormalSpeed(speed);
}

void ActionManager::ReleaseAnimSpeed(const Object& owner) {
    if (speedOwner_ != &owner) return;
    speedOwner_ = nullptr;
    if (total && total->customAnimator) total->customAnimator->SetNormalSpeed(unclaimedSpeed_);
}

void ActionManager::ResetAll() {
    if (const StateMachine* machine = total->Animator()) {
        for (const auto& behaviour : machine->AllBehaviours()) {
            if (auto* ofCharacter = RememberedCast<BaseStateBehaviour>(*behaviour)) ofCharacter->AbandonIfRebound();
        }
    }
    for (const Ref<ActionBase>& action : actionList_) {
        if (action) action->ResetAction();
    }
    ticksHurt_ = 0;
}

}  // namespace tallivar
