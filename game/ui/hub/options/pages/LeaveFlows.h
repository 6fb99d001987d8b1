#pragma once

// The long ways out of the options. No object owns them, so each goes on to its end whatever becomes of the window.

#include "engine/core/time/Task.h"

namespace tallivar {

struct LeaveFlows {
    // Out of a run, without its settlement.
    static Task<> ReturnToLevel0();
    // From the harbour to the title.
    static Task<> ReturnToMenu();
    // Quits even if the tidying up before it fails.
    static Task<> ExitGame();
};

}  // namespace tallivar
