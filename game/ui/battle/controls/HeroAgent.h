#pragma once

#include "engine/core/fields/Asset.h"

namespace tallivar {

class Sprite;

// The portrait of the agent whom the player leads in this run, or none.
AssetRef<Sprite> HeroPortrait();

}  // namespace tallivar
