/*
 * Carries one skill entity from its pool to its release. PrepareSkill takes it when the state is
 * entered, ReleaseEnter hands it to the attachment point, and ReleaseExit ends the owner's
 * invincibility. Derived classes change the steps through PrepareEntity and ReleaseEnter.
 */
#include "game/battle/skills/abilities/throws/ReleaseFlyPropSkillAbility.h"

#include "engine/core/fields/Fields.h"
#include "game/battle/hit/feedback/DamageExtra.h"
#include "game/battle/skills/SkillArgs.h"
#include "game/battle/skills/abilities/SkillPlaces.h"
#include "game/battle/skills/entities/SkillEntityBase.h"

namespace tallivar {

void ReleaseFlyPropSkillAbility::Describe(Fields<ReleaseFlyPropSkillAbility>& f) {
    f.Base<ReleaseSkillAbility>();
    f("impulseExtra", &ReleaseFlyPropSkillAbility::impulseExtra);
}
REGISTER(ReleaseFlyPropSkillAbility);

void ReleaseFlyPropSkillAbility::ReleaseEntity(CharacterTotalController* owner, SkillEntityBase* entity, SceneObject& point) {
    if (entity) entity->ReleaseFrom(owner, point);
}

bool ReleaseFlyPropSkillAbility::PrepareSkill(const SkillArgs& args) {
    PrepareOwnerAndEnemies(args, impulseExtra.Get());
    currentCDTime = 0;
    PrepareEntity();
    return true;
}

// Clears first, so that an entity still held from an earlier preparation is given up before a new
// one replaces it.
void ReleaseFlyPropSkillAbility::PrepareEntity() {
    ClearSkillEntity();
    SkillEntityInit();
}

void ReleaseFlyPropSkillAbility::ReleaseEnter(const SkillArgs&) { ReleaseEntity(total.Get(), skillEntity.Get(), ReleasePoint(*this)); }

void ReleaseFlyPropSkillAbility::ReleaseExit(const SkillArgs&) {
    if (isInvincible) OutInvincible();
}

}  // namespace tallivar
