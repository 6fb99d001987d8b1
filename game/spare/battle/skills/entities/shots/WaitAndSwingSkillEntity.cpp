/*
 * Flies a projectile out under constant braking and then pulls it back along a curve. `returnDir_`
 * separates the two phases: it is empty on the way out, and `TurnBack` fills it when the velocity
 * would reverse. The charge of the caster's special attack sets both the braking and the size at
 * release.
 */
#include "game/spare/battle/skills/entities/shots/WaitAndSwingSkillEntity.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/battle/hit/reactions/SkillEntityEndBattleComponent.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/battle/hit/volumes/MultiBattleObjectTrigger.h"
#include "game/battle/skills/specials/HAtkManager_Chargable.h"

namespace tallivar {

void WaitAndSwingSkillEntity::Describe(Fields<WaitAndSwingSkillEntity>& f) {
    f.Base<SteeredPropSkillEntity>();
    f("waitCurve", &WaitAndSwingSkillEntity::waitCurve_);
    f("maxScale", &WaitAndSwingSkillEntity::maxScale_);
}
REGISTER(WaitAndSwingSkillEntity);

float WaitAndSwingSkillEntity::CalculateAcceleration(float distance, float initialVelocity) {
    if (distance <= 0) throw std::invalid_argument("距离必须大于零。");         // "the distance must be positive"
    if (initialVelocity == 0) throw std::invalid_argument("初速度不能为零。");  // "the initial velocity can't be 0"
    // Follows from v² = 2ad, with a minus sign because it brakes. A distance of 4 at a velocity of
    // 8 gives -64 / 8 = -8, which stops the projectile after one second.
    return -initialVelocity * initialVelocity / (2 * distance);
}

void WaitAndSwingSkillEntity::Init(SkillAbility* owner, bool needCopyTag) {
    SteeredPropSkillEntity::Init(owner, needCopyTag);
    // An earlier flight may have left the catching volume on, and the projectile could then be
    // caught on its way out.
    SetEndBuffActive(false);
}

// Switches whether the second volume of the entity's own body catches the entity. That is only wanted on the way back.
void WaitAndSwingSkillEntity::SetEndBuffActive(bool active) const {
    if (!selfTotal || !selfTotal->battleObjectManager) return;
    const auto* volumes = selfTotal->battleObjectManager->GetObject().InChildren<MultiBattleObjectTrigger>(Inactive::Too);
    if (!volumes || volumes->triggerList.size() < 2 || !volumes->triggerList[1].trigger) return;
    if (auto* end = volumes->triggerList[1].trigger->GetBattleComponent<SkillEntityEndAddBuffBattleComponent>()) end->active = active;
}

// The attachment point is rotated in the plane of the screen, so the y component of its direction is used as depth.
void WaitAndSwingSkillEntity::SetTrans(SceneObject& point) {
    SkillEntityBase::SetTrans(point);
    // A right axis of (0.6, 0.8, 0) becomes the direction (0.6, 0, 0.8).
    Launch(Vec3(point.Right().x, 0, point.Right().y) * speed.FinalValue());
}

void WaitAndSwingSkillEntity::ReleaseEnter() {
    returnDir_.reset();
    outAddSpeed_ = 0;
    SteeredPropSkillEntity::ReleaseEnter();

    const auto* slot = Caster() ? dynamic_cast<HAtkManager_ShowChargeRange*>(Caster()->hAtkManager.Get()) : nullptr;
    // With another kind of slot the braking stays 0, so the projectile keeps its speed and never
    // turns back.
    if (!slot) return;
    const float distance = slot->ChargePercent() * slot->maxRange;
    // These are the cases in which `CalculateAcceleration` would throw. An uncharged attack ends
    // at once instead.
    if (distance <= 0 || speed.FinalValue() == 0) return ReleaseEnd();
    outAddSpeed_ = CalculateAcceleration(distance, speed.FinalValue());
    // Half a charge with a `maxScale_` of 2 gives a scale of 1.5.
    GetObject().SetLocalScale(Vec3(Lerp(1.f, maxScale_, slot->ChargePercent())));
}

void WaitAndSwingSkillEntity::Fly() {
    TurnToVelocity();
    if (motor && !returnDir_) {
        const Vec3 heading = Normalised(motor->WorldVelocity());
        const Vec3 slower = motor->WorldVelocity() + heading * (outAddSpeed_ * Time::Delta());
        motor->SetWorldVelocity(slower);
        // A negative product means that this step has braked past zero. `TurnBack` then replaces
        // the reversed velocity with a full stop.
        if (glm::dot(slower, heading) < 0) TurnBack();
    }
    // A separate check and not an else, so the pull already starts in the frame of the turn, with
    // the curve read at time 0.
    if (motor && returnDir_) {
        motor->SetWorldVelocity(motor->WorldVelocity() + *returnDir_ * (waitCurve_.Evaluate(Age() - startReturnTime_) * Time::Delta()));
    }
    GrowOlder();
}

void WaitAndSwingSkillEntity::TurnBack() {
    motor->SetWorldVelocity({});
    SetEndBuffActive(true);
    startReturnTime_ = Age();
    // The direction is fixed at the turn and doesn't follow a caster who moves later. Without a
    // caster it is a zero vector, which still marks the return but leaves the projectile where it
    // stopped.
    returnDir_ = Caster() ? Normalised(Caster()->Position() - GetObject().Position()) : Vec3();
}

}  // namespace tallivar
