#pragma once

#include "engine/core/Math.h"
#include "engine/core/Ref.h"

namespace tallivar {

class BattleObjectManager;

// Executes the console's commands on the current run, and opens the console with the back-quote key. A command throws std::runtime_error
// and changes nothing if it lacks its run, hero or room, or if its id is unknown.
class VSQAController {
public:
    void HandleUpdate();

    // Commands for the hero
    void AddEnhance(int enhanceID);
    void AddTrigger(int id);
    void AddActiveProp(int activePropId);
    void SetPlayerLevel(int level);
    void Suicide();
    void UpdateInvincible();
    bool IsInvincible = false;

    // Commands for the run. Waves are counted from 1
    void SetWave(int wave);
    void SetWaveTime(int seconds);
    void KillAll();
    void OpenShop();
    void CreateEnhanceItemIn(int poolId, Vec3 position);

private:
    // The character that the console has made invincible, and how many of its requests for that are in effect
    Ref<BattleObjectManager> shielded_;
    int shieldRequests_ = 0;
};

}  // namespace tallivar
