/*
 * Holds at most one loaded entity and hands it over through `Take`, which empties the slot first,
 * so that the same loan isn't both released and given back.
 */
#include "game/battle/skills/entities/SecondEntity.h"

#include "game/battle/skills/SkillAbility.h"
#include "game/battle/skills/entities/LoadBoundEntity.h"

namespace tallivar {

void SecondEntity::Load(std::string_view id, SkillEntityBase& carrier) {
    GiveBack();
    entity_ = LoadBoundEntity(id, carrier.ability.Get());
}

void SecondEntity::Release(SkillEntityBase& carrier) {
    if (const Loan<SkillEntityBase> entity = Take()) entity->ReleaseFrom(carrier.Caster(), carrier.GetObject());
}

void SecondEntity::GiveBack() {
    if (const Loan<SkillEntityBase> entity = Take()) entity->RecoverAsset();
}

}  // namespace tallivar
