#pragma once

#include <array>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/core/curves/Curve.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Component.h"
#include "engine/input/Devices.h"
#include "engine/input/Pads.h"

namespace tallivar {

// A stick or button on the touch screen. It receives all touches and decides itself which one is its own.
class TouchControl : public Component {
public:
    // The control receives touches while it is enabled. A subclass that overrides these functions must call them too.
    void OnEnabled() override;
    void OnDisabled() override;

    // Functions for a subclass to set itself up. CreateControl and ConfigureControl are called when the control is enabled,
    // ConfigureControl also when the screen's size changes, and DestroyControl when the control is disabled.
    virtual void CreateControl() {}
    virtual void ConfigureControl() {}
    virtual void DestroyControl() {}

    // Each touch begins once, is reported as moved in every frame after that, even while it rests, and ends once.
    virtual void TouchBegan(const Touch& touch) = 0;
    virtual void TouchMoved(const Touch& touch) = 0;
    virtual void TouchEnded(const Touch& touch) = 0;

    // Whether the control still receives touches while the touch controls are switched off.
    virtual bool FollowsFingersWhileOff() const { return false; }

    // Reports the control's current value by calling Submit. Called once a frame after the touches, with unscaled time. A control that
    // doesn't call Submit counts as not being used.
    virtual void SubmitControlState(float dt) = 0;
};

// Base of buttons on the touch screen. It stores which gamepad button is replaced, and how the button reacts to a touch.
class TouchButton : public TouchControl {
public:
    PadControl target = PadControl::Action1;
    bool releaseOnLeave = false;
    bool pressureSensitive = false;

    static void Describe(Fields<TouchButton>& f);

protected:
    // Reports how far the button is pressed, from 0 to 1.
    void Submit(float value) const;
};

// Base of sticks on the touch screen.
class TouchStick : public TouchControl {
public:
    enum class AxisLock { None, Horizontal, Vertical };
    enum class DragAxis { Both, Horizontal, Vertical };

    // The stick's resting position in percent of the screen's size, from the lower left, and how far its knob can move in percent of the
    // screen's height.
    Vec2 offset;
    float knobRange = 10;

    // How the knob's position becomes a value. With "snapAngles", only that many directions are possible; 0 allows all.
    PadStick target = PadStick::LeftStick;
    int snapAngles = 0;
    AxisLock lockToAxis = AxisLock::None;
    float lowerDeadZone = 0.1f, upperDeadZone = 0.9f;
    Curve inputCurve = Curve::Linear();

    // Whether and how the stick follows the finger, and how it returns to its resting position.
    bool allowDragging = false;
    DragAxis allowDraggingAxis = DragAxis::Both;
    bool snapToInitialTouch = true;
    bool resetWhenDone = true;
    float resetDuration = 0.1f;

    static void Describe(Fields<TouchStick>& f);

    bool FollowsFingersWhileOff() const override { return true; }

protected:
    // Turns a direction to the nearest of the possible ones and keeps its length. One of the possible directions points up.
    Vec2 Snapped(Vec2 push) const;
    // Reports the stick's value, after its dead zones have been applied.
    void Submit(Vec2 value) const;
};
ENUM_NAMES(TouchStick::AxisLock, None, Horizontal, Vertical);
ENUM_NAMES(TouchStick::DragAxis, Both, Horizontal, Vertical);

// Passes touches to all touch controls and combines what they submit into one pad, which action sets use like any other:
// The<TouchControls>(). The pad is attached with the first control.
class TouchControls : public Object {
public:
    TouchControls();

    // Whether the touch controls react. While they are off, all values are 0. Buttons lose their fingers for good, so that a finger that is
    // still down afterwards presses nothing. Sticks keep theirs, so that a thumb that never left the screen steers again at once.
    bool ControlsEnabled() const { return enabled_; }
    void SetControlsEnabled(bool enabled);

    // Passes on the touches of this frame. Called by the engine once a frame.
    void Renew(float dt);

private:
    friend class TouchControl;
    friend class TouchButton;
    friend class TouchStick;

    // A finger on the screen. It only reaches the buttons if the controls have been on since it landed.
    struct Finger {
        Touch touch;
        bool reachesButtons;
    };

    void Join(TouchControl& control);
    void Configure();
    void Route(const Touch& touch);
    void ReportButtons();
    void ForEachControl(const auto& call);

    bool enabled_ = true;
    std::vector<Ref<TouchControl>> controls_;
    std::vector<Finger> fingers_;

    Ref<Pad> pad_;
    std::array<float, controlCount<PadControl>> buttons_{}, reported_{};
    bool buttonsAreAtRest_ = true;  // true if all buttons are 0 now and were before
    std::array<Vec2, controlCount<PadStick>> sticks_{};
};

}  // namespace tallivar
