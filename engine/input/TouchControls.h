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

// A stick or button on the touch screen. It is told of every finger and decides by itself which one is its own.
class TouchControl : public Component {
public:
    // It takes part while it is enabled. Who overrides these calls them.
    void OnEnabled() override;
    void OnDisabled() override;

    // Its life: created and configured when enabled, configured again when the screen's size changes, destroyed when disabled.
    virtual void CreateControl() {}
    virtual void ConfigureControl() {}
    virtual void DestroyControl() {}

    // Each finger begins once, is told as moved in every frame after that, also while it rests, and ends once.
    virtual void TouchBegan(const Touch& touch) = 0;
    virtual void TouchMoved(const Touch& touch) = 0;
    virtual void TouchEnded(const Touch& touch) = 0;

    // Once a frame, after the fingers, with unscaled time. What isn't submitted then is at rest.
    virtual void SubmitControlState(float dt) = 0;
};

// The base of a button under the thumb: what it stands for, and how it treats a finger.
class TouchButton : public TouchControl {
public:
    PadControl target = PadControl::Action1;
    bool releaseOnLeave = false;
    bool pressureSensitive = false;

    static void Describe(Fields<TouchButton>& f);

protected:
    // 0 to 1.
    void Submit(float value) const;
};

// The base of a stick under the thumb.
class TouchStick : public TouchControl {
public:
    enum class AxisLock { None, Horizontal, Vertical };
    enum class DragAxis { Both, Horizontal, Vertical };

    // Where it rests, in percent of the screen; how far its knob goes, in percent of the screen's height.
    Vec2 offset;
    float knobRange = 10;

    // From the knob to the value. With snap angles it knows only so many directions.
    PadStick target = PadStick::LeftStick;
    int snapAngles = 0;
    AxisLock lockToAxis = AxisLock::None;
    float lowerDeadZone = 0.1f, upperDeadZone = 0.9f;
    Curve inputCurve = Curve::Linear();

    // How its ring follows the thumb and goes home.
    bool allowDragging = false;
    DragAxis allowDraggingAxis = DragAxis::Both;
    bool snapToInitialTouch = true;
    bool resetWhenDone = true;
    float resetDuration = 0.1f;

    static void Describe(Fields<TouchStick>& f);

protected:
    // The same length in the nearest of the snap angles' directions, of which one points up.
    Vec2 Snapped(Vec2 push) const;
    // The dead zones are applied here.
    void Submit(Vec2 value) const;
};
ENUM_NAMES(TouchStick::AxisLock, None, Horizontal, Vertical);
ENUM_NAMES(TouchStick::DragAxis, Both, Horizontal, Vertical);

// Hands the fingers to all touch controls and gathers what they submit into one pad, which action sets hear like any other:
// The<TouchControls>(). The pad is attached when the first control comes.
class TouchControls : public Object {
public:
    TouchControls();

    // Switched off, all touches end at once. A finger that is down when they come back is none of theirs.
    bool ControlsEnabled() const { return enabled_; }
    void SetControlsEnabled(bool enabled);

    // For the engine, once a frame.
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
    std::vector<Touch> touches_;  // Those whose beginning the controls were told of.

    Ref<Pad> pad_;
    std::array<float, controlCount<PadControl>> buttons_{}, reported_{};
    bool buttonsAreAtRest_ = true;  // Both are all 0.
    std::array<Vec2, controlCount<PadStick>> sticks_{};
};

}  // namespace tallivar
