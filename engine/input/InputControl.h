#pragma once

#include <algorithm>
#include <array>

#include "engine/input/Controls.h"

namespace tallivar {

// Something that can be pressed, partly or fully: a key, a trigger, an action. Its state stays the same until the next Renew.
class InputControl {
public:
    // The values at which the control counts as pressed and as released. They differ, so that a trembling finger doesn't press and release
    // it repeatedly.
    static constexpr float pressesAt = 0.5f, letsGoAt = 0.4f;

    bool Held() const { return held_; }
    bool Pressed() const { return held_ && !wasHeld_; }
    bool Released() const { return !held_ && wasHeld_; }
    // How far the control is pressed, from 0 to 1.
    float Value() const { return value_; }

    // Called by the code that owns the control. Report stores a new value, and Renew makes the functions above return it. Each Renew
    // applies at most one change, so a short tap still appears as a press and then a release.
    void Report(float value);
    void Renew();
    bool IsReportedDown() const { return reportedDown_; }
    // True if nothing is held and no change is waiting, so that another Renew would have no effect.
    bool IsAtRest() const { return !held_ && !wasHeld_ && changesToShow_ == 0 && value_ == 0 && reportedValue_ == 0; }

private:
    float value_ = 0, reportedValue_ = 0;
    bool held_ = false, wasHeld_ = false, reportedDown_ = false;
    unsigned char changesToShow_ = 0;
};

// In the header for speed: called for every key in each frame in which any is down.
inline void InputControl::Renew() {
    wasHeld_ = held_;
    if (changesToShow_ > 0) {
        held_ = !held_;
        --changesToShow_;
    }
    value_ = held_ == reportedDown_ ? reportedValue_ : held_ ? 1 : 0;
}

// One control for each member of an enum.
template <class Name>
class InputControls {
public:
    const InputControl& operator[](Name name) const { return controls_[static_cast<size_t>(name)]; }
    bool AreAtRest() const { return atRest_; }

    void Report(Name name, float value) {
        controls_[static_cast<size_t>(name)].Report(value);
        atRest_ = atRest_ && value == 0;
    }
    // Calls Renew for all controls. Returns whether any of them has just been pressed.
    bool Renew() {
        if (atRest_) return false;
        bool anyPressed = false;
        for (InputControl& control : controls_) {
            control.Renew();
            anyPressed |= control.Pressed();
        }
        atRest_ = std::ranges::all_of(controls_, &InputControl::IsAtRest);
        return anyPressed;
    }
    void ReleaseAll() {
        for (InputControl& control : controls_) control.Report(0);
    }

private:
    std::array<InputControl, controlCount<Name>> controls_;
    bool atRest_ = true;
};

}  // namespace tallivar
