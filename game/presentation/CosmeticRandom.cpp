/*
 * Seeds the generator from the system's random device, except in simulated runs, which keep its
 * initial state.
 */
#include "game/presentation/CosmeticRandom.h"

#include <random>

#include "engine/core/System.h"

namespace tallivar {

CosmeticRandom::CosmeticRandom() {
    if (!The<System>().IsSimulated()) Seed(std::random_device()());
}

}  // namespace tallivar
