// The input receiver for menus, and its three components.
#pragma once

#include "game/input/receivers/ReceiverBase.h"

namespace tallivar {

class InputReceiver;
class Selectable;

// Passes the player's input for menus to its components. Unlike the hero's InputReceiver, it never gives way to a receiver with a higher
// layer, repeats no presses and ignores the mouse. It isn't blocked by windows or other input blockers.
class UIInputReceiver : public ReceiverBase {
public:
    // The order of updates: after the hero's receivers, so that they don't receive the press that closes a window.
    static constexpr int order = 20;

    UIInputReceiver() { ignoreWindowInputBlocker = ignoreGlobalInputEnable = true; }
    static void Describe(Fields<UIInputReceiver>& f);

    // Copies the player's index and the lists of buttons and sticks from a gameplay receiver, and disables that receiver.
    void InitializeFrom(const Ref<InputReceiver>& receiver);
    Ref<InputReceiver> sourceReceiver;

    void InputReceive(float dt) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
};

// Passes the confirm action to the menus when the button is released, unless the focus has moved since it was pressed.
class ReceiveButtonForUIClick1 : public ReceiveButtonBase {
public:
    ReceiveButtonForUIClick1() { type = ButtonType::UIConfirm; }

    bool DownAction(float dt) override;
    bool UpAction(float dt) override;
    bool IsForMenus() const override { return true; }

private:
    Ref<Selectable> pressedOn_;
};

// Passes the cancel action to the menus when the button is pressed.
class ReceiveButtonForUIClick2 : public ReceiveButtonBase {
public:
    ReceiveButtonForUIClick2() { type = ButtonType::UICancel; }

    bool DownAction(float dt) override;
    bool UpAction(float dt) override;
    bool PressAction(float dt) override { return false; }
    bool IsForMenus() const override { return true; }
};

// Moves the focus once for each press of a direction. After a successful move, presses are ignored for a short time.
class ReceiveJointForUIMove : public ReceiveJointBase {
public:
    ReceiveJointForUIMove() { type = JointType::UI; }
    static void Describe(Fields<ReceiveJointForUIMove>& f);

    float cdTime = 0.5f;  // unscaled seconds without input after a successful move

    bool OnPushAction(Vec2 push, float dt) override;
    bool IsForMenus() const override { return true; }

private:
    Vec2 NewlyPressedDirection() const;
    bool Move(Vec2 direction);

    double restsUntil_ = 0;
};

}  // namespace tallivar
