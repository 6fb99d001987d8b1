#include "engine/ui/pointers/Pointers.h"

#include "engine/core/Screen.h"
#include "engine/core/System.h"
#include "engine/core/The.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/input/Devices.h"
#include "engine/ui/pointers/Hits.h"

namespace tallivar {
namespace {

constexpr MouseControl mouseButtons[] = {MouseControl::LeftButton, MouseControl::RightButton, MouseControl::MiddleButton};

}  // namespace

Pointers::Pointers()
    : mouse_{Pointer(PointerEvent::leftMouse, PointerButton::Left), Pointer(PointerEvent::rightMouse, PointerButton::Right),
             Pointer(PointerEvent::middleMouse, PointerButton::Middle)} {
    The<System>().onFocus.Add(this, &Pointers::NoteFocus);
}

void Pointers::Select(SceneObject* object, const PointerEvent& event) {
    if (selected_ == object) return;
    const Ref<SceneObject> wanted = object;
    Send(std::exchange(selected_, wanted).Get(), Signal::Deselect, event);
    // The object that lost the selection may have selected another one.
    if (selected_ == wanted) Send(wanted.Get(), Signal::Select, event);
}

void Pointers::RestMouse() {
    if (The<Devices>().HasMouse()) restPlace_ = The<Devices>().MousePosition();
}

float Pointers::DragThreshold() { return std::max(10.f, The<Screen>().Dpi() * 0.04f); }

void Pointers::Update() {
    secondsSeen_ += std::min(Time::UnscaledDelta(), Time::longestDelta);
    if (std::exchange(interrupted_, false)) {
        for (Pointer& pointer : mouse_) pointer.Cancel();
        for (Pointer& pointer : fingers_) pointer.Cancel();
    }
    for (const Touch& touch : The<Devices>().Touches()) UpdateFinger(touch);
    if (The<Devices>().HasMouse()) UpdateMouse();
}

void Pointers::UpdateMouse() {
    const Devices& devices = The<Devices>();
    const Ref<SceneObject> hit = TopHitAt(devices.MousePosition()).object;
    const bool isUsed =
        (restPlace_ && glm::distance(devices.MousePosition(), *restPlace_) > DragThreshold()) || devices.Wheel() != Vec2(0) ||
        std::ranges::any_of(mouseButtons, [&](MouseControl button) { return devices.Held(button) || devices.WentDown(button); });
    if (isUsed) restPlace_.reset();
    for (size_t i = 0; i < mouse_.size(); ++i) {
        Pointer& pointer = mouse_[i];
        pointer.MoveTo(devices.MousePosition(), devices.MouseDelta(), hit);
        if (i == 0) MouseRests() ? pointer.Leave() : pointer.Hover();
        if (devices.WentDown(mouseButtons[i])) pointer.Press();
        pointer.Drag();
        if (!devices.Held(mouseButtons[i])) pointer.Release();
    }
    if (devices.Wheel() != Vec2(0)) mouse_[0].Turn(devices.Wheel());
}

void Pointers::UpdateFinger(const Touch& touch) {
    while (std::ssize(fingers_) <= touch.finger) fingers_.emplace_back(static_cast<int>(fingers_.size()), PointerButton::Left);
    Pointer& finger = fingers_[touch.finger];
    if (touch.phase == Touch::Phase::Cancelled) return finger.Cancel();

    finger.MoveTo(touch.position, touch.delta, TopHitAt(touch.position).object);
    finger.Hover();
    if (touch.phase == Touch::Phase::Began) finger.Press();
    finger.Drag();
    if (touch.phase == Touch::Phase::Ended) {
        finger.Release();
        finger.Leave();
    }
}

}  // namespace tallivar
