#pragma once

#include "engine/core/fields/Asset.h"

namespace tallivar {

class Sprite;

// The portrait of the agent in the current run, or null.
AssetRef<Sprite> HeroPortrait();

}  // namespace tallivar
