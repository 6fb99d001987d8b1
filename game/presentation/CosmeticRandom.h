#pragma once

#include "engine/core/Random.h"
#include "engine/core/The.h"

namespace tallivar {

// The dice for what is only seen or heard, as `The<CosmeticRandom>()`: which take of a sound, which skin. They never shift the game's own
// draws.
struct CosmeticRandom : Random {
    // Scripts and tests get the same draws each time; a player never does.
    CosmeticRandom();
};

}  // namespace tallivar
