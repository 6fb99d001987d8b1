#pragma once

#include "game/world/loaders/PooledTemplateLoadManager.h"

namespace tallivar {

// Loads and pools small objects that a run puts into its rooms, such as the sign that announces a creature.
class GameplayRewardPrefabLoadManager : public LoadManagerBase<GameplayRewardPrefabLoadManager, PooledTemplateLoadManager> {};

}  // namespace tallivar
