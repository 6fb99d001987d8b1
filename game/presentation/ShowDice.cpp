/*
 * Gives the dice a fresh seed from the system's random device, unless the run is simulated.
 */
#include "game/presentation/ShowDice.h"

#include <random>

#include "engine/core/System.h"

namespace tallivar {

ShowDice::ShowDice() {
    if (!The<System>().IsSimulated()) Seed(std::random_device()());
}

}  // namespace tallivar
