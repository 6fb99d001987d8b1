#pragma once

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "game/Framework/components/BaseObject.h"

namespace tallivar {

class KeshStateMachine;

// One way that a prop can be, or one thing that it does then. Its hooks run only while it is controllable: one that is switched off when
// the machine leaves it misses its exit, and still counts as entered.
class BaseKeshState : public BaseObject {
public:
    struct StateProperty {
        bool justUnlock = false;
    };

    virtual bool Controllable() const;
    virtual bool HasAction() const { return true; }
    bool IsEnter() const { return isEnter_; }
    bool HasEntered() const { return hasEntered_; }
    StateProperty EnterProperty() const { return enterProperty_; }

    // Tells its machine, which tells its listeners. No state changes by that alone.
    void FinishState();

    static void Describe(Fields<BaseKeshState>& f);

protected:
    virtual void OnEnterHandle() {}
    virtual void OnUpdateHandle() {}
    virtual void OnFixedUpdateHandle() {}
    virtual void OnExitHandle() {}

    KeshStateMachine* CurrentStateMachine() const { return machine_.Get(); }

    // For a state that is made of others.
    using States = std::vector<Ref<BaseKeshState>>;
    void DoStatesEnter(const States& states);
    static void DoStatesUpdate(const States& states) { ForEach(states, &BaseKeshState::Update); }
    static void DoStatesFixedUpdate(const States& states) { ForEach(states, &BaseKeshState::FixedUpdate); }
    static void DoStatesExit(const States& states) { ForEach(states, &BaseKeshState::Exit); }

private:
    friend KeshStateMachine;

    static void ForEach(const States& states, void (BaseKeshState::*operation)());
    void Enter(const Ref<KeshStateMachine>& machine, StateProperty property);
    void Update();
    void FixedUpdate();
    void Exit();

    Ref<KeshStateMachine> machine_;
    StateProperty enterProperty_;
    bool isEnter_ = false, hasEntered_ = false;
};

// Keeps a prop in one of a few states, all wired in its template: a stall that sleeps, wakes and serves.
class KeshStateMachine : public BaseObject {
public:
    std::vector<Ref<BaseKeshState>> totalStates;
    // Entered in its first frame, unless it is negative.
    int firstStateIndex = 0;

    // Nothing changes while the machine is switched off, or for the state that it is in. A state need not be one of its own.
    void ChangeState(int index, bool justUnlock = false);
    void ChangeState(BaseKeshState* state, bool justUnlock);
    void SetToFirstState() { ChangeState(firstStateIndex); }
    // Leaves it without a state.
    void Exit();
    Event<> OnStateChanged;

    // Only the current state's report counts; the event carries its index.
    void FinishState(const BaseKeshState& state);
    Event<int> OnStateFinished;

    // Null and -1 stand for none.
    BaseKeshState* GetState(int index) const;
    BaseKeshState* CurrentState() const { return current_.Get(); }
    BaseKeshState* LastState() const { return last_.Get(); }
    int CurrentIndex() const { return IndexOf(current_); }
    int LastIndex() const { return IndexOf(last_); }
    bool EqualsCurrentState(const BaseKeshState* state) const { return state && current_ == state; }

    void OnFrame() override;
    void OnStep() override;
    static void Describe(Fields<KeshStateMachine>& f);

protected:
    void OnStart() override;

private:
    void LeaveCurrent();
    int IndexOf(const Ref<BaseKeshState>& state) const;
    void ChangeStateByIndex(int index) { ChangeState(index); }

    Ref<BaseKeshState> current_, last_;
};

}  // namespace tallivar
