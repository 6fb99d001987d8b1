#include "game/run/Departure.h"

#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/skills/specials/HAtkSkillBase.h"
#include "game/battle/skills/specials/HAtkSkillDataManager.h"
#include "game/presentation/sound/HarbourWater.h"
#include "game/run/VSBattleManager.h"
#include "game/state/progress/PlayerManager.h"

namespace tallivar {

void StoreRunChoices(int heroId, int skillId, int difficulty) {
    PlayerManager& player = *PlayerManager::Instance();
    player.SetDefaultAgentID(heroId);
    player.SetSelectedHAtkSkillID(skillId);
    player.SetSelectedDifficulty(difficulty);
    if (const std::shared_ptr<HAtkSkillBase> skill = HAtkSkillDataManager::instance()->GetSkillByID(skillId))
        RoleAssetManager::instance()->CurrentRolePrefabPath = skill->characterPrefabName;
}

void StartChosenRun() {
    HarbourWater::Stop();
    VSBattleManager::instance()->StartBattle();
}

void DepartForRun(int heroId, int skillId, int difficulty) {
    StoreRunChoices(heroId, skillId, difficulty);
    StartChosenRun();
}

}  // namespace tallivar
