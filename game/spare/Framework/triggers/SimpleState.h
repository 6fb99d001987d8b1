#pragma once

// Connects the state machines of props with triggers.

#include "game/spare/Framework/triggers/KeshStateMachine.h"
#include "game/spare/Framework/triggers/TriggerObject.h"

namespace tallivar {

// Something that a prop does while it is in a state.
class BaseAction : public BaseKeshState {};

// A state that only consists of actions. They are entered, updated and left with it, in order.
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

// Switches triggers on when its state begins.
class TriggerAction : public BaseAction {
public:
    TriggerList triggers;
    // Raised when the state ends. If `offTriggersWhenExit` is set, its triggers are switched off after that.
    Event<> exitEvent;
    bool offTriggersWhenExit = false;

    static void Describe(Fields<TriggerAction>& f);

protected:
    void OnEnterHandle() override { TurnTriggers(triggers, true); }
    void OnExitHandle() override;
};

// A trigger that sets the state of a machine. While it is on, it forwards that state's notification that it has finished.
class ChangeStateTrigger : public TriggerObject {
public:
    Ref<KeshStateMachine> stateMachine;
    int newIndex = 0;
    bool justUnlock = false;
    // Whether the state is entered again if the machine is already in it.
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
