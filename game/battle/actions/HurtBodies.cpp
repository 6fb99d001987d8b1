#include "game/battle/actions/HurtBodies.h"

#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/skills/DodgeSkillAbility.h"

namespace tallivar {

void GiveBackHurtBodies(CharacterTotalController& total) {
    if (total.battleObjectManager && !total.IsDead() && !DodgeSkillAbility::IsDodging(total))
        total.battleObjectManager->OpenAllBodyCollider();
}

void TakeHurtBodies(CharacterTotalController& total) {
    if (total.battleObjectManager) total.battleObjectManager->CloseAllBodyCollider();
}

}  // namespace tallivar
