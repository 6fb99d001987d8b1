#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/core/Object.h"
#include "engine/input/InputControl.h"

namespace tallivar {

// The parts of a stick's range that are ignored. Below "lower" the stick has no effect, and from "upper" on it has its full effect. Both
// are distances from the centre.
struct DeadZone {
    float lower = 0.2f, upper = 0.95f;

    Vec2 Apply(Vec2 push) const;
};

// Whether a control counts as a button. Only stick directions and plain axes don't. Triggers do.
bool IsButton(PadControl control);

// A gamepad, or the controls on the touch screen, which are reported as one. Its state stays the same for the whole frame.
class Pad : public Object {
public:
    Pad(std::string name, InputKind kind) : name_(std::move(name)), kind_(kind) {}

    const std::string& Name() const { return name_; }
    InputKind Kind() const { return kind_; }
    bool IsNull() const { return kind_ == InputKind::None; }

    const InputControl& operator[](PadControl control) const { return controls_[control]; }
    // A control that is held while any other control of the pad, except the sticks, is held.
    const InputControl& AnyButton() const { return anyButton_; }
    // Whether any control, including sticks, was pressed in this frame.
    bool WasUsed() const { return wasUsed_; }
    bool IsAtRest() const { return controls_.AreAtRest() && anyButton_.IsAtRest(); }

    // Set the state of a control or stick. Called by the code that reads the device. The new state is visible after the next Renew. A
    // stick's y points up.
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
    // The pad at this place in the list. For an index outside the list, returns a pad on which nothing is ever pressed.
    Pad& At(int index) { return index >= 0 && index < Count() ? *attached_[index] : null_; }
    Pad& Null() { return null_; }

    // Raised after a pad was added to or removed from the list. A removed pad is destroyed right afterwards.
    Event<Pad&> onAttached;
    Event<Pad&> onDetached;

    // Adds or removes a pad. Called by the code that reads the devices.
    Pad& Attach(std::string name, InputKind kind = InputKind::Pad);
    void Detach(Pad& pad);
    void Renew();

private:
    std::vector<std::unique_ptr<Pad>> attached_;
    Pad null_{"None", InputKind::None};
};

}  // namespace tallivar
