// Lets the hero walk to the mouse pointer.
#pragma once

#include <optional>

#include "engine/core/Math.h"

namespace tallivar {

class Steered;

// Returns whether the hero walks to the mouse pointer: there is a mouse, the player has switched on "mouse movement", and Alt isn't held.
// Alt makes the hero stand still.
bool MouseSteers();
// Called when the hero walks by other means. Makes `MouseSteers` return false until the mouse is moved or clicked.
void StopMouseSteering();

// Returns the stick position that moves a character to the pointer: fully pushed, or zero after arriving. Returns nothing if the pointer is
// above the horizon, and so doesn't point at the ground.
std::optional<Vec2> PushTowardsPointer(const Steered& steered);

}  // namespace tallivar
