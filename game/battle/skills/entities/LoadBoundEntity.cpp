/*
 * Looks up an entity by id and runs `Init` on it before returning it; an empty id gives null
 * without a lookup.
 */
#include "game/battle/skills/entities/LoadBoundEntity.h"

#include "game/battle/skills/SkillAbility.h"
#include "game/world/loaders/SkillEntityLoadManager.h"

namespace tallivar {

SkillEntityBase* LoadBoundEntity(std::string_view id, SkillAbility* ability) {
    SkillEntityBase* const entity = id.empty() ? nullptr : SkillEntityLoadManager::CreateAssetSkillEntity(id, ability);
    if (entity) entity->Init(ability);
    return entity;
}

}  // namespace tallivar
