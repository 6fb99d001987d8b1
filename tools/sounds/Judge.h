#pragma once

#include <string>
#include <vector>

#include "tools/sounds/Recipe.h"
#include "tools/sounds/Samples.h"

namespace tallivar {

// Checks a finished sound by measuring it. Returns a line for each rule that it breaks, with the measured value.
std::vector<std::string> FaultsOf(const Samples& sound, const Recipe& recipe);

}  // namespace tallivar
