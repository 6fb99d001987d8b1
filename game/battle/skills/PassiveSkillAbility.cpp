/*
 * Ties the passive hooks to the life of the skill, so that PreparePassive and a RemovePassive
 * called by Remove both find `total` set.
 */
#include "game/battle/skills/PassiveSkillAbility.h"

namespace tallivar {

void PassiveSkillAbility::Init(CharacterTotalController& owner) {
    SkillAbility::Init(owner);
    PreparePassive();
}

void PassiveSkillAbility::Remove() {
    RemovePassive();
    SkillAbility::Remove();
}

void PassiveSkillAbility::OnDestroyed() {
    SkillAbility::OnDestroyed();
    // This can be the second call after Remove, so overrides of RemovePassive must tolerate being
    // called twice.
    RemovePassive();
}

}  // namespace tallivar
