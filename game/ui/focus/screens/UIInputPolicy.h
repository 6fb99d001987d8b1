#pragma once

#include "engine/core/Math.h"

namespace tallivar {

class Selectable;

// What a window does differently with keys and pad. It derives from this and overrides that alone; while it is the top window it is
// asked before the focus is. True means taken: the focus never sees it. No direction or step is ever zero.
class UIInputPolicy {
public:
    virtual bool TryHandleConfirm() { return false; }
    virtual bool TryHandleCancelAction() { return false; }
    // False: a cancel that the window doesn't take does nothing at all.
    virtual bool AllowCancel() const { return true; }
    virtual bool TryHandleNavigation(Vec2 direction) { return false; }

    // -1 or +1. A window without any policy has its first row of tabs stepped instead; one with a policy has to do that itself
    virtual bool TryHandleTab(int step) { return false; }
    virtual bool TryHandleSubTab(int step) { return false; }

protected:
    ~UIInputPolicy() = default;
};

// A component that leads a row of tabs.
class IUITabRow {
public:
    // Clicks the tab so many places from the current one. False if there is none to go to.
    virtual bool TryClickRelative(int step) = 0;
    virtual Selectable* CurrentTabButton() const = 0;

protected:
    ~IUITabRow() = default;
};

// Clicks on through a row of tabs, and puts the focus on the new one.
bool StepTabRow(IUITabRow& row, int step);

}  // namespace tallivar
