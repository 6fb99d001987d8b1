#pragma once

// What joins a prop's state machine to its triggers.

#include "game/Framework/triggers/KeshStateMachine.h"
#include "game/Framework/triggers/TriggerObject.h"

namespace tallivar {

// One thing that a prop does while it is in a state.
class BaseAction : public BaseKeshState {};

// A state that is nothing but its actions, which are entered, ticked and left with it, in their order.
class SimpleState : public BaseKeshState {
public:
    States actions;
    int talkStateIndex = -1;

    bool HasAction() const override { return talkStateIndex >= 0; }
    static void Describe(Fields<SimpleState>& f);

protected:
    void OnEnterHandle() override { DoStatesEnter(actions); }
    void OnUpdateHandle() override { DoStatesUpdate(actions); }
    void OnFixedUpdateHandle() override { DoStatesFixedUpdate(actions); }
    void OnExitHandle() override { DoStatesExit(actions); }
};

// Turns triggers on as its state begins.
class TriggerAction : public BaseAction {
public:
    TriggerList triggers;
    // As the state ends: first the event, then the triggers if they are to go off.
    Event<> exitEvent;
    bool offTriggersWhenExit = false;

    static void Describe(Fields<TriggerAction>& f);

protected:
    void OnEnterHandle() override { TurnTriggers(triggers, true); }
    void OnExitHandle() override;
};

// Puts a machine into a state, and while it is on passes on that state's reports that it has finished.
class ChangeStateTrigger : public TriggerObject {
public:
    Ref<KeshStateMachine> stateMachine;
    int newIndex = 0;
    bool justUnlock = false;
    // The state begins afresh even if the machine is in it.
    bool forceEnter = false;
    Event<> onStateFinish;

    static void Describe(Fields<ChangeStateTrigger>& f);

protected:
    void TurnOnHandle() override;
    void TurnOffHandle() override;

private:
    void HearFinished(int index);
};

}  // namespace tallivar
