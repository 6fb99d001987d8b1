#pragma once

#include <string>

#include "engine/core/time/Task.h"

namespace tallivar {

// Reads a scene's file and all the assets it names ahead of time, so that the later change to it is short. It doesn't report a scene that
// doesn't exist: that change will.
Task<> WarmUpScene(std::string name);

}  // namespace tallivar
