#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "engine/core/Ref.h"

namespace tallivar {

class CharacterTotalController;

// Has the run spawn creatures in an even ring around a character, on the room's floor. Answers those that came: none outside a run.
std::vector<Ref<CharacterTotalController>> SpawnAround(const CharacterTotalController& centre, std::string_view id, int count, float radius,
                                                       const std::function<void(CharacterTotalController&)>& onDead = {});

}  // namespace tallivar
