#pragma once

#include "engine/core/scene/Component.h"
#include "game/battle/character/EntityTag.h"

namespace tallivar {

// Gives tags to objects that aren't entities themselves, such as walls and the ground, so that volumes recognise them.
class EntityTagHandle final : public Component, public IGameEntity {
public:
    static void Describe(Fields<EntityTagHandle>& f);

    EntityTagList entityTags;
    const EntityTagList& EntityTags() const override { return entityTags; }
};

}  // namespace tallivar
