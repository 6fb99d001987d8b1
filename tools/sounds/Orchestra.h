#pragma once

#include <filesystem>

#include "tools/sounds/Recipe.h"
#include "tools/sounds/Samples.h"

namespace tallivar {

// Has csound play one take of a recipe, then cuts it and brings it to its family's loudness. The decibels in a recipe therefore only
// weigh its notes against each other. The same recipe always gives the same samples.
Samples Perform(const Recipe& recipe, int take, const std::filesystem::path& instruments);

}  // namespace tallivar
