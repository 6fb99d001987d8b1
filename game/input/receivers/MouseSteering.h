// The hero walks to the mouse's pointer.
#pragma once

#include <optional>

#include "engine/core/Math.h"

namespace tallivar {

class Steered;

// The player has a mouse, wants to be led by it, and doesn't hold Alt to stand still.
bool MouseSteers();

// The stick that would take somebody there: fully pushed, or at rest once he has arrived. None if the pointer isn't over his ground.
std::optional<Vec2> PushTowardsPointer(const Steered& steered);

}  // namespace tallivar
