#pragma once

#include <optional>

#include "engine/input/TouchControls.h"

namespace tallivar {

class Selectable;

// For a component beside a button on the screen that takes its presses itself. They then don't reach the pad.
class ITouchButtonBridge {
public:
    // Once a frame.
    virtual void SetTouchState(bool pressed, float dt) = 0;

protected:
    ~ITouchButtonBridge() = default;
};

// A button of the pad, pressed by the first finger that lands on the graphic of a button on the screen.
class TouchUIButtonControl : public TouchButton {
public:
    // Another one, or none, lets go of the old one.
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
