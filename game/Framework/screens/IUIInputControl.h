#pragma once

namespace tallivar {

// A screen, or a box of choices, that takes the controls away from the hero while it is open.
class IUIInputControl {
public:
    // Keys and pad serve menus meanwhile.
    virtual bool NeedReceiver() const = 0;
    // The run stands still meanwhile.
    virtual bool NeedGamePause() const = 0;

protected:
    ~IUIInputControl() = default;
};

}  // namespace tallivar
