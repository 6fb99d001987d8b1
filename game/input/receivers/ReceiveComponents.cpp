#include "game/input/receivers/ReceiveComponents.h"

#include "engine/core/fields/Fields.h"

namespace tallivar {

void ReceiveBase::SetIsEnable(bool isEnable) {
    onEnableChange.Raise(isEnable);
    isEnable_ = isEnable;
}

void ReceiveBase::Describe(Fields<ReceiveBase>& f) { f("isEnable", &ReceiveBase::isEnable_); }

// ---- Buttons

bool ReceiveButtonBase::ButtonAction(ButtonStatusType status, float dt) {
    if (!IsEnable()) return true;
    if (status == ButtonStatusType::Down) return DownAction(dt);
    return status == ButtonStatusType::Up ? UpAction(dt) : PressAction(dt);
}

bool ReceiveButtonBase::DownAction(float dt) {
    HasDown = true;
    onDownEvent.Raise(dt);
    return true;
}

bool ReceiveButtonBase::UpAction(float dt) {
    if (!std::exchange(HasDown, false)) return false;
    onUpEvent.Raise(dt);
    return true;
}

bool ReceiveButtonBase::PressAction(float dt) {
    if (!HasDown) return false;
    onPressEvent.Raise(dt);
    return true;
}

void ReceiveButtonBase::Describe(Fields<ReceiveButtonBase>& f) {
    f.Base<ReceiveBase>();
    f("type", &ReceiveButtonBase::type);
    f("actionId", &ReceiveButtonBase::actionId);
    f("onDownEvent", &ReceiveButtonBase::onDownEvent);
    f("onUpEvent", &ReceiveButtonBase::onUpEvent);
    f("onPressEvent", &ReceiveButtonBase::onPressEvent);
}
REGISTER(ReceiveButtonBase);

void ReceiveButtonForAction::SetAction(const Ref<tallivar::ButtonAction>& action) {
    action_ = action;
    onActionChanged.Raise(*this);
}

bool ReceiveButtonForAction::DownAction(float dt) {
    const bool raised = ReceiveButtonBase::DownAction(dt);
    if (pressed_ && pressed_ != action_) std::exchange(pressed_, nullptr)->Up(dt);
    pressed_ = action_;
    return (action_ && action_->Down(dt)) || raised;
}

bool ReceiveButtonForAction::UpAction(float dt) {
    const bool raised = ReceiveButtonBase::UpAction(dt);
    const Ref<tallivar::ButtonAction> listener = Listener();
    pressed_ = nullptr;
    return (listener && listener->Up(dt)) || raised;
}

bool ReceiveButtonForAction::PressAction(float dt) {
    const bool raised = ReceiveButtonBase::PressAction(dt);
    return (Listener() && Listener()->Press(dt)) || raised;
}

void ReceiveButtonForAction::Describe(Fields<ReceiveButtonForAction>& f) {
    f.Base<ReceiveButtonBase>();
    f("action", &ReceiveButtonForAction::action_);
}
REGISTER(ReceiveButtonForAction);

void ReceiveActionIDForAction::PrepareForReceiverRegistration() {
    const InputActionDefinition* definition = InputActionDefinition::Find(actionId);
    if (autoSyncLegacyType && definition) type = definition->buttonType.value_or(type);
}

void ReceiveActionIDForAction::Describe(Fields<ReceiveActionIDForAction>& f) {
    f.Base<ReceiveButtonForAction>();
    f("autoSyncLegacyType", &ReceiveActionIDForAction::autoSyncLegacyType);
}
REGISTER(ReceiveActionIDForAction);

void ReceiveActionExchangeExtra::Replace(const Ref<ButtonAction>& from, const Ref<ButtonAction>& to) const {
    if (ReceiveButtonForAction* button = InputReceive(); button && button->Action() == from) button->SetAction(to);
}

void ReceiveActionExchangeExtra::Describe(Fields<ReceiveActionExchangeExtra>& f) {
    f("inputReceive", &ReceiveActionExchangeExtra::inputReceive);
    f("oriAction", &ReceiveActionExchangeExtra::oriAction);
    f("tempAction", &ReceiveActionExchangeExtra::tempAction);
    f.Operation("ExchangeAction", &ReceiveActionExchangeExtra::ExchangeAction);
    f.Operation("ResetAction", &ReceiveActionExchangeExtra::ResetAction);
}
REGISTER(ReceiveActionExchangeExtra);

// ---- Sticks

bool ReceiveJointBase::OnPushAction(Vec2 push, float dt) {
    onJointEvent.Raise(push, dt);
    return true;
}

void ReceiveJointBase::Describe(Fields<ReceiveJointBase>& f) {
    f.Base<ReceiveBase>();
    f("type", &ReceiveJointBase::type);
    f("onJointEvent", &ReceiveJointBase::onJointEvent);
}
REGISTER(ReceiveJointBase);

void ReceiveJointForAction::Describe(Fields<ReceiveJointForAction>& f) {
    f.Base<ReceiveJointBase>();
    f("action", &ReceiveJointForAction::action);
}
REGISTER(ReceiveJointForAction);

}  // namespace tallivar
