#pragma once

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "game/Framework/components/BaseObject.h"

namespace tallivar {

class KeshStateMachine;

// A state of a prop, or an action within a state. Its hooks are only called while its component is enabled and its object isn't
// deactivated. If that isn't so when the machine leaves the state, it doesn't get its exit hook, and still counts as entered.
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

    // Reports that this state has finished. Its machine then raises `OnStateFinished`, but stays in the state.
    void FinishState();

    static void Describe(Fields<BaseKeshState>& f);

protected:
    virtual void OnEnterHandle() {}
    virtual void OnUpdateHandle() {}
    virtual void OnFixedUpdateHandle() {}
    virtual void OnExitHandle() {}

    KeshStateMachine* CurrentStateMachine() const { return machine_.Get(); }

    // Call the hooks of several states, for a state that contains others.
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

// A simple state machine for props, defined in a template: a stall that sleeps, wakes and serves.
class KeshStateMachine : public BaseObject {
public:
    std::vector<Ref<BaseKeshState>> totalStates;
    // The index of the state that is entered in the first frame. If it is negative, none is.
    int firstStateIndex = 0;

    // Changes to a state: to one of `totalStates` by its index, or to any other. Does nothing while the machine is disabled, or if it is
    // already in this state. `justUnlock` is only passed on to the new state as its `EnterProperty`. `LazyAnimAction` then blends its first
    // animation in.
    void ChangeState(int index, bool justUnlock = false);
    void ChangeState(BaseKeshState* state, bool justUnlock);
    void SetToFirstState() { ChangeState(firstStateIndex); }
    // Leaves the current state without entering another.
    void Exit();
    Event<> OnStateChanged;

    // Raises `OnStateFinished` with the state's index, but only if the state is the current one.
    void FinishState(const BaseKeshState& state);
    Event<int> OnStateFinished;

    // The states and their indices. Null and -1 if there is none.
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
