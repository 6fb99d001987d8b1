#pragma once

#include "engine/core/Math.h"

namespace tallivar {

class KeshScreen;

// Offers a press that has passed the gate to one receiver after the other, until one takes it. Directions and tabs answer whether one did.
//
//     confirm     an open drop-down, the top window's policy, the focused element
//     cancel      the same, then the button that is marked for cancel
//     direction   the tutorial, an open drop-down, the policy, the focused element, the search for a neighbour
//     tab         the policy, or the first row of tabs of a window that has none
//
// A top window whose template still loads swallows everything. A tip that floats above a window doesn't count as the top one.
class MenuInput {
public:
    static void Confirm();
    static void Cancel();
    static bool Navigate(Vec2 direction);
    static bool StepTab(int step);
    static bool StepSubTab(int step);

    // The screen that a press belongs to: the top window, else the view, else null.
    static KeshScreen* ScreenOnTop();
};

}  // namespace tallivar
