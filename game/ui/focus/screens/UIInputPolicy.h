#pragma once

#include "engine/core/Math.h"

namespace tallivar {

class Selectable;

// Lets a window handle keys and gamepad in its own way. A window derives from this class and overrides only what it needs. The top window's
// functions are called before the focus receives the input. Returning true means that the input was handled. Directions and steps are never
// zero.
class UIInputPolicy {
public:
    virtual bool TryHandleConfirm() { return false; }
    // Whether keys act on what the mouse points at. If false, the mouse rests as soon as confirm is pressed.
    virtual bool KeysFollowMouse() const { return false; }
    virtual bool TryHandleCancelAction() { return false; }
    // Whether the cancel action works as usual. If false, it does nothing unless the window handles it.
    virtual bool AllowCancel() const { return true; }
    virtual bool TryHandleNavigation(Vec2 direction) { return false; }

    // Change to another tab, one to the left (-1) or right (+1). Return false if there is none. For a window without a policy, its first
    // row of tabs is used. A window with a policy must handle tabs itself
    virtual bool TryHandleTab(int step) { return false; }
    virtual bool TryHandleSubTab(int step) { return false; }

protected:
    ~UIInputPolicy() = default;
};

// A component that controls a row of tabs.
class IUITabRow {
public:
    // Clicks the next tab to the left if `step` is negative, otherwise to the right. After the last one comes the first. Returns false if
    // there is no tab to click.
    virtual bool TryClickRelative(int step) = 0;
    virtual Selectable* CurrentTabButton() const = 0;

protected:
    ~IUITabRow() = default;
};

// Clicks the next tab of a row to the left (-1) or right (+1), and focuses it. Returns false if there is no tab to click.
bool StepTabRow(IUITabRow& row, int step);

}  // namespace tallivar
