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
    // The control takes part while it is enabled. A subclass that overrides these must call them.
    void OnEnabled() override;
    void OnDisabled() override;

    // Lifecycle: created and configured when enabled, configured again when the screen's size changes, destroyed when disabled.
    virtual void CreateControl() {}
    virtual void ConfigureControl() {}
    virtual void DestroyControl() {}

    // Each touch begins once, is reported as moved in every frame after that, even while it rests, and ends once.
    virtual void TouchBegan(const Touch& touch) = 0;
    virtual void TouchMoved(const Touch& touch) = 0;
    virtual void TouchEnded(const Touch& touch) = 0;

    // Called once a frame after the touches, with unscaled time. A control that submits nothing is at rest.
    virtual void SubmitControlState(float dt) = 0;
};

// Base of on-screen buttons: the button that it stands for, and how it reacts to a touch.
class TouchButton : public TouchControl {
public:
    PadControl target = PadControl::Action1;
    bool releaseOnLeave = false;
    bool pressureSensitive = false;

    static void Describe(Fields<TouchButton>& f);

protected:
    // From 0 to 1.
    void Submit(float value) const;
};

// Base of on-screen sticks.
class TouchStick : public TouchControl {
public:
    enum class AxisLock { None, Horizontal, Vertical };
    enum class DragAxis { Both, Horizontal, Vertical };

    // The resting position in percent of the screen, and how far the knob can move in percent of the screen's height.
    Vec2 offset;
    float knobRange = 10;

    // How the knob's position becomes a value. With snap angles only these directions are possible.
    PadStick target = PadStick::LeftStick;
    int snapAngles = 0;
    AxisLock lockToAxis = AxisLock::None;
    float lowerDeadZone = 0.1f, upperDeadZone = 0.9f;
    Curve inputCurve = Curve::Linear();

    // How the ring follows the finger and returns.
    bool allowDragging = false;
    DragAxis allowDraggingAxis = DragAxis::Both;
    bool snapToInitialTouch = true;
    bool resetWhenDone = true;
    float resetDuration = 0.1f;

    static void Describe(Fields<TouchStick>& f);

protected:
    // The same length in the direction of the nearest snap angle. One of these points up.
    Vec2 Snapped(Vec2 push) const;
    // Applies the dead zones.
    void Submit(Vec2 value) const;
};
ENUM_NAMES(TouchStick::AxisLock, None, Horizontal, Vertical);
ENUM_NAMES(TouchStick::DragAxis, Both, Horizontal, Vertical);

// Passes touches to all touch controls and combines what they submit into one pad, which action sets use like any other:
// The<TouchControls>(). The pad is attached with the first control.
class TouchControls : public Object {
public:
    TouchControls();

    // Disabling ends all touches at once. A finger that is still down when they are enabled again is ignored.
    bool ControlsEnabled() const { return enabled_; }
    void SetControlsEnabled(bool enabled);

    // Called by the engine once a frame.
    void Renew(float dt);

private:
    friend class TouchControl;
    friend class TouchButton;
    friend class TouchStick;

    void Join(TouchControl& control);
    void Configure();
    void Route(const Touch& touch);
    void ReportButtons();
    template <class... Parameters, class... Arguments>
    void Tell(void (TouchControl::*operation)(Parameters...), const Arguments&... arguments);

    bool enabled_ = true;
    std::vector<Ref<TouchControl>> controls_;
    std::vector<Touch> touches_;  // only those whose beginning was reported to the controls

    Ref<Pad> pad_;
    std::array<float, controlCount<PadControl>> buttons_{}, reported_{};
    bool buttonsAreAtRest_ = true;  // true if all buttons are 0 now and were before
    std::array<Vec2, controlCount<PadStick>> sticks_{};
};

}  // namespace tallivar
