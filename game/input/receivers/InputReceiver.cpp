/*
 * Turns a player's input into pushes for sticks and into paired Down and Up calls for buttons.
 * InputReceive serves the sticks and then the buttons, provided that no enabled receiver of the
 * same player lies on a higher layer. Serve sends a button to Press, to Hold or through the
 * release path. These share its Grip, which remembers whether an Up is owed, whether the current
 * press is void and how far the repeat timer has run. LetGoOfAll settles owed Ups when updates may
 * stop.
 */
#include "game/input/receivers/InputReceiver.h"

#include <ranges>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/input/Action.h"
#include "engine/input/Devices.h"
#include "engine/ui/controls/Selectable.h"
#include "game/input/Needs.h"
#include "game/input/bindings/InputCenter.h"
#include "game/input/receivers/MouseSteering.h"

namespace tallivar {
namespace {

// A stick or key replaces the mouse if the squared length of its push is greater than this.
constexpr float pushBeatsMouse = 0.0001f;

struct EnabledReceivers {
    std::vector<const InputReceiver*> all;
};

bool Lists(const auto& list, auto value) { return std::ranges::find(list, value) != list.end(); }

template <class T>
std::vector<T*> AllOfType(const std::vector<Ref<T>>& list, auto type) {
    std::vector<T*> found;
    for (const Ref<T>& component : list) {
        if (component && component->type == type) found.push_back(component.Get());
    }
    return found;
}

template <class T>
T* LastOfType(const std::vector<Ref<T>>& list, auto type) {
    for (const Ref<T>& component : list | std::views::reverse) {
        if (component && component->type == type) return component.Get();
    }
    return nullptr;
}

// Iterates by index, because the calls may change the list.
template <class T>
void ForEachOf(const std::vector<Ref<T>>& list, auto visit) {
    for (size_t i = 0; i < list.size(); ++i) {
        if (T* component = list[i].Get()) visit(*component);
    }
}

bool ClicksAgain(InputActionId actionId) {
    using enum InputActionId;
    return actionId == Dodge || actionId == Special || actionId == ActiveProp1 || actionId == ActiveProp2;
}

}  // namespace

// ---- Enabling

void InputReceiver::OnCreated() {
    ForEachOf(buttonList, [](ReceiveButtonBase& button) { button.PrepareForReceiverRegistration(); });
}

void InputReceiver::OnEnabled() { The<EnabledReceivers>().all.push_back(this); }

void InputReceiver::OnDisabled() {
    std::erase(The<EnabledReceivers>().all, this);
    LetGoOfAll();
}

void InputReceiver::SetSelfEnable(bool enable) {
    ReceiverBase::SetSelfEnable(enable);
    if (!enable) LetGoOfAll();
}

bool InputReceiver::IsTopLayer() const {
    // Equal layers don't block each other: of the layers 0, 5 and 5, both receivers with 5 are on
    // top.
    const auto liesHigher = [this](const InputReceiver* other) { return other->inputIndex == inputIndex && other->layer > layer; };
    return IsActiveAndEnabled() && std::ranges::none_of(The<EnabledReceivers>().all, liesHigher);
}

// ---- Components

std::vector<ReceiveButtonBase*> InputReceiver::GetReceives(ButtonType type) const { return AllOfType(buttonList, type); }
std::vector<ReceiveJointBase*> InputReceiver::GetReceives(JointType type) const { return AllOfType(jointList, type); }
ReceiveButtonBase* InputReceiver::Find(ButtonType type) const { return LastOfType(buttonList, type); }
ReceiveJointBase* InputReceiver::Find(JointType type) const { return LastOfType(jointList, type); }

void InputReceiver::ChangeButtonIsEnable(ButtonType type, bool isEnable) {
    if (ReceiveButtonBase* button = Find(type)) button->SetIsEnable(isEnable);
}

void InputReceiver::ChangeJointIsEnable(JointType type, bool isEnable) {
    if (ReceiveJointBase* joint = Find(type)) joint->SetIsEnable(isEnable);
}

void InputReceiver::ChangeAllButtonIsEnable(bool isEnable) {
    ForEachOf(buttonList, [=](ReceiveBase& button) { button.SetIsEnable(isEnable); });
}

void InputReceiver::ChangeAllJointIsEnable(bool isEnable) {
    ForEachOf(jointList, [=](ReceiveBase& joint) { joint.SetIsEnable(isEnable); });
}

void InputReceiver::EnableButton(bool onlyButton, const std::vector<ButtonType>& types) {
    if (onlyButton) ChangeAllJointIsEnable(false);
    // Sets the unlisted components too, so an empty list disables all buttons. If several
    // components share a listed type, they are all enabled, not just the one that Find returns.
    ForEachOf(buttonList, [&](ReceiveButtonBase& button) { button.SetIsEnable(Lists(types, button.type)); });
}

void InputReceiver::EnableJoint(bool onlyJoint, const std::vector<JointType>& types) {
    if (onlyJoint) ChangeAllButtonIsEnable(false);
    ForEachOf(jointList, [&](ReceiveJointBase& joint) { joint.SetIsEnable(Lists(types, joint.type)); });
}

// ---- Passing on input

void InputReceiver::InputReceive(float dt) {
    if (!IsTopLayer()) return;
    ForEachOf(jointList, [&](ReceiveJointBase& joint) {
        if (!joint.IsForMenus()) Push(joint, PushOf(joint), dt);
    });
    ForEachOf(buttonList, [&](ReceiveButtonBase& button) { Serve(button, dt); });
    // Dropped even if no button matched. While a higher layer blocks this receiver, the early
    // return above keeps it waiting.
    currentButtonEvent.reset();
}

Vec2 InputReceiver::PushOf(const ReceiveJointBase& joint) {
    const Vec2 push = InputCenter::GetJointVector(inputIndex, joint.type);
    if (joint.type != JointType::Left || !MouseSteers()) return push;
    // The limit is squared: 0.0001 stands for a push of 0.01, so a stick that rests at 0.005
    // leaves the mouse in charge.
    if (SquaredLength(push) > pushBeatsMouse) {
        StopMouseSteering();
        return push;
    }
    const Steered* steered = FindSteered();
    return steered ? PushTowardsPointer(*steered).value_or(push) : push;
}

Steered* InputReceiver::FindSteered() {
    const Ref<Component> known = steered_.As<Component>();
    // The known one is kept while its object is active. Otherwise the search starts again, first
    // above this object and then with SteeredRole, and may find nothing.
    if (known && known->GetObject().IsActive()) return steered_.Get();
    Steered* above = GetObject().InParents<Steered>();
    steered_ = above ? above : SteeredRole();
    return steered_.Get();
}

void InputReceiver::Serve(ReceiveButtonBase& button, float dt) {
    const std::optional<ButtonStatusType> status = StatusOf(button);
    // IsCaught comes first, so an event's function also runs for menu buttons and while the
    // receiver is switched off. A caught release leaves the Grip untouched, so an owed Up follows
    // in a later update.
    if ((status && IsCaught(button, *status)) || button.IsForMenus() || IsSwitchedOff()) return;

    Grip& grip = grips_[button];
    if (status == ButtonStatusType::Down) return Press(button, grip, dt);
    if (status == ButtonStatusType::Press) return Hold(button, grip, dt);

    // An action also receives a release without a press.
    const bool cameUpUnpressed = status && !grip.owesUp && !grip.isSpent;
    grip.isSpent = false;
    grip.sinceClick.reset();
    // Also reached while the button is idle, so an Up held back by a disabled component goes out
    // once that is enabled.
    SendOwedUp(button, grip, dt);
    if (cameUpUnpressed && !YieldsToInteract(button, *status)) button.ButtonAction(ButtonStatusType::Up, dt);
}

void InputReceiver::Press(ReceiveButtonBase& button, Grip& grip, float dt) {
    SendOwedUp(button, grip, dt);
    grip.isSpent = false;
    grip.sinceClick.reset();
    if (YieldsToInteract(button, ButtonStatusType::Down)) return;
    // Remembered for the whole hold, so moving the pointer off the control doesn't start the
    // action.
    grip.isSpent = IsForScreen(button);
    if (grip.isSpent) return;
    if (ClicksAgain(button.actionId)) grip.sinceClick = 0;
    SendDown(button, grip, dt);
}

void InputReceiver::Hold(ReceiveButtonBase& button, Grip& grip, float dt) {
    if (grip.isSpent || YieldsToInteract(button, ButtonStatusType::Press)) return;
    const auto clickIsDue = [&] { return grip.sinceClick && *grip.sinceClick >= RepeatClickInterval - Time::tolerance; };

    if (grip.sinceClick) *grip.sinceClick += dt;
    if (!clickIsDue()) button.ButtonAction(ButtonStatusType::Press, dt);
    // Catches up after a long frame: from 0 with a dt of 0.7, it clicks twice and keeps 0.1. The
    // tolerance is there for sums that rounding leaves just below 0.3. If a click switches the
    // receiver off, LetGoOfAll resets sinceClick and so ends the loop.
    while (clickIsDue()) {
        *grip.sinceClick -= RepeatClickInterval;
        SendOwedUp(button, grip, dt);
        SendDown(button, grip, dt);
    }
}

void InputReceiver::SendDown(ReceiveButtonBase& button, Grip& grip, float dt) {
    if (!button.IsEnable() || IsSwitchedOff()) return;
    button.DownAction(dt);
    // Set only after DownAction: if that call disables the receiver, the LetGoOfAll inside it
    // finds nothing owed here, and the Up follows from the call below, after the Down is complete.
    grip.owesUp = true;
    // The press may have disabled this receiver.
    if (IsSwitchedOff()) LetGoOfAll();
}

void InputReceiver::SendOwedUp(ReceiveButtonBase& button, Grip& grip, float dt) {
    // A disabled component keeps its debt, because IsEnable is tested first. The flag is cleared
    // before the call, so an Up that leads back here isn't sent twice.
    if (button.IsEnable() && std::exchange(grip.owesUp, false)) button.UpAction(dt);
}

// Also sends the missing Up to disabled components, because there may never be another update.
void InputReceiver::LetGoOfAll() {
    for (auto& [button, grip] : grips_) {
        grip.sinceClick.reset();
        if (!std::exchange(grip.owesUp, false) || !button) continue;
        // A button that is still held stays without effect when the receiver is enabled again,
        // until its next press.
        grip.isSpent = true;
        button->UpAction(0);
    }
}

bool InputReceiver::IsForScreen(const ReceiveButtonBase& button) const {
    const Action* action = InputCenter::GetControl(inputIndex, button.actionId);
    // Only mouse clicks belong to the screen: a key pressed while the pointer rests on a control
    // still acts.
    return action && action->LastKind() == InputKind::Mouse && Selectable::At(The<Devices>().MousePosition());
}

bool InputReceiver::IsCaught(const ReceiveButtonBase& button, ButtonStatusType status) {
    if (!currentButtonEvent || !Lists(currentButtonEvent->type, button.type) || !Lists(currentButtonEvent->status, status)) return false;
    // Works on a copy, because the function may replace or clear currentButtonEvent, which would
    // destroy it while it runs. An event without a function still swallows the button.
    if (const std::function<void()> action = currentButtonEvent->action) action();
    return true;
}

bool InputReceiver::YieldsToInteract(const ReceiveButtonBase& button, ButtonStatusType status) const {
    if (button.type != ButtonType::A) return false;
    const auto isAlike = status == ButtonStatusType::Down ? InputCenter::IsActionDown
                         : status == ButtonStatusType::Up ? InputCenter::IsActionUp
                                                          : InputCenter::IsActionPressed;
    // Both actions having the same status in one frame is taken as a sign that they share a key.
    // The bindings themselves aren't compared.
    if (!isAlike(inputIndex, InputActionId::Interact)) return false;
    const auto* interact = dynamic_cast<const ReceiveButtonForAction*>(Find(ButtonType::Interact));
    return interact && interact->Action() && interact->Action()->CanInteract();
}

void InputReceiver::Describe(Fields<InputReceiver>& f) {
    f.Base<ReceiverBase>();
    f("layer", &InputReceiver::layer);
}
REGISTER(InputReceiver);

}  // namespace tallivar
