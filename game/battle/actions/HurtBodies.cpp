/*
 * Switches a character's body colliders on and off as a whole, and tells whether a hit could still
 * do damage.
 */
#include "game/battle/actions/HurtBodies.h"

#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/hit/damage/BeDamagedBattleComponent.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/battle/skills/DodgeSkillAbility.h"

namespace tallivar {

void GiveBackHurtBodies(CharacterTotalController& total) {
    if (total.battleObjectManager && !total.IsDead() && !DodgeSkillAbility::IsDodging(total))
        total.battleObjectManager->OpenAllBodyCollider();
}

void TakeHurtBodies(CharacterTotalController& total) {
    if (total.battleObjectManager) total.battleObjectManager->CloseAllBodyCollider();
}

bool HasDamageableBody(const CharacterTotalController& total) {
    // One body must pass every test itself: with one body whose trigger is disabled and another
    // that is invincible, the result is false. It is also false without a manager or with an empty
    // list.
    return total.battleObjectManager && std::ranges::any_of(total.battleObjectManager->bodyList, [](const BattleBeDamagedObject& body) {
               return body.battleTrigger && body.battleTrigger->Enabled() && body.beDamaged && !body.beDamaged->isInvincible;
           });
}

}  // namespace tallivar
