/*
 * Records the chosen hero, skill and difficulty with the player manager and sets the hero's prefab
 * path, all before the battle is started.
 */
#include "game/battle/run/Departure.h"

#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/run/RunNeeds.h"
#include "game/battle/run/VSBattleManager.h"
#include "game/presentation/sound/HarbourWater.h"
#include "game/state/progress/PlayerManager.h"

namespace tallivar {

void DepartForRun(int heroId, int skillId, int difficulty) {
    PlayerManager& player = *PlayerManager::Instance();
    player.SetDefaultAgentID(heroId);
    player.SetSelectedHAtkSkillID(skillId);
    player.SetSelectedDifficulty(difficulty);
    // The template depends on the skill as well as on the hero.
    RoleAssetManager::instance()->CurrentRolePrefabPath = HeroTemplateOf(heroId, skillId);

    HarbourWater::Stop();
    VSBattleManager::instance()->StartBattle();
}

}  // namespace tallivar
