#pragma once

#include <functional>

#include "engine/core/Math.h"
#include "engine/core/time/Task.h"

namespace tallivar {

class KeshScreen;

// Passes menu input to the first of several receivers that handles it. For directions and tabs, the result says whether any did. A window's
// policy is its own way of handling input, see UIInputPolicy.h.
//
//     confirm     an open drop-down, the top window's policy, the focused element
//     cancel      the same, then the button that is marked for cancel
//     direction   the tutorial, an open drop-down, the policy, the focused element, the search for a neighbour
//     tab         the policy, or the first row of tabs of a window that has none
//
// While the template of the top window is loading, all input is ignored. A floating tip above a window isn't regarded as the top window.
class MenuInput {
public:
    static void Confirm();
    // Calls `confirm` if a confirm may take effect now. Right after a step of the focus it still waits, and is dropped if the focus or the
    // top screen changes meanwhile.
    static Task<> ConfirmOnceSettled(std::function<void()> confirm = Confirm);
    static void Cancel();
    static bool Navigate(Vec2 direction);
    static bool StepTab(int step);
    static bool StepSubTab(int step);

    // The screen that receives new input: the top window, or the current view, or null.
    static KeshScreen* ScreenOnTop();
};

}  // namespace tallivar
