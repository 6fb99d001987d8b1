/*
 * Ties the hit volumes of an area to its life: they are switched at the release and turned off as
 * soon as the return to the pool begins, so that a fading area doesn't hit. The delayed variant
 * starts with them off and turns them on at its burst.
 */
#include "game/battle/skills/entities/pools/DamagableSkillEntity.h"

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"

namespace tallivar {

REGISTER(DamagableSkillEntity);

void DamagableSkillEntity::ReleaseEnter() {
    SwitchVolumes(HitsAtOnce());
    SkillEntity::ReleaseEnter();
}

void DamagableSkillEntity::RecoverAsset() {
    SwitchVolumes(false);
    SkillEntity::RecoverAsset();
}

void DelayTransAnimSkillEntity::Describe(Fields<DelayTransAnimSkillEntity>& f) {
    f.Base<DamagableSkillEntity>();
    f("delay", &DelayTransAnimSkillEntity::delay);
    f("state", &DelayTransAnimSkillEntity::state);
    f("onBurst", &DelayTransAnimSkillEntity::onBurst);
}
REGISTER(DelayTransAnimSkillEntity);

void DelayTransAnimSkillEntity::ReleaseEnter() {
    hasBurst_ = false;
    DamagableSkillEntity::ReleaseEnter();
}

// Checks for the burst before increasing the age, because otherwise a long frame could skip the time in which the volume hits.
void DelayTransAnimSkillEntity::ReleaseUpdate() {
    if (hasBurst_ || CurrentTime() + Time::Delta() < delay) return DamagableSkillEntity::ReleaseUpdate();
    hasBurst_ = true;
    // The part of the frame beyond the delay isn't counted. With a delay of 1, a frame of 0.4
    // seconds that starts at 0.9 ends at 1, not 1.3.
    SetCurrentTime(delay);
    SwitchVolumes(true);
    if (auto* machine = art && !state.empty() ? art->InChildren<StateMachine>() : nullptr) machine->Play(state);
    onBurst.Raise();
}

}  // namespace tallivar
