#pragma once

#include "engine/core/scene/Component.h"
#include "game/assets/IAssetCache.h"

namespace tallivar {

// Lets load managers pool an object whose root has no component for that.
class RecycleableGameObject : public Component, public IAssetCache {};

}  // namespace tallivar
