#pragma once

// Assets that are named in code, and not in a field that is marked as the name of an asset. They are small, so whole folders are loaded.

#include "engine/core/time/Task.h"
#include "game/run/warmup/MarkedTexts.h"

namespace tallivar {

// Returns the ids of all sounds except music and ambience, whether code names them or not.
IdSet SoundsNamedByCode();

// Compiles all shaders, so that no picture of a run waits for one.
void CompileShaders();

// Loads effects, projectiles, skills, pickups, icons, and the screens that can open during a run. Creates no instances.
Task<> PreloadTemplatesNamedByCode();

}  // namespace tallivar
