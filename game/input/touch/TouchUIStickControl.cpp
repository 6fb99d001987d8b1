/*
 * Turns the movement of one finger into a push on two axes. TouchBegan takes a finger and makes
 * its landing point the centre, TouchMoved measures value_ from there, and LetGo drops the finger
 * and the value. SubmitControlState passes value_ on and tells the image what to draw. home_ and
 * range_ are in pixels, so ConfigureControl has to run again after the screen's size changes.
 */
#include "game/input/touch/TouchUIStickControl.h"

#include "engine/core/Screen.h"
#include "engine/ui/places/Rect.h"
#include "game/input/touch/TouchUIStickImage.h"

namespace tallivar {

void TouchUIStickControl::SetController(TouchUIStickImage* image) {
    if (image != image_.Get()) {
        LetGo();
        // Makes the next SubmitControlState treat the new image as just shown, so it looks for a
        // finger that already waits there.
        wasShown_ = false;
    }
    image_ = image;
    if (IsActive()) return;
    centre_ = home_;
    if (image) image->ShowAtRest(centre_);
}

void TouchUIStickControl::ConfigureControl() {
    const Vec2 percent = Vec2(The<Screen>().Size()) * 0.01f;
    // The offset is in percent of the screen: (15, 20) on 1920 x 1080 gives (288, 216).
    home_ = offset * percent;
    // At least one pixel, because TouchMoved divides by the range.
    range_ = std::max(knobRange * percent.y, 1.f);
    if (!IsActive()) centre_ = home_;
}

bool TouchUIStickControl::IsShown() const { return image_ && image_->GetObject().IsActive(); }

void TouchUIStickControl::TouchBegan(const Touch& touch) {
    if (IsActive() || !IsShown() || !snapToInitialTouch) return;
    if (!image_->activeArea || !image_->activeArea->ScreenBox().Contains(touch.position)) return;
    finger_ = touch.finger;
    centre_ = touch.position;
    TouchMoved(touch);
}

void TouchUIStickControl::TouchMoved(const Touch& touch) {
    if (finger_ != touch.finger) return;
    Vec2 way = touch.position - centre_;
    if (lockToAxis == AxisLock::Vertical && allowDraggingAxis == DragAxis::Vertical) way.x = 0;
    if (lockToAxis == AxisLock::Horizontal && allowDraggingAxis == DragAxis::Horizontal) way.y = 0;
    Vec2 push = ClampLength(way, range_);
    // With a range of 100 and a finger 150 pixels to the right, push is 100 and the centre follows
    // by the other 50.
    if (allowDragging) DragAlong(way - push);

    if (lockToAxis == AxisLock::Vertical) push.x = 0;
    if (lockToAxis == AxisLock::Horizontal) push.y = 0;
    push = Snapped(push) / range_;
    value_ = {Shaped(push.x), Shaped(push.y)};
}

void TouchUIStickControl::TakeFingerThatWaits() {
    for (const Touch& touch : The<Devices>().Touches()) {
        if (IsActive() || touch.IsOver()) continue;
        Touch landing = touch;
        // Starts at the landing point, so that the way the finger has already gone counts as a
        // push.
        landing.position = touch.landedAt;
        TouchBegan(landing);
        TouchMoved(touch);
    }
}

// Moves the ring with a finger that is beyond the knob's range.
void TouchUIStickControl::DragAlong(Vec2 way) {
    if (allowDraggingAxis != DragAxis::Vertical) centre_.x += way.x;
    if (allowDraggingAxis != DragAxis::Horizontal) centre_.y += way.y;
}

void TouchUIStickControl::TouchEnded(const Touch& touch) {
    if (finger_ == touch.finger) LetGo();
}

void TouchUIStickControl::LetGo() {
    finger_.reset();
    value_ = Vec2(0);
    // The way back takes resetDuration seconds from any distance: 200 pixels in 0.5 seconds make
    // 400 pixels per second. Without a positive duration it takes one second.
    homingSpeed_ = glm::distance(centre_, home_) / (resetDuration > 0 ? resetDuration : 1);
}

void TouchUIStickControl::SubmitControlState(float dt) {
    const bool isShown = IsShown();
    if (!std::exchange(wasShown_, isShown) && isShown) TakeFingerThatWaits();
    if (!IsActive() && resetWhenDone) centre_ = MoveTowards(centre_, home_, homingSpeed_ * dt);
    if (!isShown) return;

    Submit(value_);
    // Below a window, a finger that taps the window's buttons shouldn't move the ring.
    if (!The<TouchControls>().ControlsEnabled()) return image_->ShowAtRest(home_);
    IsActive() ? image_->ShowHeld(centre_, value_) : image_->ShowAtRest(centre_);
}
REGISTER(TouchUIStickControl);

}  // namespace tallivar
