// All that a raiser of rule events needs. The record is built only if some rule listens:
//
//     RaiseAffixEvent(AffixesEffectTriggerType::OnEnterShop);
//     RaiseAffixEvent(AffixesEffectTriggerType::OnTotalStartRoll, total);
//     RaiseAffixEvent(AffixesEffectTriggerType::OnWaveEnd, [&](AffixesEffectEventContext& event) { event.currentWave = wave; });
//
// The rules run inside the call and may change anything. Their failures never reach the raiser.
#pragma once

#include <concepts>

#include "game/battle/rules/AffixesEffectGameManager.h"
#include "game/battle/rules/events/AffixesEffectEventContext.h"

namespace tallivar {

template <std::invocable<AffixesEffectEventContext&> Fill>
void RaiseAffixEvent(AffixesEffectTriggerType type, const Fill& fill) {
    AffixesEffectGameManager& dispatcher = *AffixesEffectGameManager::Instance();
    if (!dispatcher.HasActiveTriggers(type)) return;
    AffixesEffectEventContext event = AffixesEffectEventContextFactory::GetBaseContext();
    fill(event);
    dispatcher.TriggerEvent(type, event);
}

// For events that carry nothing but the unit that they are about, or not even that.
inline void RaiseAffixEvent(AffixesEffectTriggerType type, const Ref<CharacterTotalController>& unit = {}) {
    RaiseAffixEvent(type, [&](AffixesEffectEventContext& event) { event.currentTriggerUnit = unit; });
}

}  // namespace tallivar
