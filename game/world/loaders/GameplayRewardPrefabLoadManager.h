#pragma once

#include "game/world/loaders/PooledTemplateLoadManager.h"

namespace tallivar {

// The pooled props of a run, such as the sign before a creature.
class GameplayRewardPrefabLoadManager : public LoadManagerBase<GameplayRewardPrefabLoadManager, PooledTemplateLoadManager> {};

}  // namespace tallivar
