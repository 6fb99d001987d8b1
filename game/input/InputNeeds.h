// What input asks of other folders. Each function is defined in the folder that owns it or, until that exists, in NotYet.cpp.
#pragma once

#include "engine/core/Math.h"
#include "engine/core/Ref.h"

namespace tallivar {

class Steered;

// The run stands still while anybody holds it. The owner may be gone by the time it lets go, and may never have held it.
void PauseRun(const RefBase& owner, bool paused);

// The hero that the player plays now, or null.
Steered* SteeredRole();

// While the tutorial points at something, it keeps the focus there.
bool TutorialTakesNavigation(Vec2 direction);

}  // namespace tallivar
