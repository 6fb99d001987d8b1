#pragma once

#include <functional>
#include <vector>

#include "engine/core/Ref.h"
#include "game/run/spawning/VSEnemySpawnController.h"

namespace tallivar {

class CharacterTotalController;

// Whom a skill summons, and how many: they stand in a ring around their summoner, on the room's floor.
class SummonSkillData {
public:
    static void Describe(Fields<SummonSkillData>& f);

    EnemyAssetData enemyAssetData;
    float radius = 2.5f;
    int maxExitCount = 1;  // alive at a time
    int singleTimesSummonCount = 1;

    void Init(CharacterTotalController& owner);
    // Answers those that the run has spawned. `onDead` is called once for each, when it dies.
    std::vector<Ref<CharacterTotalController>> Summon(int count, const std::function<void(CharacterTotalController&)>& onDead) const;

private:
    Ref<CharacterTotalController> owner_;
};

}  // namespace tallivar
