#pragma once

#include "engine/core/Random.h"
#include "engine/core/The.h"

namespace tallivar {

// Random numbers for decisions that only affect what is seen or heard, such as a sound's file or a skin: `The<CosmeticRandom>()`. They
// don't change the game's own random numbers.
struct CosmeticRandom : Random {
    // Creates a generator that gives the same numbers each time in scripts and tests, but different ones for players.
    CosmeticRandom();
};

}  // namespace tallivar
