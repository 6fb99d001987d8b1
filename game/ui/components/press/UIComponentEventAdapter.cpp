/*
 * Follows one press at a time and turns it into a click or a long press of the widget. OnDown
 * starts a short press, and OnFrame makes it long once it has been held for long enough without
 * moving too far. A long press that ends becomes Spent, which makes DispatchClick drop the click
 * that follows. Clicks arrive from the Button if there is one, otherwise from OnClick, and both
 * ways meet in DispatchClick.
 */
#include "game/ui/components/press/UIComponentEventAdapter.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/input/Devices.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/pointers/Pointers.h"
#include "game/Framework/boot/Visitor.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/ui/components/press/UIComponent.h"

namespace tallivar {
namespace {

const Touch* TouchOf(int finger) {
    const std::span<const Touch> touches = The<Devices>().Touches();
    const auto found = std::ranges::find(touches, finger, &Touch::finger);
    return found == touches.end() ? nullptr : &*found;
}

// A simulated event may have the number of a finger that doesn't exist. Such a press is followed with the mouse.
bool ShouldTrackWithMouse(const PointerEvent& event) {
    return !event.IsFinger() || (event.button == PointerButton::Left && !TouchOf(event.pointer));
}

}  // namespace

REGISTER(UIComponentEventAdapter);

// ---- Connecting widget and button

UIComponentEventAdapter* UIComponentEventAdapter::Ensure(UIComponent* target) {
    if (!target) return nullptr;
    UIComponentEventAdapter& adapter = target->GetObject().GetOrAdd<UIComponentEventAdapter>();
    // Done for an existing adapter too, so that a Button added since the last call is found.
    adapter.Bind(target);
    return &adapter;
}

void UIComponentEventAdapter::Bind(UIComponent* target) {
    target_ = target;
    RefreshButtonBinding();
}

void UIComponentEventAdapter::RefreshButtonBinding() {
    if (!target_) target_ = Get<UIComponent>();
    Button* button = target_ ? target_->Get<Button>() : nullptr;
    // The handler is already registered with this button, and adding it again could report a click
    // twice.
    if (button_ == button) return;
    UnregisterButtonForwarder();
    button_ = button;
    if (button) button->clicked.Add(this, &UIComponentEventAdapter::HandleButtonClicked);
}

void UIComponentEventAdapter::UnregisterButtonForwarder() {
    if (button_) button_->clicked.Remove(this, &UIComponentEventAdapter::HandleButtonClicked);
    button_ = nullptr;
}

void UIComponentEventAdapter::OnEnabled() {
    ForgetPress();
    RefreshButtonBinding();
}

void UIComponentEventAdapter::OnDisabled() {
    UnregisterButtonForwarder();
    // The order matters: EndPress reports the release of a long press, which it couldn't do once
    // the press is forgotten.
    EndPress();
    ForgetPress();
}

// ---- Presses

float UIComponentEventAdapter::GetPixelDragThreshold() { return Pointers::DragThreshold(); }

float UIComponentEventAdapter::GetLongPressThreshold() {
    const TallivarGameConfigSetting* setting = Visitor::TallivarSetting();
    // A missing setting, zero or a negative value gives the default of 0.35 seconds.
    return setting && setting->UILongPressThreshold > 0 ? setting->UILongPressThreshold : DefaultLongPressSeconds;
}

void UIComponentEventAdapter::OnDown(const PointerEvent& event) {
    if (!event.HasPointer()) return;
    const bool isLeft = event.button == PointerButton::Left;
    if (press_.state == Press::State::Long) {
        // A second finger is ignored. Otherwise the end of the first finger's long press wouldn't be reported.
        if (!isLeft) EndPress(&event);
    } else if (isLeft || event.IsFinger()) {
        // This also replaces a Spent press, so the click of the new press isn't dropped.
        Follow({Press::State::Short, event.pointer, ShouldTrackWithMouse(event), Time::UnscaledNow(), event.position});
    }
}

void UIComponentEventAdapter::OnUp(const PointerEvent& event) {
    if (event.pointer != press_.pointer) return;
    const bool wasLong = press_.state == Press::State::Long;
    EndPress(&event);
    // A listener may have disabled and enabled the widget again, as lists and pools do. The click that follows must still be dropped.
    if (wasLong && IsActiveAndEnabled()) Follow({Press::State::Spent, event.pointer});
}

void UIComponentEventAdapter::OnExit(const PointerEvent& event) {
    // A short press that leaves the widget can't become long any more. A long one continues until
    // its release.
    if (event.pointer == press_.pointer && press_.state == Press::State::Short) ForgetPress();
}

// Pointer events are handled before this hook. So the click after a long press has already been dropped when the press is forgotten here.
void UIComponentEventAdapter::OnFrame() {
    const std::optional<Vec2> position = PressPosition();
    // The button or finger is no longer held. If OnUp hasn't ended a long press by now, its
    // release is reported here.
    if (!position) {
        EndPress();
        return ForgetPress();
    }
    if (!target_ || !target_->IsActiveAndEnabled()) return;
    // Too much movement makes EndPress forget a short press and report the release of a long one.
    // A Spent press isn't changed by it.
    if (IsCalledOffByMouse() || glm::distance(*position, press_.origin) > GetPixelDragThreshold()) return EndPress();

    // With a threshold of 0.35, a press that began at 10.0 becomes long in the first frame at
    // about 10.35 or later. The tolerance keeps rounding from delaying this by a frame.
    if (press_.state == Press::State::Short && Time::UnscaledNow() - press_.since + Time::tolerance >= GetLongPressThreshold()) {
        // Set before the listeners are called. If one of them disables the widget, OnDisabled must
        // find a long press to report its release.
        press_.state = Press::State::Long;
        // If nothing answers, the press is forgotten instead of becoming Spent, so its click still
        // counts.
        if (!target_->CreateEventContext().HandleLongPressClick()) ForgetPress();
    }
}

std::optional<Vec2> UIComponentEventAdapter::PressPosition() const {
    const Devices& devices = The<Devices>();
    if (press_.byMouse) return devices.Held(MouseControl::LeftButton) ? std::optional(devices.MousePosition()) : std::nullopt;
    const Touch* touch = TouchOf(press_.pointer);
    return touch && !touch->IsOver() ? std::optional(touch->position) : std::nullopt;
}

bool UIComponentEventAdapter::IsCalledOffByMouse() const {
    const Devices& devices = The<Devices>();
    return press_.state == Press::State::Long && press_.byMouse &&
           (devices.WentDown(MouseControl::RightButton) || devices.WentDown(MouseControl::MiddleButton));
}

void UIComponentEventAdapter::Follow(const Press& press) {
    press_ = press;
    WantHook(Hook::Frame, true);
}

void UIComponentEventAdapter::EndPress(const PointerEvent* event) {
    if (press_.state == Press::State::Short) ForgetPress();
    if (press_.state != Press::State::Long) return;
    // Changed before the release is reported, so that a listener that disables the widget doesn't
    // cause a second release.
    press_.state = Press::State::Spent;
    if (target_) target_->CreateEventContext(event).HandleLongPressRelease();
}

void UIComponentEventAdapter::ForgetPress() {
    press_ = {};
    WantHook(Hook::Frame, false);
}

// ---- Clicks

void UIComponentEventAdapter::OnClick(const PointerEvent& event) {
    // With a Button, the click arrives through HandleButtonClicked and would otherwise be
    // delivered twice.
    if (!button_) DispatchClick(&event);
}

void UIComponentEventAdapter::DispatchClick(const PointerEvent* event) {
    // A click doesn't need a followed press: after a normal release, or for a click by gamepad,
    // the state is None.
    if (target_ && press_.state != Press::State::Spent) target_->CreateEventContext(event).HandleClick();
}

}  // namespace tallivar
