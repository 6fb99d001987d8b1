/*
 * Counts the time since the release and asks for the return to the pool once `dieTime` is reached
 * or the entity is ended.
 */
#include "game/battle/skills/entities/SkillEntity.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"

namespace tallivar {

void SkillEntity::Describe(Fields<SkillEntity>& f) {
    f.Base<SkillEntityBase>();
    f("dieTime", &SkillEntity::dieTime);
}
REGISTER(SkillEntity);

void SkillEntity::ReleaseEnter() {
    currentTime_ = 0;
    SkillEntityBase::ReleaseEnter();
}

void SkillEntity::ReleaseUpdate() {
    currentTime_ += Time::Delta();
    // Repeats each frame while the entity fades, which the base class tolerates.
    if (IsTimeUp()) RecoverAsset();
}

void SkillEntity::ReleaseEnd() {
    SkillEntityBase::ReleaseEnd();
    RecoverAsset();
}

}  // namespace tallivar
