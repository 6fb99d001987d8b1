// The hero walks to the mouse's pointer.
#pragma once

#include <optional>

#include "engine/core/Math.h"

namespace tallivar {

class Steered;

// The player has a mouse, wants to be led by it, and doesn't hold Alt to stand still.
bool MouseSteers();

// The stick that would take a character there: fully pushed, or at rest once it has arrived. None if the pointer isn't over its ground.
std::optional<Vec2> PushTowardsPointer(const Steered& steered);

}  // namespace tallivar
