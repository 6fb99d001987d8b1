#pragma once

#include "engine/core/Math.h"
#include "game/ui/components/Needs.h"

namespace tallivar {

class Rect;
class Selectable;
class SlidingControl;

enum class UISelectorInteractionMode { Navigate, Adjust };

// Confirm on a slider or a scrollbar turns the directions from moving the focus to changing the value, until the next confirm or cancel.
class UISelectorInteractionState {
public:
    static UISelectorInteractionMode CurrentMode();
    static bool IsAdjustingCurrentSelection();
    static bool IsAdjusting(const Selectable* element);
    static bool CanAdjust(const Selectable* element);

    // Both answer whether they did anything. Without an element, "Exit" ends the adjusting of whichever has the focus
    static bool TryToggleAdjust(const Selectable* element);
    static bool TryExitAdjust(const Selectable* element);
    // For a moment after that, directions do nothing at all.
    static bool IsNavigationSuppressedAfterAdjust();

    // A direction across the control does nothing.
    static void Step(SlidingControl& control, Vec2 move);

    // For the frame that shows the focus
    static UISelectorVisualState GetVisualState(const Selectable* element);
    static Rect* ResolveTargetRect(const Selectable* element);
};

}  // namespace tallivar
