#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/core/Object.h"
#include "engine/input/InputControl.h"

namespace tallivar {

// How far a stick must be moved before it has an effect, and from where the effect is full. The zone is circular.
struct DeadZone {
    float lower = 0.2f, upper = 0.95f;

    Vec2 Apply(Vec2 push) const;
};

// Everything except stick directions and plain axes. Triggers count as buttons.
bool IsButton(PadControl control);

// A gamepad, or the controls on the touch screen, which are reported as one. Its state stays the same for the whole frame.
class Pad : public Object {
public:
    Pad(std::string name, InputKind kind) : name_(std::move(name)), kind_(kind) {}

    const std::string& Name() const { return name_; }
    InputKind Kind() const { return kind_; }
    bool IsNull() const { return kind_ == InputKind::None; }

    const InputControl& operator[](PadControl control) const { return controls_[control]; }
    // Held while any control except a stick is held.
    const InputControl& AnyButton() const { return anyButton_; }
    // Whether any control, including sticks, was pressed in this frame.
    bool WasUsed() const { return wasUsed_; }
    bool IsAtRest() const { return controls_.AreAtRest() && anyButton_.IsAtRest(); }

    // Called by the driver. The new value is visible after the next renewal. A stick's y points up.
    void Report(PadControl control, float value);
    void Report(PadStick stick, Vec2 push, DeadZone deadZone = {});
    void Renew();

private:
    std::string name_;
    InputKind kind_;
    InputControls<PadControl> controls_;
    InputControl anyButton_;
    bool wasUsed_ = false;
};

// All connected pads in the order in which they were connected: The<Pads>().
class Pads {
public:
    int Count() const { return static_cast<int>(attached_.size()); }
    // For an index outside the list, returns a null pad on which nothing is ever pressed.
    Pad& At(int index) { return index >= 0 && index < Count() ? *attached_[index] : null_; }
    Pad& Null() { return null_; }

    // Raised after the list has changed. A detached pad is destroyed right afterwards.
    Event<Pad&> onAttached;
    Event<Pad&> onDetached;

    // Called by the driver.
    Pad& Attach(std::string name, InputKind kind = InputKind::Pad);
    void Detach(Pad& pad);
    void Renew();

private:
    std::vector<std::unique_ptr<Pad>> attached_;
    Pad null_{"None", InputKind::None};
};

}  // namespace tallivar
