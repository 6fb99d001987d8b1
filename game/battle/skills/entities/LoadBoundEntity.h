#pragma once

#include <string_view>

#include "engine/core/Log.h"
#include "engine/core/TypeName.h"
#include "game/battle/skills/entities/SkillEntityBase.h"

namespace tallivar {

// A new entity, bound to the ability and hidden. Null if there is none of that id.
SkillEntityBase* LoadBoundEntity(std::string_view id, SkillAbility* ability);

// The same for an entity of one class. One of another is logged and given back.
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
