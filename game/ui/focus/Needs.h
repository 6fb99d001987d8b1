// Functions that the focus needs from higher layers. Each is defined in the folder that is responsible for it.
#pragma once

#include "engine/core/Math.h"
#include "engine/core/Ref.h"

namespace tallivar {

// Pauses the run for this owner, or ends that. The run continues when no owner is left. The owner may already be destroyed, or never have
// paused the run.
void PauseRun(const RefBase& owner, bool paused);

// Returns true if the tutorial has handled the direction. While it points at an element, it keeps the focus there.
bool TutorialTakesNavigation(Vec2 direction);

}  // namespace tallivar
