/*
 * Runs one state at a time and passes it the frame and step updates of the machine. A change
 * leaves the current state, stores it as the last one, enters the new one and then tells the
 * listeners. States guard their own hooks with Controllable and an entered flag, and can hand the
 * same calls down to nested states. Hooks may change the machine's state themselves, so the order
 * of the assignments matters throughout.
 */
#include "game/spare/Framework/triggers/KeshStateMachine.h"

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/common/Lists.h"

namespace tallivar {

void BaseKeshState::Describe(Fields<BaseKeshState>& f) { f.Operation("FinishState", &BaseKeshState::FinishState); }
REGISTER(BaseKeshState);

bool BaseKeshState::Controllable() const { return Enabled() && GetObject().IsActiveSelf(); }

void BaseKeshState::FinishState() {
    if (machine_) machine_->FinishState(*this);
}

void BaseKeshState::Enter(const Ref<KeshStateMachine>& machine, StateProperty property) {
    // A second Enter without an Exit in between is ignored, so the enter hook can't run twice in a
    // row.
    if (!Controllable() || isEnter_) return;
    // All three are set before the hook, because DoStatesEnter reads them there to enter nested
    // states with the same machine and property.
    machine_ = machine;
    enterProperty_ = property;
    isEnter_ = true;
    OnEnterHandle();
    // Set after the hook, so that the hook can still tell the first entry from later ones.
    hasEntered_ = true;
}

void BaseKeshState::Update() {
    if (Controllable()) OnUpdateHandle();
}

void BaseKeshState::FixedUpdate() {
    if (Controllable()) OnFixedUpdateHandle();
}

void BaseKeshState::Exit() {
    // The flag is cleared before the hook runs, so a hook that changes the machine's state doesn't
    // cause itself to be called again. If the state isn't controllable, the flag isn't touched.
    if (Controllable() && std::exchange(isEnter_, false)) OnExitHandle();
}

void BaseKeshState::DoStatesEnter(const States& states) {
    // One of them may change the machine's state; the remaining ones would then never be left.
    for (const Ref<BaseKeshState>& state : states) {
        if (state && isEnter_) state->Enter(machine_, enterProperty_);
    }
}

void BaseKeshState::ForEach(const States& states, void (BaseKeshState::*operation)()) {
    for (const Ref<BaseKeshState>& state : states) {
        if (state) std::invoke(operation, *state);
    }
}

void KeshStateMachine::Describe(Fields<KeshStateMachine>& f) {
    f("totalStates", &KeshStateMachine::totalStates);
    f("firstStateIndex", &KeshStateMachine::firstStateIndex);
    f.Operation("ChangeState", &KeshStateMachine::ChangeStateByIndex);
    f.Operation("SetToFirstState", &KeshStateMachine::SetToFirstState);
    f.Operation("Exit", &KeshStateMachine::Exit);
}
REGISTER(KeshStateMachine);

void KeshStateMachine::OnStart() {
    // A state that was set before the first frame is kept.
    if (!current_ && firstStateIndex >= 0) SetToFirstState();
}

void KeshStateMachine::OnFrame() {
    if (current_) current_->Update();
}

void KeshStateMachine::OnStep() {
    if (current_) current_->FixedUpdate();
}

void KeshStateMachine::ChangeState(int index, bool justUnlock) {
    BaseKeshState* state = GetState(index);
    if (!state) return Log::Error("{0}找不到状态：{1}", ObjectName(), index);  // there is no such state
    ChangeState(state, justUnlock);
}

void KeshStateMachine::ChangeState(BaseKeshState* state, bool justUnlock) {
    // Null never equals the current state, so passing null gets through and leaves the machine
    // without a state.
    if (!Enabled() || EqualsCurrentState(state)) return;
    LeaveCurrent();
    last_ = std::exchange(current_, state);
    if (!current_) return;
    // `current_` is already the new state here, so its enter hook may call FinishState or change
    // the state again. Listeners are told after the hook.
    current_->Enter(this, {justUnlock});
    OnStateChanged.Raise();
}

// `last_` isn't changed here. The next change then stores null in it: after state 0, Exit and
// state 1, LastIndex gives -1.
void KeshStateMachine::Exit() {
    LeaveCurrent();
    current_ = nullptr;
}

void KeshStateMachine::LeaveCurrent() {
    // This normally clears the state's entered flag, which makes the second call below do nothing
    // unless `current_` was replaced.
    if (current_) current_->Exit();
    // That exit may have changed the state. The new state would stay marked as entered and could never be entered again.
    if (current_) current_->Exit();
}

void KeshStateMachine::FinishState(const BaseKeshState& state) {
    // Listeners get -1 if the current state isn't one of `totalStates`.
    if (EqualsCurrentState(&state)) OnStateFinished.Raise(CurrentIndex());
}

BaseKeshState* KeshStateMachine::GetState(int index) const { return GetValueFromArray(totalStates, index).Get(); }

int KeshStateMachine::IndexOf(const Ref<BaseKeshState>& state) const {
    const auto found = std::ranges::find(totalStates, state);
    // The list may have empty entries, which a null state would match. The check on `state` makes
    // that -1 as well.
    return state && found != totalStates.end() ? static_cast<int>(found - totalStates.begin()) : -1;
}

}  // namespace tallivar
