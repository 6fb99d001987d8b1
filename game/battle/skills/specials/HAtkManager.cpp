/*
 * Passes the calls for a hero's special attack on to the `HAtkSkillBase` that is currently set,
 * and does nothing while none is set. A press goes through `Click`, which starts the release.
 * Later `Cast` ends it and then raises the end event for the affixes. Neither of the two asks
 * `CanCast`, so the caller has to do that first.
 */
#include "game/battle/skills/specials/HAtkManager.h"

#include "engine/core/fields/Fields.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/rules/events/AffixEvents.h"
#include "game/battle/rules/events/AffixesEffectTriggerType.h"

namespace tallivar {
namespace {

// For heroes with two shapes.
class HAtkManager_SwithShape final : public HAtkManager_SingleClick {};
REGISTER(HAtkManager_SwithShape);

}  // namespace

REGISTER(HAtkManager);
REGISTER(HAtkManager_SingleClick);

void HAtkManager::Init() {
    if (hAtkBase) hAtkBase->Init(Total());
}

void HAtkManager::UpdateAction(float deltaTime) {
    if (hAtkBase) hAtkBase->HandleUpdate(deltaTime);
}

bool HAtkManager::CanCast() const { return hAtkBase && hAtkBase->CanCast(); }

int HAtkManager::Cast() {
    if (!hAtkBase) return 0;
    hAtkBase->ReleaseEnd();
    RaiseAffixEvent(AffixesEffectTriggerType::OnTotalReleaseSpecialSkillEnd, total);
    return 0;
}

std::string_view HAtkManager::InterruptAnimatorStateName() const {
    return hAtkBase ? hAtkBase->InterruptAnimatorStateName() : std::string_view();
}

void HAtkManager_SingleClick::Click() {
    if (!hAtkBase) return;
    // Added before `ReleaseStart`, so the hero already has the buff when the release event is
    // raised.
    if (hAtkBase->buffID > 0 && total->buffManager) total->buffManager->AddBuff(hAtkBase->buffID, total.Get());
    hAtkBase->ReleaseStart();
}

}  // namespace tallivar
