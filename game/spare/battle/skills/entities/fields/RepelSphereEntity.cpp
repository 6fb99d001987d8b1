/*
 * Forwards the knock-backs of its component to its own event, so listeners can register with the
 * entity and needn't know the component.
 */
#include "game/spare/battle/skills/entities/fields/RepelSphereEntity.h"

#include "engine/core/fields/Fields.h"
#include "game/battle/hit/reactions/RepelBattleComponent.h"

namespace tallivar {

void RepelSphereEntity::Describe(Fields<RepelSphereEntity>& f) {
    f.Base<SkillEntity>();
    f("repelComponent", &RepelSphereEntity::repelComponent);
}
REGISTER(RepelSphereEntity);

void RepelSphereEntity::OnCreated() {
    SkillEntity::OnCreated();
    if (repelComponent) repelComponent->onRepelAction.Add(this, &RepelSphereEntity::RepelAction);
}

void RepelSphereEntity::Clear() {
    SkillEntity::Clear();
    // Only the outside listeners go. The subscription made in `OnCreated` isn't touched here.
    onRepelAction.RemoveAll();
}

}  // namespace tallivar
