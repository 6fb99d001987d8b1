#pragma once

#include "engine/core/Math.h"
#include "game/ui/components/Needs.h"

namespace tallivar {

class Rect;
class Selectable;
class SlidingControl;

enum class UISelectorInteractionMode { Navigate, Adjust };

// Confirm on a slider or scrollbar starts adjusting: directions then change the value instead of moving the focus, until the next confirm
// or cancel.
class UISelectorInteractionState {
public:
    static UISelectorInteractionMode CurrentMode();
    static bool IsAdjustingCurrentSelection();
    static bool IsAdjusting(const Selectable* element);
    static bool CanAdjust(const Selectable* element);

    // Start or end changing the value of a slider or scrollbar with the direction keys. Both return whether they changed anything. Without
    // an element, `TryExitAdjust` ends it on any element
    static bool TryToggleAdjust(const Selectable* element);
    static bool TryExitAdjust(const Selectable* element);
    // Whether directions are ignored because the player has stopped changing a slider's value only a short time ago.
    static bool IsNavigationSuppressedAfterAdjust();

    // Changes the value by one step. A direction across the control is refused, like one beyond its end.
    static void Step(SlidingControl& control, Vec2 move);

    // Returns how the frame around the focus should show this element
    static UISelectorVisualState GetVisualState(const Selectable* element);
    static Rect* ResolveTargetRect(const Selectable* element);
};

}  // namespace tallivar
