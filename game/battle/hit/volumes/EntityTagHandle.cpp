/*
 * Registers the component and makes its tag list a described field, so that tags can be set as
 * data.
 */
#include "game/battle/hit/volumes/EntityTagHandle.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {

REGISTER(EntityTagHandle);

void EntityTagHandle::Describe(Fields<EntityTagHandle>& f) { f("entityTags", &EntityTagHandle::entityTags); }

}  // namespace tallivar
