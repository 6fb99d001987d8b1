#pragma once

// Assets that code requests by name, so that no mark on a field can find them. They are small, so whole folders are loaded.

#include "engine/core/time/Task.h"
#include "game/run/warmup/MarkedTexts.h"

namespace tallivar {

// Returns the ids of all sounds except music and ambience.
IdSet SoundsNamedByCode();

// Loads effects, projectiles, skills, pickups, icons, and the screens that can open during a run. Creates no instances.
Task<> PreloadTemplatesNamedByCode();

}  // namespace tallivar
