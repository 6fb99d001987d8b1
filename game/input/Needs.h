// What the controls ask of the layers that stand on them. Each function is defined in the folder that owns it.
#pragma once

namespace tallivar {

class Steered;

// The hero that the player plays now, or null.
Steered* SteeredRole();

}  // namespace tallivar
