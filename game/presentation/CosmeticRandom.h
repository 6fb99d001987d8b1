#pragma once

#include "engine/core/Random.h"
#include "engine/core/The.h"

namespace tallivar {

// The random numbers for what is only seen or heard, such as which take of a sound or which skin: `The<CosmeticRandom>()`. They never
// shift the game's own draws.
struct CosmeticRandom : Random {
    // Scripts and tests get the same draws each time; a player never does.
    CosmeticRandom();
};

}  // namespace tallivar
