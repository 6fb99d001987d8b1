#pragma once

#include "engine/core/scene/Component.h"
#include "game/assets/IAssetCache.h"

namespace tallivar {

// Lets a load manager lend out an object that has no component of its own for that.
class RecycleableGameObject : public Component, public IAssetCache {};

}  // namespace tallivar
