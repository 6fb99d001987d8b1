#pragma once

#include "engine/core/Math.h"

namespace tallivar {

class Selectable;

// Controls a drop-down by keys and gamepad. While its list is open, it handles all confirm, cancel and direction input.
class UIDropdownInteractionUtility {
public:
    // Opens the list and focuses the chosen option. False if the element isn't a drop-down.
    static bool TryOpen(Selectable* element);

    // Pass input to the open list of a drop-down. Return false if no list is open
    static bool TryHandleConfirm();
    static bool TryHandleCancel();
    static bool TryHandleNavigation(Vec2 direction);
};

}  // namespace tallivar
