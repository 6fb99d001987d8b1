#pragma once

namespace tallivar {

// A screen, or a box with choices, that takes control away from the hero while it is open.
class IUIInputControl {
public:
    // Returns whether keys and gamepad control menus while this is open.
    virtual bool NeedReceiver() const = 0;
    // Returns whether the run is paused while this is open.
    virtual bool NeedGamePause() const = 0;

protected:
    ~IUIInputControl() = default;
};

}  // namespace tallivar
