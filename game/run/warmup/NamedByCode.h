#pragma once

// Code asks for some things by name, where no mark on a field can find them. They are small, so whole folders of them are loaded.

#include "engine/core/time/Task.h"
#include "game/run/warmup/MarkedTexts.h"

namespace tallivar {

// All sounds but music and ambience.
IdSet SoundsNamedByCode();

// Effects, projectiles, skills, pickups, icons, and the screens that can open during a run. No instances are made.
Task<> PreloadTemplatesNamedByCode();

}  // namespace tallivar
