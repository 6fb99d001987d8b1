// The receiver of the menus, and its three components.
#pragma once

#include "game/input/receivers/ReceiverBase.h"

namespace tallivar {

class InputReceiver;

// Serves its components plainly: no layers, no second clicks, no mouse. Neither windows nor blockers stop it.
class UIInputReceiver : public ReceiverBase {
public:
    // After the hero's receivers, so that they don't hear the press that closes a window.
    static constexpr int order = 20;

    UIInputReceiver() { ignoreWindowInputBlocker = ignoreGlobalInputEnable = true; }
    static void Describe(Fields<UIInputReceiver>& f);

    // Takes over the player and the lists of a gameplay receiver, and keeps that one switched off.
    void InitializeFrom(const Ref<InputReceiver>& receiver);
    Ref<InputReceiver> sourceReceiver;

    void InputReceive(float dt) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
};

// Confirms when the button comes up again.
class ReceiveButtonForUIClick1 : public ReceiveButtonBase {
public:
    ReceiveButtonForUIClick1() { type = ButtonType::UIConfirm; }

    bool DownAction(float dt) override;
    bool UpAction(float dt) override;
    bool IsForMenus() const override { return true; }
};

// Cancels when the button goes down.
class ReceiveButtonForUIClick2 : public ReceiveButtonBase {
public:
    ReceiveButtonForUIClick2() { type = ButtonType::UICancel; }

    bool DownAction(float dt) override;
    bool UpAction(float dt) override;
    bool PressAction(float dt) override { return false; }
    bool IsForMenus() const override { return true; }
};

// Makes one move of each press of a direction. A move that is taken is followed by a rest, in which presses are lost.
class ReceiveJointForUIMove : public ReceiveJointBase {
public:
    ReceiveJointForUIMove() { type = JointType::UI; }
    static void Describe(Fields<ReceiveJointForUIMove>& f);

    float cdTime = 0.5f;  // unscaled

    bool OnPushAction(Vec2 push, float dt) override;
    bool IsForMenus() const override { return true; }

private:
    Vec2 NewlyPressedDirection() const;
    bool Move(Vec2 direction);

    double restsUntil_ = 0;
};

}  // namespace tallivar
