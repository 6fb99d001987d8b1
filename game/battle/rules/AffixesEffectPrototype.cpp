/*
 * Answers whether a rule listens to an event, and tells the field system which of a rule's id
 * lists name assets, and of which kind.
 */
#include "game/battle/rules/AffixesEffectPrototype.h"

#include "engine/core/fields/Fields.h"
#include "game/common/Lists.h"
#include "game/common/Marks.h"

namespace tallivar {

bool AffixesEffectPrototype::IsTrigger(AffixesEffectTriggerType type) const { return ListContains(Events, type); }

// Buffs, rule ids and the other number lists aren't described here.
void AffixesEffectPrototype::Describe(Fields<AffixesEffectPrototype>& f) {
    f("projectiles", &AffixesEffectPrototype::projectiles).Mark(ProjectileId);
    f("sounds", &AffixesEffectPrototype::sounds).Mark(AudioId);
    f("effects", &AffixesEffectPrototype::effects).Mark(EffectId);
    f("skillEntities", &AffixesEffectPrototype::skillEntities).Mark(SkillEntityId);
    f("roles", &AffixesEffectPrototype::roles).Mark(CloneId);
}

}  // namespace tallivar
