#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "engine/core/Ref.h"

namespace tallivar {

class CharacterTotalController;

// Spawns creatures evenly on a circle around a character, on the floor of the room. Returns the creatures that were spawned. Outside a run
// there are none.
std::vector<Ref<CharacterTotalController>> SpawnAround(const CharacterTotalController& centre, std::string_view id, int count, float radius,
                                                       const std::function<void(CharacterTotalController&)>& onDead = {});

}  // namespace tallivar
