/*
 * Combines the touch controls on the screen into one pad. In each Renew, the frame's touches are
 * routed to the controls, the controls submit their state, and the combined result is reported to
 * the pad. Submissions count for one frame only, so a control has to repeat them for as long as it
 * is held. Controls join the list when enabled and empty their entry when disabled, and Renew
 * drops the empty entries before it calls any control.
 */
#include "engine/input/TouchControls.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/core/Screen.h"
#include "engine/core/The.h"

namespace tallivar {

void TouchControl::OnEnabled() {
    The<TouchControls>().Join(*this);
    CreateControl();
    ConfigureControl();
}

void TouchControl::OnDisabled() {
    // Only clears the entry, because the list may be being iterated.
    for (Ref<TouchControl>& control : The<TouchControls>().controls_) {
        if (control.Get() == this) control = {};
    }
    DestroyControl();
}

void TouchButton::Describe(Fields<TouchButton>& f) {
    f("target", &TouchButton::target);
    f("releaseOnLeave", &TouchButton::releaseOnLeave);
    f("pressureSensitive", &TouchButton::pressureSensitive);
}

void TouchButton::Submit(float value) const {
    // A release needs no submission: a button that nobody submits in a frame is 0 in it.
    if (value <= 0) return;
    TouchControls& controls = The<TouchControls>();
    float& submitted = controls.buttons_[static_cast<size_t>(target)];
    // When several controls have the same target, the strongest press counts.
    submitted = std::max(submitted, value);
    controls.buttonsAreAtRest_ = false;
}

void TouchStick::Describe(Fields<TouchStick>& f) {
    f("offset", &TouchStick::offset);
    f("knobRange", &TouchStick::knobRange);
    f("target", &TouchStick::target);
    f("snapAngles", &TouchStick::snapAngles);
    f("lockToAxis", &TouchStick::lockToAxis);
    f("lowerDeadZone", &TouchStick::lowerDeadZone);
    f("upperDeadZone", &TouchStick::upperDeadZone);
    f("inputCurve", &TouchStick::inputCurve);
    f("allowDragging", &TouchStick::allowDragging);
    f("allowDraggingAxis", &TouchStick::allowDraggingAxis);
    f("snapToInitialTouch", &TouchStick::snapToInitialTouch);
    f("resetWhenDone", &TouchStick::resetWhenDone);
    f("resetDuration", &TouchStick::resetDuration);
}

Vec2 TouchStick::Snapped(Vec2 push) const {
    if (snapAngles <= 0) return push;
    const float step = 2 * pi / snapAngles;
    // The swapped arguments measure the angle clockwise from up. With 8 snap angles, a step is 45
    // degrees, and a push at 50 degrees snaps to 45 and keeps its length.
    const float fromUp = Round(std::atan2(push.x, push.y) / step) * step;
    return Vec2(std::sin(fromUp), std::cos(fromUp)) * glm::length(push);
}

void TouchStick::Submit(Vec2 value) const {
    TouchControls& controls = The<TouchControls>();
    // Sticks with the same target add up. Renew limits the sum.
    if (controls.enabled_) controls.sticks_[static_cast<size_t>(target)] += DeadZone{lowerDeadZone, upperDeadZone}.Apply(value);
}

TouchControls::TouchControls() { The<Screen>().onResized.Add(this, &TouchControls::Configure); }

// By index, because a call may add controls.
void TouchControls::ForEachControl(const auto& call) {
    // The count is taken first, so controls that join during the loop wait for the next one.
    for (size_t i = 0, count = controls_.size(); i < count; ++i) {
        if (TouchControl* control = controls_[i].Get()) call(*control);
    }
}

void TouchControls::Join(TouchControl& control) {
    // The pad appears with the first control. A game without touch controls therefore never shows
    // one.
    if (!pad_) pad_ = &The<Pads>().Attach("Touch controls", InputKind::Touch);
    controls_.emplace_back(&control);
}

void TouchControls::Configure() {
    ForEachControl([](TouchControl& control) { control.ConfigureControl(); });
}

void TouchControls::SetControlsEnabled(bool enabled) {
    enabled_ = enabled;
    if (enabled) return;
    for (size_t i = 0; i < fingers_.size(); ++i) {
        // The finger loses the buttons for good, even if they are enabled again before it is
        // lifted.
        if (!std::exchange(fingers_[i].reachesButtons, false)) continue;
        Touch touch = fingers_[i].touch;
        touch.phase = Touch::Phase::Cancelled;
        ForEachControl([&](TouchControl& control) {
            if (!control.FollowsFingersWhileOff()) control.TouchEnded(touch);
        });
    }
}

void TouchControls::Route(const Touch& touch) {
    // Whether a finger reaches the buttons is decided when it touches down. One that began while
    // they were off doesn't press them later.
    if (touch.phase == Touch::Phase::Began) fingers_.push_back({touch, enabled_});
    const auto known = std::ranges::find(fingers_, touch.finger, [](const Finger& finger) { return finger.touch.finger; });
    // Ignores fingers whose beginning wasn't seen.
    if (known == fingers_.end()) return;

    known->touch = touch;
    const bool reachesButtons = known->reachesButtons;
    // Erased before the controls are called, so if one of them disables the controls, this finger
    // isn't cancelled as well. From here on "known" is invalid.
    if (touch.IsOver()) fingers_.erase(known);
    ForEachControl([&](TouchControl& control) {
        if (!reachesButtons && !control.FollowsFingersWhileOff()) return;
        if (touch.phase == Touch::Phase::Began) return control.TouchBegan(touch);
        touch.IsOver() ? control.TouchEnded(touch) : control.TouchMoved(touch);
    });
}

void TouchControls::Renew(float dt) {
    if (!pad_) return;
    std::erase_if(controls_, [](const Ref<TouchControl>& control) { return !control; });
    for (const Touch& touch : The<Devices>().Touches()) Route(touch);

    // Also while disabled, because a control that passes its state on must report its release.
    sticks_.fill({});
    ForEachControl([dt](TouchControl& control) { control.SubmitControlState(dt); });

    if (!buttonsAreAtRest_) ReportButtons();
    // The controls have applied their own dead zones, so this one starts at 0 and only limits the
    // length to 1.
    for (PadStick stick : {PadStick::LeftStick, PadStick::RightStick}) pad_->Report(stick, sticks_[static_cast<size_t>(stick)], {0, 1});
}

void TouchControls::ReportButtons() {
    for (int i = 0; i < controlCount<PadControl>; ++i) {
        // Stick directions are left out because Renew reports them from the sticks.
        if (buttons_[i] != reported_[i] && IsButton(PadControl(i))) pad_->Report(PadControl(i), buttons_[i]);
    }
    reported_ = std::exchange(buttons_, {});
    // True only once zeros have been reported. After the last press, one more pass thus runs,
    // which finds 0 instead of 1 and reports the release.
    buttonsAreAtRest_ = reported_ == buttons_;
}

}  // namespace tallivar
