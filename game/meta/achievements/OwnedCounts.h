#pragma once

#include <optional>

namespace tallivar {

struct Goal;

// Returns how much the player owns of what a goal asks for: heroes, special attacks or modules. Such goals can't count events, because
// these are reported again after each load. Empty for all other goals.
std::optional<int> CountOwnedFor(const Goal& goal);

}  // namespace tallivar
