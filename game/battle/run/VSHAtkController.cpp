/*
 * Equips the hero with the special attack stored in the player's data; without a hero,
 * SelectedHAtkSkill is left as it was.
 */
#include "game/battle/run/VSHAtkController.h"

#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/run/RunNeeds.h"
#include "game/state/progress/PlayerManager.h"

namespace tallivar {

void VSHAtkController::Init() {
    CharacterTotalController* hero = RoleAssetManager::Hero();
    if (hero) SelectedHAtkSkill = EquipSpecialAttack(*hero, PlayerManager::Instance()->PlayerData().SelectedHAtkSkillID);
}

}  // namespace tallivar
