#pragma once

#include <string>
#include <vector>

#include "tools/sounds/Recipe.h"
#include "tools/sounds/Samples.h"

namespace tallivar {

// Judges a baked sound without ears: one line for each rule that it breaks, with the value that was measured.
std::vector<std::string> FaultsOf(const Samples& sound, const Recipe& recipe);

}  // namespace tallivar
