#pragma once

#include "engine/core/Math.h"

namespace tallivar {

class Selectable;

// Plays a drop-down by keys and pad. While its list is open it has the first say on confirm, cancel and directions, and takes them all.
class UIDropdownInteractionUtility {
public:
    // Opens the list with the focus on the chosen option. False if the element is no drop-down.
    static bool TryOpen(Selectable* element);

    // False if no list is open
    static bool TryHandleConfirm();
    static bool TryHandleCancel();
    static bool TryHandleNavigation(Vec2 direction);
};

}  // namespace tallivar
