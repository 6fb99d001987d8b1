#pragma once

#include <string>

#include "engine/core/time/Task.h"

namespace tallivar {

// Reads a scene's file and all the assets it names ahead of time, so that the road there is short. It says nothing of a scene that
// doesn't exist: the road will.
Task<> WarmUpScene(std::string name);

}  // namespace tallivar
