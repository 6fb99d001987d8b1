#include "game/run/VSHAtkController.h"

#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/skills/specials/HAtkManager.h"
#include "game/battle/skills/specials/HAtkSkillDataManager.h"
#include "game/state/progress/PlayerManager.h"

namespace tallivar {

void VSHAtkController::Init() {
    CharacterTotalController* hero = RoleAssetManager::Hero();
    if (!hero || !hero->hAtkManager) return;

    SelectedHAtkSkill = HAtkSkillDataManager::instance()->GetSkillByID(PlayerManager::Instance()->PlayerData().SelectedHAtkSkillID);
    hero->hAtkManager->SetCurrentSkill(SelectedHAtkSkill);
    if (SelectedHAtkSkill) SelectedHAtkSkill->Init(*hero);
}

}  // namespace tallivar
