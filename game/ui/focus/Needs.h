// What the focus asks of the layers that stand on it. Each function is defined in the folder that owns it.
#pragma once

#include "engine/core/Math.h"
#include "engine/core/Ref.h"

namespace tallivar {

// The run stands still while anybody holds it. The owner may be gone by the time it lets go, and may never have held it.
void PauseRun(const RefBase& owner, bool paused);

// While the tutorial points at something, it keeps the focus there.
bool TutorialTakesNavigation(Vec2 direction);

}  // namespace tallivar
