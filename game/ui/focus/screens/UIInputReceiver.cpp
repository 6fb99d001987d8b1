#include "game/ui/focus/screens/UIInputReceiver.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/pointers/Pointers.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/input/bindings/InputCenter.h"
#include "game/input/receivers/InputReceiver.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/ui/focus/FocusGeometry.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "game/ui/focus/SelectInputManager.h"
#include "game/ui/focus/UIInputTriggerCooldown.h"
#include "game/ui/focus/screens/MenuInput.h"
#include "game/ui/focus/screens/UIInputPolicy.h"

namespace tallivar {

// ---- Receiver

void UIInputReceiver::InitializeFrom(const Ref<InputReceiver>& receiver) {
    sourceReceiver = receiver;
    if (!receiver) return;
    inputIndex = receiver->inputIndex;
    buttonList = receiver->buttonList;
    jointList = receiver->jointList;
    receiver->SetEnabled(false);
}

void UIInputReceiver::InputReceive(float dt) {
    for (size_t i = 0; i < jointList.size(); ++i) {
        if (ReceiveJointBase* joint = jointList[i].Get()) Push(*joint, InputCenter::GetJointVector(inputIndex, joint->type), dt);
    }
    for (size_t i = 0; i < buttonList.size() && !IsSwitchedOff(); ++i) {
        ReceiveButtonBase* button = buttonList[i].Get();
        if (const std::optional<ButtonStatusType> status = button ? StatusOf(*button) : std::nullopt) button->ButtonAction(*status, dt);
    }
}

void UIInputReceiver::OnCreated() {
    if (buttonList.empty() && jointList.empty()) InitializeFrom(sourceReceiver);
}

void UIInputReceiver::OnEnabled() {
    if (sourceReceiver) sourceReceiver->SetEnabled(false);
}

// Forgets pressed buttons without releasing them, because a release would confirm.
void UIInputReceiver::OnDisabled() {
    for (const Ref<ReceiveButtonBase>& button : buttonList) {
        if (button) button->HasDown = false;
    }
}

void UIInputReceiver::Describe(Fields<UIInputReceiver>& f) {
    f.Base<ReceiverBase>();
    f("sourceReceiver", &UIInputReceiver::sourceReceiver);
}
REGISTER(UIInputReceiver);

// ---- Confirm

bool ReceiveButtonForUIClick1::DownAction(float dt) {
    KeshScreen* const screen = MenuInput::ScreenOnTop();
    UIInputTriggerCooldown::NotifyConfirmPressed(screen);
    pressedOn_ = SelectFormsManager::CurrentSelect();
    const auto* policy = dynamic_cast<UIInputPolicy*>(screen);
    if (!policy || !policy->KeysFollowMouse()) The<Pointers>().RestMouse();
    return ReceiveButtonBase::DownAction(dt);
}

bool ReceiveButtonForUIClick1::UpAction(float dt) {
    const bool wasPressedHere = ReceiveButtonBase::UpAction(dt);
    if (wasPressedHere) {
        InputCenter::SyncPromptFromAction(0, InputActionId::UIConfirm);
        if (pressedOn_ == SelectFormsManager::CurrentSelect()) MenuInput::ConfirmOnceSettled();
    }
    UIInputTriggerCooldown::NotifyConfirmReleased();
    return wasPressedHere;
}
REGISTER(ReceiveButtonForUIClick1);

// ---- Cancel

bool ReceiveButtonForUIClick2::DownAction(float dt) {
    ReceiveButtonBase::DownAction(dt);
    UIInputTriggerCooldown::NotifyCancelPressed(MenuInput::ScreenOnTop());
    InputCenter::SyncPromptFromAction(0, InputActionId::UICancel);
    if (UIInputTriggerCooldown::TryConsumeCancel(MenuInput::ScreenOnTop())) MenuInput::Cancel();
    return true;
}

bool ReceiveButtonForUIClick2::UpAction(float dt) {
    const bool wasPressedHere = ReceiveButtonBase::UpAction(dt);
    UIInputTriggerCooldown::NotifyCancelReleased();
    return wasPressedHere;
}
REGISTER(ReceiveButtonForUIClick2);

// ---- Directions

bool ReceiveJointForUIMove::OnPushAction(Vec2 push, float) {
    if (SelectInputManager::FollowsHeldDirection()) return Move(push);
    const Vec2 direction = NewlyPressedDirection();
    return !IsNoDirection(direction) && !IsStillAhead(restsUntil_) && Move(direction);
}

Vec2 ReceiveJointForUIMove::NewlyPressedDirection() const {
    const ReceiverBase* receiver = GetObject().InParents<ReceiverBase>();
    const int player = receiver ? receiver->inputIndex : 0;
    if (InputCenter::IsActionDown(player, InputActionId::UINavigateUp)) return {0, 1};
    if (InputCenter::IsActionDown(player, InputActionId::UINavigateDown)) return {0, -1};
    if (InputCenter::IsActionDown(player, InputActionId::UINavigateLeft)) return {-1, 0};
    if (InputCenter::IsActionDown(player, InputActionId::UINavigateRight)) return {1, 0};
    return {0, 0};
}

bool ReceiveJointForUIMove::Move(Vec2 direction) {
    InputCenter::SyncPromptFromJoint(0, type);
    The<Pointers>().RestMouse();
    const Ref<Selectable> before = SelectFormsManager::CurrentSelect();
    if (!MenuInput::Navigate(direction)) return false;
    // The buttons of the menu, which isn't a window, have a sound of their own.
    const Selectable* focused = SelectFormsManager::CurrentSelect();
    if (focused && focused != before.Get() && Visitor::Window() && Visitor::Window()->WindowInCharge()) PlaySound("UIMarker");
    UIInputTriggerCooldown::NotifyNavigation();
    restsUntil_ = Time::UnscaledNow() + cdTime;
    return true;
}

void ReceiveJointForUIMove::Describe(Fields<ReceiveJointForUIMove>& f) {
    f.Base<ReceiveJointBase>();
    f("cdTime", &ReceiveJointForUIMove::cdTime);
}
REGISTER(ReceiveJointForUIMove);

}  // namespace tallivar
