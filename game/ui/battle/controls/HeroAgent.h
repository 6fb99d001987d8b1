#pragma once

#include "engine/core/fields/Asset.h"

namespace tallivar {

class Sprite;

// Returns the portrait of the agent that the player controls. Null if there is no hero at the moment.
AssetRef<Sprite> HeroPortrait();

}  // namespace tallivar
