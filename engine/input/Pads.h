#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/core/Object.h"
#include "engine/input/InputControl.h"

namespace tallivar {

// How far a stick has to be pushed before it counts, and from where on it counts fully. It is round: no direction is favoured.
struct DeadZone {
    float lower = 0.2f, upper = 0.95f;

    Vec2 Apply(Vec2 push) const;
};

// Everything but the directions of sticks and bare axes. Triggers count as buttons.
bool IsButton(PadControl control);

// A gamepad, or the controls on the touch screen, which pass for one. Its controls stay fixed for the frame.
class Pad : public Object {
public:
    Pad(std::string name, InputKind kind) : name_(std::move(name)), kind_(kind) {}

    const std::string& Name() const { return name_; }
    InputKind Kind() const { return kind_; }
    bool IsNull() const { return kind_ == InputKind::None; }

    const InputControl& operator[](PadControl control) const { return controls_[control]; }
    // Down while anything but a stick is.
    const InputControl& AnyButton() const { return anyButton_; }
    // Whether any control, sticks included, was pressed in this frame.
    bool WasUsed() const { return wasUsed_; }
    bool IsAtRest() const { return controls_.AreAtRest() && anyButton_.IsAtRest(); }

    // For the driver. What it reports shows from the next renewal on. A stick's y points up.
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

// All pads that are plugged in, in the order in which they came: The<Pads>().
class Pads {
public:
    int Count() const { return static_cast<int>(attached_.size()); }
    // Beyond the list stands the null pad, on which nothing is ever pressed.
    Pad& At(int index) { return index >= 0 && index < Count() ? *attached_[index] : null_; }
    Pad& Null() { return null_; }

    // Both come when the list has changed already. A detached pad is gone right after.
    Event<Pad&> onAttached;
    Event<Pad&> onDetached;

    // For the driver.
    Pad& Attach(std::string name, InputKind kind = InputKind::Pad);
    void Detach(Pad& pad);
    void Renew();

private:
    std::vector<std::unique_ptr<Pad>> attached_;
    Pad null_{"None", InputKind::None};
};

}  // namespace tallivar
