// What a receiver hands the buttons and sticks of its player to.
#pragma once

#include "engine/core/Event.h"
#include "game/battle/actions/Actions.h"
#include "game/input/bindings/InputActionDefinition.h"

namespace tallivar {

// Receives one button or stick, for as long as it is allowed to. That is its own switch, not the component's.
class ReceiveBase : public Component {
public:
    static void Describe(Fields<ReceiveBase>& f);

    bool IsEnable() const { return isEnable_; }
    void SetIsEnable(bool isEnable);
    // Raised with the new value before it counts, also if it is the old one.
    Event<bool> onEnableChange;

    // The hero's receivers leave these to the receiver of the menus.
    virtual bool IsForMenus() const = 0;

private:
    bool isEnable_ = true;
};

// Receives a button and raises an event for each of its three phases, with the time step. Holding and releasing count only after a press.
class ReceiveButtonBase : public ReceiveBase {
public:
    static void Describe(Fields<ReceiveButtonBase>& f);

    // The action if one is named, else the button of the pad layout.
    ButtonType type = ButtonType::A;
    InputActionId actionId = InputActionId::None;
    Event<float> onDownEvent, onUpEvent, onPressEvent;

    // What receivers and buttons on the screen call. While it isn't enabled it does nothing and answers true.
    bool ButtonAction(ButtonStatusType status, float dt);
    virtual bool DownAction(float dt);
    virtual bool UpAction(float dt);
    virtual bool PressAction(float dt);
    bool HasDown = false;

    // When its receiver is created.
    virtual void PrepareForReceiverRegistration() {}
    bool IsForMenus() const override { return type == ButtonType::UIConfirm || type == ButtonType::UICancel; }
};

// Presses an action of a character. Unlike the events, that also hears a hold or a release whose press it never had.
// A press stays with the action that it began, also if the button is given another one meanwhile.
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

// The same for one that names only its action id, and takes the button type that goes with it.
class ReceiveActionIDForAction : public ReceiveButtonForAction {
public:
    static void Describe(Fields<ReceiveActionIDForAction>& f);

    bool autoSyncLegacyType = true;
    void PrepareForReceiverRegistration() override;
};

// Lends the button beside it to another action for a while.
class ReceiveActionExchangeExtra : public Component {
public:
    static void Describe(Fields<ReceiveActionExchangeExtra>& f);

    // Each does nothing unless the button has the other of the two actions
    void ExchangeAction() { Replace(oriAction, tempAction); }
    void ResetAction() { Replace(tempAction, oriAction); }

    ReceiveButtonForAction* InputReceive() const { return inputReceive ? inputReceive.Get() : Get<ReceiveButtonForAction>(); }
    Ref<ReceiveButtonForAction> inputReceive;
    Ref<ButtonAction> oriAction, tempAction;

private:
    void Replace(const Ref<ButtonAction>& from, const Ref<ButtonAction>& to) const;
};

// Receives a stick while it is pushed, never longer than 1, and raises an event with it and the time step.
class ReceiveJointBase : public ReceiveBase {
public:
    static void Describe(Fields<ReceiveJointBase>& f);

    JointType type = JointType::Left;
    Event<Vec2, float> onJointEvent;

    // While it isn't enabled it does nothing and answers true.
    bool PushAction(Vec2 push, float dt) { return !IsEnable() || OnPushAction(push, dt); }
    virtual bool OnPushAction(Vec2 push, float dt);

    bool IsForMenus() const override { return type == JointType::UI; }
};

// Pushes an action of a character instead.
class ReceiveJointForAction : public ReceiveJointBase {
public:
    static void Describe(Fields<ReceiveJointForAction>& f);

    Ref<JointAction> action;
    bool OnPushAction(Vec2 push, float dt) override { return action && action->Push(push, dt); }
};

}  // namespace tallivar
