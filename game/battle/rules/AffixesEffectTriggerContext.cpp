/*
 * Resolves the character behind an active rule, empties a context of its rule and origin, and
 * builds the event key for unregistering a rule id.
 */
#include "game/battle/rules/AffixesEffectTriggerContext.h"

#include "game/Framework/events/EventName.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/rules/AddTriggerBehaviour.h"
#include "game/battle/rules/AffixesEffectTrigger.h"

namespace tallivar {

// Defined here because the unique_ptr member needs the complete AffixesEffectTrigger to destroy
// it.
AffixesEffectTriggerContext::AffixesEffectTriggerContext() = default;
AffixesEffectTriggerContext::~AffixesEffectTriggerContext() = default;

CharacterTotalController* AffixesEffectTriggerContext::FromTotal() const {
    if (fromTotal_) return fromTotal_.Get();
    if (FromEnhance) return FromEnhance->Total();
    return FromAddTriggerBehaviour ? FromAddTriggerBehaviour->HandleTotal() : nullptr;
}

// Leaves poolVersion_ alone: loans compare it to notice that a context was reused.
void AffixesEffectTriggerContext::Clear() {
    Trigger = nullptr;
    FromEnhance = nullptr;
    FromAddTriggerBehaviour = nullptr;
    Owner = nullptr;
    fromTotal_ = nullptr;
}

// The id is part of the key, so listeners subscribe per rule id.
EventKey<AffixesEffectTriggerContext*> UnregisterAffixesEffectEvent(int ruleId) {
    return EventKey<AffixesEffectTriggerContext*>(WithId("UNREGISTER_AFFIXES_EFFECT_TRIGGER_CONTEXT", ruleId));
}

}  // namespace tallivar
