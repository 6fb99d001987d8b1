/*
 * Reads the attacker and the victim through the event's hit, and creates the event data that
 * RaiseAffixEvent then fills in.
 */
#include "game/battle/rules/events/AffixesEffectEventContext.h"

#include "game/battle/hit/damage/BeHurtInfo.h"
#include "game/run/VSBattleManager.h"
#include "game/world/rooms/RoomCreateForm.h"

namespace tallivar {

CharacterTotalController* AffixesEffectEventContext::CurrentDamageSource() const {
    return beHurtInfo ? beHurtInfo->attacker.Get() : nullptr;
}

CharacterTotalController* AffixesEffectEventContext::CurrentDamageTarget() const { return beHurtInfo ? beHurtInfo->target.Get() : nullptr; }

// Fields that aren't named here keep the defaults from their declarations, such as a null
// beHurtInfo and wave 0.
AffixesEffectEventContext AffixesEffectEventContextFactory::GetBaseContext() { return {.currentRoom = VSBattleManager::currentRoom()}; }

}  // namespace tallivar
