/*
 * Completes the launch of a projectile: it records the enhancement behind it, starts it, and tells
 * first the owner's cast manager and then the rules.
 */
#include "game/battle/rules/actions/Shot.h"

#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/CharacterCastProjectileManager.h"
#include "game/battle/rules/AffixesEffectGameManager.h"

namespace tallivar::rules {

void Shot::Source() const { (*this)->FromEnhanceTemplate = SourceEnhance(event_); }

void Shot::Announce(EventRecord& ownCopy, bool namesOwner) {
    Play();
    const Ref<CharacterTotalController> owner = event_.currenTotal;
    if (projectile_ && owner && owner->castProjectileManager) owner->castProjectileManager->onCreateProjectile.Raise(*projectile_);
    // Tested again because Play or a listener of onCreateProjectile may have ended the projectile;
    // no event is raised then.
    if (!projectile_) return;
    ownCopy.projectile = projectile_.Get();
    if (namesOwner) ownCopy.currentTriggerUnit = owner;
    AffixesEffectGameManager::Instance()->TriggerEvent(AffixesEffectTriggerType::OnCreateProjectile, ownCopy);
}

}  // namespace tallivar::rules
