#pragma once

#include "engine/core/Event.h"
#include "game/Framework/boot/Singleton.h"

namespace tallivar {

class CharacterTotalController;

// Reports each enemy that a run has spawned, for code that adds something to it.
class EnemySpawnManager : public Singleton<EnemySpawnManager> {
public:
    Event<CharacterTotalController*> onEnemySpawned;
};

}  // namespace tallivar
