#pragma once

#include "engine/core/Event.h"
#include "game/Framework/boot/Singleton.h"

namespace tallivar {

class CharacterTotalController;

// Where a run announces each enemy that it has spawned, for those who have something to add to it.
class EnemySpawnManager : public Singleton<EnemySpawnManager> {
public:
    Event<CharacterTotalController*> onEnemySpawned;
};

}  // namespace tallivar
