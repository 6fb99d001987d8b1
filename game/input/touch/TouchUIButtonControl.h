#pragma once

#include <optional>

#include "engine/input/TouchControls.h"

namespace tallivar {

class Selectable;

// An interface for a component on the same object as a touch button. If there is one, it handles the presses itself, and the gamepad button
// isn't pressed.
class ITouchButtonBridge {
public:
    // Called in each frame with whether a finger holds the button.
    virtual void SetTouchState(bool pressed, float dt) = 0;

protected:
    ~ITouchButtonBridge() = default;
};

// Presses a gamepad button while a finger holds a button on the screen. Only the first finger counts.
class TouchUIButtonControl : public TouchButton {
public:
    // Sets the button on the screen that this control watches for touches. If a finger holds the previous button, that press ends.
    void SetSelectable(Selectable* selectable);

    void DestroyControl() override { SetSelectable(nullptr); }
    void TouchBegan(const Touch& touch) override;
    void TouchMoved(const Touch& touch) override;
    void TouchEnded(const Touch& touch) override;
    void SubmitControlState(float dt) override;

private:
    bool Covers(Vec2 point) const;
    bool IsHeldBy(const Touch& touch) const { return holder_ && holder_->finger == touch.finger; }

    Ref<Selectable> selectable_;
    Ref<ITouchButtonBridge> bridge_;
    std::optional<Touch> holder_;
};

}  // namespace tallivar
