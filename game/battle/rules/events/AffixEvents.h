// Functions that raise events for rules. The event data is only created if a rule listens to the event:
//
//     RaiseAffixEvent(AffixesEffectTriggerType::OnEnterShop);
//     RaiseAffixEvent(AffixesEffectTriggerType::OnTotalStartRoll, total);
//     RaiseAffixEvent(AffixesEffectTriggerType::OnWaveEnd, [&](AffixesEffectEventContext& event) { event.currentWave = wave; });
//
// The rules run during the call and may change anything. Their errors are logged and never reach the caller.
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

// Raises an event without data, or with only the character that it is about.
inline void RaiseAffixEvent(AffixesEffectTriggerType type, const Ref<CharacterTotalController>& unit = {}) {
    RaiseAffixEvent(type, [&](AffixesEffectEventContext& event) { event.currentTriggerUnit = unit; });
}

}  // namespace tallivar
