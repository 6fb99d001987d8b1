// Components that receive a player's buttons and sticks from a receiver.
#pragma once

#include "engine/core/Event.h"
#include "game/battle/actions/Actions.h"
#include "game/input/bindings/InputActionDefinition.h"

namespace tallivar {

// Base of components that get a button or a stick from a receiver. `SetIsEnable` decides whether they react to it, whatever `Enabled` of
// the component says.
class ReceiveBase : public Component {
public:
    static void Describe(Fields<ReceiveBase>& f);

    bool IsEnable() const { return isEnable_; }
    void SetIsEnable(bool isEnable);
    // Raised by `SetIsEnable` with the new value, before that is stored, and even if it is the same as before.
    Event<bool> onEnableChange;

    // Returns true if the receiver for menus passes the input to this component, and false if the hero's does.
    virtual bool IsForMenus() const = 0;

private:
    bool isEnable_ = true;
};

// Receives a button and raises an event while it is pressed, held and released, with the time step. Holding and releasing are only reported
// after a press.
class ReceiveButtonBase : public ReceiveBase {
public:
    static void Describe(Fields<ReceiveButtonBase>& f);

    // Which input this reacts to: the action if one is set, otherwise the button of the gamepad layout.
    ButtonType type = ButtonType::A;
    InputActionId actionId = InputActionId::None;
    Event<float> onDownEvent, onUpEvent, onPressEvent;

    // Called when the button is pressed, held or released, by a receiver or by a button on the screen. Returns false if nothing reacted.
    // While this component is switched off, it ignores the input and returns true.
    bool ButtonAction(ButtonStatusType status, float dt);
    virtual bool DownAction(float dt);
    virtual bool UpAction(float dt);
    virtual bool PressAction(float dt);
    bool HasDown = false;

    // Called when the receiver that this belongs to is created.
    virtual void PrepareForReceiverRegistration() {}
    bool IsForMenus() const override { return type == ButtonType::UIConfirm || type == ButtonType::UICancel; }
};

// Passes the button to an action of a character. Unlike the events, the action also receives a hold or release without a press. The action
// that received the press also receives the release, even if the button is given another action meanwhile.
class ReceiveButtonForAction : public ReceiveButtonBase {
public:
    static void Describe(Fields<ReceiveButtonForAction>& f);

    const Ref<tallivar::ButtonAction>& Action() const { return action_; }
    void SetAction(const Ref<tallivar::ButtonAction>& action);
    Event<ReceiveButtonForAction&> onActionChanged;

    bool DownAction(float dt) override;
    bool UpAction(float dt) override;
    bool PressAction(float dt) override;

private:
    const Ref<tallivar::ButtonAction>& Listener() const { return pressed_ ? pressed_ : action_; }

    Ref<tallivar::ButtonAction> action_, pressed_;
};

// A ReceiveButtonForAction whose template only sets `actionId`. The matching button type is then set automatically.
class ReceiveActionIDForAction : public ReceiveButtonForAction {
public:
    static void Describe(Fields<ReceiveActionIDForAction>& f);

    bool autoSyncLegacyType = true;
    void PrepareForReceiverRegistration() override;
};

// Gives a button the action `tempAction` instead of `oriAction`, from `ExchangeAction` until `ResetAction`. By default it is the button on
// the same object.
class ReceiveActionExchangeExtra : public Component {
public:
    static void Describe(Fields<ReceiveActionExchangeExtra>& f);

    // Switch to the temporary action and back. They do nothing if the button has another action than the one to be replaced
    void ExchangeAction() { Replace(oriAction, tempAction); }
    void ResetAction() { Replace(tempAction, oriAction); }

    ReceiveButtonForAction* InputReceive() const { return inputReceive ? inputReceive.Get() : Get<ReceiveButtonForAction>(); }
    Ref<ReceiveButtonForAction> inputReceive;
    Ref<ButtonAction> oriAction, tempAction;

private:
    void Replace(const Ref<ButtonAction>& from, const Ref<ButtonAction>& to) const;
};

// Receives a stick while it is pushed, and raises an event with its direction and the time step. The direction is never longer than 1.
class ReceiveJointBase : public ReceiveBase {
public:
    static void Describe(Fields<ReceiveJointBase>& f);

    JointType type = JointType::Left;
    Event<Vec2, float> onJointEvent;

    // Called when the stick is pushed. Returns false if nothing reacted. While this component is switched off, it ignores the input and
    // returns true.
    bool PushAction(Vec2 push, float dt) { return !IsEnable() || OnPushAction(push, dt); }
    virtual bool OnPushAction(Vec2 push, float dt);

    bool IsForMenus() const override { return type == JointType::UI; }
};

// Passes the stick to an action of a character, instead of raising an event.
class ReceiveJointForAction : public ReceiveJointBase {
public:
    static void Describe(Fields<ReceiveJointForAction>& f);

    Ref<JointAction> action;
    bool OnPushAction(Vec2 push, float dt) override { return action && action->Push(push, dt); }
};

}  // namespace tallivar
