/*
 * Lets one skill alternate between throwing a scissor and calling it back, with the same entity
 * used again each time. CheckSkill decides which of the two is next, and ReleaseEnter carries out
 * that stored decision. The entity sits in the inherited skillEntity, is prepared by Init or
 * PreparePassive, and is given back by RemovePassive, through which Remove and OnDestroyed also
 * go.
 */
#include "game/battle/skills/abilities/tethers/ScissorSkillAbility.h"

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/assets/Loan.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/skills/SkillArgs.h"
#include "game/battle/skills/abilities/SkillPlaces.h"
#include "game/battle/skills/entities/SkillEntityBase.h"
#include "game/battle/skills/entities/tethers/ScissorSkillEntity.h"

namespace tallivar {

void ScissorSkillAbility::Describe(Fields<ScissorSkillAbility>& f) {
    f.Base<ReleaseFlyPropSkillAbility>();
    f("recoveryPointID", &ScissorSkillAbility::recoveryPointID);
    f("statusKey", &ScissorSkillAbility::statusKey);
}
REGISTER(ScissorSkillAbility);

// Null both when no entity is loaded and when the loaded one is of another type.
ScissorSkillEntity* ScissorSkillAbility::CurrentScissor() const { return dynamic_cast<ScissorSkillEntity*>(skillEntity.Get()); }

bool ScissorSkillAbility::ScissorReleasing() const { return CurrentScissor() && CurrentScissor()->IsOut(); }

void ScissorSkillAbility::Init(CharacterTotalController& owner) {
    ReleaseFlyPropSkillAbility::Init(owner);
    PrepareEntity();
}

void ScissorSkillAbility::PrepareEntity() {
    // Both Init and PreparePassive lead here, and the second call must not replace a scissor that
    // is already loaded.
    if (!skillEntity) SkillEntityInit();
}

void ScissorSkillAbility::PassiveUpdate(float) {
    if (total && total->Animator()) total->Animator()->SetBool(statusKey, ScissorReleasing());
}

// Updates the state machine's value right before the machine selects its state, so that both the machine and this ability agree on what
// follows.
bool ScissorSkillAbility::CheckSkill() {
    PassiveUpdate(0);
    isThrowDue_ = !ScissorReleasing();
    return ReleaseFlyPropSkillAbility::CheckSkill();
}

void ScissorSkillAbility::ReleaseEnter(const SkillArgs& args) {
    ScissorSkillEntity* const scissor = CurrentScissor();
    if (!scissor) return;
    if (isThrowDue_) {
        scissor->recoveryPoint = OwnersPoint(*this, recoveryPointID);
        // If a recall was decided but the scissor has come back in the meantime, neither branch
        // runs and the release does nothing.
        ReleaseFlyPropSkillAbility::ReleaseEnter(args);
    } else if (scissor->IsOut()) {
        scissor->Arm(total.Get());
        scissor->ReleaseEnter();
    }
}

void ScissorSkillAbility::RemovePassive() {
    // Empties the field before the recovery, so a later call from Remove or OnDestroyed finds
    // nothing to give back twice.
    if (const Loan<SkillEntityBase> scissor = std::exchange(skillEntity, nullptr)) scissor->RecoverAsset();
}

void ScissorSkillAbility::Remove() {
    RemovePassive();
    ReleaseFlyPropSkillAbility::Remove();
}

void ScissorSkillAbility::OnDestroyed() {
    RemovePassive();
    ReleaseFlyPropSkillAbility::OnDestroyed();
}

}  // namespace tallivar
