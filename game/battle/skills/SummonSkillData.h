#pragma once

#include <functional>
#include <vector>

#include "engine/core/Ref.h"
#include "game/run/spawning/VSEnemySpawnController.h"

namespace tallivar {

class CharacterTotalController;

// Settings for the creatures that a skill summons. They appear in a ring around the summoner, on the floor of the room.
class SummonSkillData {
public:
    static void Describe(Fields<SummonSkillData>& f);

    EnemyAssetData enemyAssetData;
    float radius = 2.5f;
    int maxExitCount = 1;  // maximum number of summoned creatures that are alive at the same time
    int singleTimesSummonCount = 1;

    void Init(CharacterTotalController& owner);
    // Returns the creatures that the run has spawned. `onDead` is called once for each of them when it dies.
    std::vector<Ref<CharacterTotalController>> Summon(int count, const std::function<void(CharacterTotalController&)>& onDead) const;

private:
    Ref<CharacterTotalController> owner_;
};

}  // namespace tallivar
