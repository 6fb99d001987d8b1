/*
 * Links state machines and triggers in both directions. As an action, a state switches triggers on
 * when it is entered, and can switch them off when it is left. As a trigger, ChangeStateTrigger
 * puts a machine into a state and listens to its `OnStateFinished` until it is switched off.
 */
#include "game/spare/Framework/triggers/SimpleState.h"

#include "engine/core/fields/Fields.h"

namespace tallivar {

void SimpleState::Describe(Fields<SimpleState>& f) {
    f.Base<BaseKeshState>();
    f("actions", &SimpleState::actions);
    f("talkStateIndex", &SimpleState::talkStateIndex);
}
REGISTER(SimpleState);

void TriggerAction::Describe(Fields<TriggerAction>& f) {
    f.Base<BaseKeshState>();
    f("triggers", &TriggerAction::triggers);
    f("offTriggersWhenExit", &TriggerAction::offTriggersWhenExit);
    f("exitEvent", &TriggerAction::exitEvent);
}
REGISTER(TriggerAction);

void TriggerAction::OnExitHandle() {
    // Listeners run while the triggers haven't been switched off yet.
    exitEvent.Raise();
    if (offTriggersWhenExit) TurnTriggers(triggers, false);
}

void ChangeStateTrigger::Describe(Fields<ChangeStateTrigger>& f) {
    f.Base<TriggerObject>();
    f("stateMachine", &ChangeStateTrigger::stateMachine);
    f("newIndex", &ChangeStateTrigger::newIndex);
    f("justUnlock", &ChangeStateTrigger::justUnlock);
    f("forceEnter", &ChangeStateTrigger::forceEnter);
    f("onStateFinish", &ChangeStateTrigger::onStateFinish);
}
REGISTER(ChangeStateTrigger);

void ChangeStateTrigger::TurnOnHandle() {
    if (!stateMachine) return;
    Event<int>& finished = stateMachine->OnStateFinished;
    // The check prevents a double registration if the trigger is switched on again while it is on.
    // Listening starts before the change, so a state that finishes within its enter hook is heard
    // too.
    if (!finished.Has(this, &ChangeStateTrigger::HearFinished)) finished.Add(this, &ChangeStateTrigger::HearFinished);
    // Leaving first clears the current state. Otherwise ChangeState would return early for the
    // state that the machine is already in.
    if (forceEnter) stateMachine->Exit();
    stateMachine->ChangeState(newIndex, justUnlock);
}

void ChangeStateTrigger::TurnOffHandle() {
    if (stateMachine) stateMachine->OnStateFinished.Remove(this, &ChangeStateTrigger::HearFinished);
}

void ChangeStateTrigger::HearFinished(int index) {
    // The machine reports whichever state finishes: with `newIndex` 2, a report of 1 is ignored.
    if (index == newIndex) onStateFinish.Raise();
}

}  // namespace tallivar
