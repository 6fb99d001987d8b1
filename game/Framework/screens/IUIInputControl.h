#pragma once

namespace tallivar {

// A screen, or a box with choices, that takes control away from the hero while it is open.
class IUIInputControl {
public:
    // Whether keys and gamepad control menus meanwhile.
    virtual bool NeedReceiver() const = 0;
    // Whether the run is paused meanwhile.
    virtual bool NeedGamePause() const = 0;

protected:
    ~IUIInputControl() = default;
};

}  // namespace tallivar
