#pragma once

#include <optional>

#include "engine/physics/Physics.h"

namespace tallivar {

class CharacterTotalController;

// The first solid thing that a character's body would meet on so many metres of a level way, on its present layer. The hit's distance is
// what is left until they touch.
std::optional<RayHit> SweepAhead(const CharacterTotalController& total, Vec3 direction, float distance, SceneObject* ignored = nullptr);

// A fast step, less what would carry the body into a wall: it slides along that instead.
Vec3 StepAlongWalls(const CharacterTotalController& total, Vec3 step);

}  // namespace tallivar
