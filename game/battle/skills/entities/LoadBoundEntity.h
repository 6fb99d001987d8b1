#pragma once

#include <string_view>

#include "engine/core/Log.h"
#include "engine/core/TypeName.h"
#include "game/battle/skills/entities/SkillEntityBase.h"

namespace tallivar {

// Takes a skill entity from its pool and binds it to the ability. The returned entity is inactive. Returns null if there is no entity with
// this id.
SkillEntityBase* LoadBoundEntity(std::string_view id, SkillAbility* ability);

// Takes a skill entity of the class T from its pool. If the entity has another class, that is logged, and it returns to its pool.
template <class T>
T* LoadBoundEntity(std::string_view id, SkillAbility* ability) {
    SkillEntityBase* const entity = LoadBoundEntity(id, ability);
    T* const wanted = dynamic_cast<T*>(entity);
    if (entity && !wanted) {
        Log::ErrorOnce("The skill entity {0} is no {1}", id, NameOf<T>());
        entity->RecoverAsset();
    }
    return wanted;
}

}  // namespace tallivar
