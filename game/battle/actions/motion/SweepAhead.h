#pragma once

#include <optional>

#include "engine/physics/Physics.h"

namespace tallivar {

class CharacterTotalController;

// Returns the first solid object that the character's body would touch if it moved horizontally by `distance` metres. The result contains
// the distance until they touch.
std::optional<RayHit> SweepAhead(const CharacterTotalController& total, Vec3 direction, float distance, SceneObject* ignored = nullptr);

// Shortens a step of the character so that its body doesn't enter a wall, but slides along it.
Vec3 StepAlongWalls(const CharacterTotalController& total, Vec3 step);

}  // namespace tallivar
