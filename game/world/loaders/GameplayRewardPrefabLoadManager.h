#pragma once

#include "game/world/loaders/PooledTemplateLoadManager.h"

namespace tallivar {

// Loads the pooled props of a run, such as the sign that announces a creature.
class GameplayRewardPrefabLoadManager : public LoadManagerBase<GameplayRewardPrefabLoadManager, PooledTemplateLoadManager> {};

}  // namespace tallivar
