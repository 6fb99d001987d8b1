/*
 * Flies a projectile by means of its motor and returns it when its lifetime is over. SetTrans
 * derives the velocity from direction and speed, and Launch either applies it or keeps it until
 * ReleaseEnter. From then on ReleaseUpdate shows the art and adds to the age until ReleaseEnd
 * recovers the object. Clear resets the state, so that the same object can be launched again.
 */
#include "game/battle/skills/entities/FlyingPropSkillEntity.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "game/battle/character/motion/AnimFlip.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/battle/character/motion/gravity/CustomGravityRigidbody.h"
#include "game/battle/skills/entities/Aiming.h"
#include "game/common/geometry/Ground.h"

namespace tallivar {

void FlyingPropSkillEntity::Describe(Fields<FlyingPropSkillEntity>& f) {
    f.Base<SkillEntityBase>();
    f("motor", &FlyingPropSkillEntity::motor);
    f("dieTime", &FlyingPropSkillEntity::dieTime);
    f("speed", &FlyingPropSkillEntity::speed);
    f("rotation", &FlyingPropSkillEntity::rotation);
    f("onDisappearFallDown", &FlyingPropSkillEntity::onDisappearFallDown);
    f.Operation("Disappear", &FlyingPropSkillEntity::Disappear);
    f.Operation("OnDisapper", &FlyingPropSkillEntity::OnDisapper);
}
REGISTER(FlyingPropSkillEntity);

void FlyingPropSkillEntity::OnCreated() {
    SkillEntityBase::OnCreated();
    // A motor set in the fields takes precedence. It may still be null after this, which is why
    // the other methods check it.
    if (!motor) motor = Get<GravityMotor>();
}

CustomGravityRigidbody* FlyingPropSkillEntity::CustomBody() const { return Get<CustomGravityRigidbody>(); }

// ---- Placing

void FlyingPropSkillEntity::SetTrans(SceneObject& point) { SetTrans(point, RemoveY(point.Right())); }

void FlyingPropSkillEntity::SetTrans(SceneObject& point, Vec3 direction) {
    SkillEntityBase::SetTrans(point);
    if (!motor) return;
    motor->baseMaxMoveSpeed = speed.FinalValue();
    motor->SetInput(direction);
    // Normalising makes the launch speed independent of the length of `direction`. With a speed of
    // 8, (0, 0, 5) launches at (0, 0, 8). The input above gets the direction unchanged.
    Launch(Normalised(direction) * speed.FinalValue());
}

void FlyingPropSkillEntity::Launch(Vec3 velocity) {
    if (!motor) return;
    if (GetObject().IsActive()) {
        motor->SetWorldVelocity(velocity);
    } else {
        // An inactive object keeps the velocity for ReleaseEnter instead of passing it to the
        // motor now.
        launchVelocity_ = velocity;
    }
    // Removes spin left from before the launch, which would turn the projectile away from its
    // direction of flight.
    if (motor->body) motor->body->SetSpin({});
    TurnToVelocity();
}

void FlyingPropSkillEntity::TurnToVelocity() {
    if (!rotation || !motor) return;
    // A waiting launch velocity goes first, because the motor doesn't have it yet and would report
    // an outdated one.
    const Vec3 velocity = launchVelocity_.value_or(motor->WorldVelocity());
    // A zero velocity has no direction, so the current rotation stays.
    if (Equal(velocity, {})) return;
    if (CustomGravityRigidbody* body = CustomBody()) {
        body->RotationNowPublic(motor->VeRotate(velocity));
    } else {
        GetObject().SetRotation(RotationWithRight(velocity));
    }
}

// ---- Lifetime

void FlyingPropSkillEntity::ReleaseEnter() {
    SwitchStatus(true);
    time_ = 0;
    SkillEntityBase::ReleaseEnter();
    // The exchange empties the stored velocity, so it is applied once and can't override the
    // motion later.
    if (const auto velocity = std::exchange(launchVelocity_, std::nullopt); velocity && motor) motor->SetWorldVelocity(*velocity);
}

void FlyingPropSkillEntity::ReleaseUpdate() {
    if (!isEnd_) Fly();
}

void FlyingPropSkillEntity::Fly() {
    ShowArt();
    GrowOlder();
}

void FlyingPropSkillEntity::ShowArt() {
    if (!art) return;
    art->SetActive(true);
    // With `rotation`, the art is already turned in the direction of flight.
    if (!std::exchange(setArt_, true) && motor && !rotation) SetAnimFlip(*art, *motor);
}

void FlyingPropSkillEntity::GrowOlder() {
    time_ += Time::Delta() * AgingRate();
    // The rate scales the age, not the limit. With a rate of 2 and a `dieTime` of 3, time is up
    // after 1.5 seconds.
    if (time_ >= dieTime.FinalValue()) OnTimeUp();
}

// The qualified name skips overrides of ReleaseEnd in derived classes.
void FlyingPropSkillEntity::OnTimeUp() { FlyingPropSkillEntity::ReleaseEnd(); }

void FlyingPropSkillEntity::ReleaseEnd() {
    SwitchStatus(false);
    RecoverAsset();
}

void FlyingPropSkillEntity::SwitchStatus(bool isOn) {
    // Stops or allows the work in ReleaseUpdate, and the volumes follow the same switch.
    isEnd_ = !isOn;
    SwitchVolumes(isOn);
}

void FlyingPropSkillEntity::OnDisapper() {
    if (motor) motor->useCustomGravity = true;
}

void FlyingPropSkillEntity::Clear() {
    SkillEntityBase::Clear();
    if (motor) motor->ClearMotionState();
    launchVelocity_.reset();
    // Keeps ReleaseUpdate idle until the next ReleaseEnter.
    isEnd_ = true;
    setArt_ = false;
}

// ---- Time scale

void FlyingPropSkillEntity::OnEnabled() {
    // The search starts at the parent because this entity is an ITimeScaleObj itself.
    const SceneObject* parent = GetObject().Parent();
    rootTSO_ = parent ? parent->InParents<ITimeScaleObj>() : nullptr;
    TimeScaleInit();
}

FloatPriorityNumeric& FlyingPropSkillEntity::TimeScale() { return rootTSO_ ? rootTSO_->TimeScale() : ITimeScaleObj::TimeScale(); }

void FlyingPropSkillEntity::SetTimeScale(std::optional<float> scale, int priority) {
    // Under a parent with a time scale the call is ignored, since TimeScale then returns the
    // parent's value.
    if (!rootTSO_) ITimeScaleObj::SetTimeScale(scale, priority);
}

}  // namespace tallivar
