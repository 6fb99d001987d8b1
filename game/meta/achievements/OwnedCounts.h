#pragma once

#include <optional>

namespace tallivar {

struct Goal;

// Achievements for heroes, special attacks and modules count what the player owns, not events: those are reported again after each load.
// None for a goal of any other type.
std::optional<int> CountOwnedFor(const Goal& goal);

}  // namespace tallivar
