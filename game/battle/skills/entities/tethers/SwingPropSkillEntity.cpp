#include "game/battle/skills/entities/tethers/SwingPropSkillEntity.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/render/effects/Line.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/motion/BeRepelledAction.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/battle/hit/damage/BeDamagedBattleComponent.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/battle/skills/RunClock.h"
#include "game/common/Marks.h"
#include "game/presentation/effects/FXManager.h"

namespace tallivar {

void SwingPropSkillEntity::Describe(Fields<SwingPropSkillEntity>& f) {
    f.Base<FlyingPropSkillEntity>();
    f("rope", &SwingPropSkillEntity::rope);
    f("turnFX", &SwingPropSkillEntity::turnFX).Mark(EffectId);
}
REGISTER(SwingPropSkillEntity);

void SwingPropSkillEntity::SetSpeedAndTime(float swingTime, float swingSpeed) {
    dieTime.SetBaseValue(2 * swingTime);
    speed.SetBaseValue(swingSpeed);
}

void SwingPropSkillEntity::SetTrans(SceneObject& point, Vec3 direction) {
    FlyingPropSkillEntity::SetTrans(point, direction);
    point_ = point;
    direction_ = Normalised(direction);
    isReturning_ = false;
}

void SwingPropSkillEntity::Swing() {
    direction_ = -direction_;
    isReturning_ = true;
    if (motor) {
        motor->SetInput(direction_);
        motor->SetWorldVelocity(direction_ * speed.FinalValue());
    }
    if (validTrigger && validTrigger->Enabled()) validTrigger->Reopen();
    FXManager::Play(turnFX, GetObject().Position());
}

void SwingPropSkillEntity::OnLate() {
    if (rope && point_) rope->points = {point_->Position(), rope->GetObject().Position()};
}

void SwingFlyingDamageSkillEntity::Describe(Fields<SwingFlyingDamageSkillEntity>& f) {
    f.Base<SwingPropSkillEntity>();
    f("drags", &SwingFlyingDamageSkillEntity::drags);
    f("dragFX", &SwingFlyingDamageSkillEntity::dragFX).Mark(EffectId);
}
REGISTER(SwingFlyingDamageSkillEntity);

void SwingFlyingDamageSkillEntity::OnCreated() {
    SwingPropSkillEntity::OnCreated();
    if (validTrigger) validTrigger->OnValidCommonEnter.Add(this, &SwingFlyingDamageSkillEntity::Touch);
}

void SwingFlyingDamageSkillEntity::Touch(Collider& entering) {
    auto* volume = entering.Get<BattleObjectTrigger>();
    auto* body = volume ? volume->GetBattleComponent<BeDamagedBattleComponent>() : nullptr;
    CharacterTotalController* const target = body ? body->HandleTotal() : nullptr;
    if (!target) return;

    const auto* knockBack = target->actionManager ? target->actionManager->FindAction<BeRepelledAction>() : nullptr;
    const bool isImmovable = knockBack && knockBack->repelRate == 0;
    if (drags && IsReturning() && !isImmovable) {
        pull_.Add(*target);
        FXManager::Play(dragFX, target->Position());
    }
    if (ordinaryDamage) ordinaryDamage->ManualDamage(*body, *target);
}

void SwingFlyingDamageSkillEntity::OnStep() {
    if (!IsRunPaused()) pull_.DragHome(Caster(), speed.FinalValue());
}

void SwingFlyingDamageSkillEntity::Clear() {
    pull_.Clear();
    ordinaryDamage = nullptr;
    SwingPropSkillEntity::Clear();
}

}  // namespace tallivar
