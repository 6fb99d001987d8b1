#include "game/battle/skills/entities/SecondEntity.h"

#include "engine/core/scene/SceneObject.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/skills/SkillAbility.h"
#include "game/world/loaders/SkillEntityLoadManager.h"

namespace tallivar {

SkillEntityBase* LoadBoundEntity(std::string_view id, SkillAbility* ability) {
    SkillEntityBase* const entity = id.empty() ? nullptr : SkillEntityLoadManager::CreateAssetSkillEntity(id, ability);
    if (entity) entity->Init(ability);
    return entity;
}

void SecondEntity::Load(std::string_view id, SkillEntityBase& carrier) {
    GiveBack();
    entity_ = LoadBoundEntity(id, carrier.ability.Get());
}

void SecondEntity::Carry(SkillEntityBase* entity, SkillEntityBase& carrier) {
    GiveBack();
    if (entity) entity->Init(carrier.ability.Get());
    entity_ = entity;
}

void SecondEntity::Release(SkillEntityBase& carrier) {
    if (const Loan<SkillEntityBase> entity = Take()) entity->ReleaseFrom(carrier.Caster(), carrier.GetObject());
}

void SecondEntity::GiveBack() {
    if (const Loan<SkillEntityBase> entity = Take()) entity->RecoverAsset();
}

}  // namespace tallivar
