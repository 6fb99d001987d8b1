// Functions that the input code needs from higher layers. Each is defined in the folder that owns the data.
#pragma once

namespace tallivar {

class Steered;

// Returns the hero that the player controls, or null.
Steered* SteeredRole();

}  // namespace tallivar
