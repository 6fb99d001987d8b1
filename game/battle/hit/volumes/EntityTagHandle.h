#pragma once

#include "engine/core/scene/Component.h"
#include "game/battle/character/EntityTag.h"

namespace tallivar {

// Tells volumes what they have touched, on things that are no entity themselves: walls, the ground.
class EntityTagHandle final : public Component, public IGameEntity {
public:
    static void Describe(Fields<EntityTagHandle>& f);

    EntityTagList entityTags;
    const EntityTagList& EntityTags() const override { return entityTags; }
};

}  // namespace tallivar
