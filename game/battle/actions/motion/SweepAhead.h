#pragma once

#include <optional>

#include "engine/physics/Physics.h"

namespace tallivar {

class CharacterTotalController;

// Returns the first solid object that the character's body would touch on a horizontal way of `distance` metres, on its current layer. The
// distance in the result is the one until they touch.
std::optional<RayHit> SweepAhead(const CharacterTotalController& total, Vec3 direction, float distance, SceneObject* ignored = nullptr);

// Shortens a fast step so that the body doesn't enter a wall, but slides along it.
Vec3 StepAlongWalls(const CharacterTotalController& total, Vec3 step);

}  // namespace tallivar
