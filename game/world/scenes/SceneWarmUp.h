#pragma once

#include <string>

#include "engine/core/time/Task.h"

namespace tallivar {

// Loads a scene's file and all assets that it names ahead of time, so that a later change to the scene is fast. A scene that doesn't exist
// is reported by that change, not here.
Task<> WarmUpScene(std::string name);

}  // namespace tallivar
