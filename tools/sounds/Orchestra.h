#pragma once

#include <filesystem>

#include "tools/sounds/Recipe.h"
#include "tools/sounds/Samples.h"

namespace tallivar {

// Plays one take of a recipe with csound, then trims the result and sets it to the loudness that all sounds of the recipe's Family have. So
// the decibels in a recipe only balance its notes against each other. The same recipe always gives the same samples.
Samples Perform(const Recipe& recipe, int take, const std::filesystem::path& instruments);

}  // namespace tallivar
