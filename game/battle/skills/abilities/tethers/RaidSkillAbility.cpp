/*
 * Runs a grappling dash as a sequence of phases. ReleaseEnter throws the chain entity from the
 * owner's attachment point, and once the phase has been set to Pulling, ReleaseUpdate steers the
 * owner to a point beside the target in each update. Arrive ends the pull when that point is
 * reached or the target is gone. After Init, phases change only through SetState, which keeps the
 * animator, the owner's layer and the velocity in step with state_.
 */
#include "game/battle/skills/abilities/tethers/RaidSkillAbility.h"

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/EmotionCharacterTotalController.h"
#include "game/battle/character/combat/CharacterTotalExtra.h"
#include "game/battle/character/motion/CharacterMotor.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/battle/rules/events/AffixEvents.h"
#include "game/battle/rules/events/AffixesEffectTriggerType.h"
#include "game/battle/skills/SkillArgs.h"
#include "game/battle/skills/abilities/SkillPlaces.h"
#include "game/battle/skills/abilities/throws/ReleaseFlyPropSkillAbility.h"
#include "game/battle/skills/entities/LoadBoundEntity.h"
#include "game/battle/skills/entities/SkillEntityBase.h"
#include "game/common/Marks.h"

namespace tallivar {
namespace {

constexpr int raidLayer = 19;

}  // namespace

void RaidSkillAbility::Describe(Fields<RaidSkillAbility>& f) {
    f.Base<ReleaseSkillAbility>();
    f("maxRange", &RaidSkillAbility::maxRange);
    f("pointID", &RaidSkillAbility::pointID);
    f("raidEntityId", &RaidSkillAbility::raidEntityId).Mark(SkillEntityId);
    f("dodogTargetTime", &RaidSkillAbility::dodogTargetTime);
    f("moveOffset", &RaidSkillAbility::moveOffset);
    f("stopSize", &RaidSkillAbility::stopSize);
}
REGISTER(RaidSkillAbility);

void RaidSkillAbility::Init(CharacterTotalController& owner) {
    ReleaseSkillAbility::Init(owner);
    // SetState uses this handle without a check, so Init must run before any change of phase.
    pullLayer_ = std::make_unique<AutoCoverLayerHandle>(owner.GetObject(), 0);
    state_ = Phase::Thrown;
}

void RaidSkillAbility::Remove() {
    if (pullLayer_) pullLayer_->Remove();
    if (skillEntity) skillEntity->RecoverAsset();
    ReleaseSkillAbility::Remove();
}

SceneObject& RaidSkillAbility::Point() const { return OwnersPoint(*this, pointID); }

void RaidSkillAbility::SetState(Phase state) {
    // Setting the current phase again has no effect, so the layer isn't added twice and the
    // animator isn't written again.
    if (std::exchange(state_, state) == state) return;
    // Phase 1 isn't written, because that value would start the skill again.
    if (state != Phase::Thrown) total->Animator()->SetInt(skillID, static_cast<int>(state));
    if (state == Phase::Pulling) {
        pullLayer_->Add();
        pullLayer_->SetValue(raidLayer);
    } else {
        // Runs for each phase but Pulling, so an interrupted pull gives the layer back as well.
        pullLayer_->Remove();
    }
    // Stops the pull along the ground but keeps the vertical speed, so a fall or a rise continues.
    if (state == Phase::Arrived) total->Motor()->SetLocalVelocity({0, total->Motor()->LocalVelocity().y, 0});
}

void RaidSkillAbility::AnimUpdate(const SkillArgs&) {
    // Renewed in each animation update whatever the phase is, and skipped once the target is gone.
    if (TargetTotal) TargetTotal->extra->FrozenFrame(5, false, true);
}

void RaidSkillAbility::ReleaseEnter(const SkillArgs&) {
    const auto hero = total.As<EmotionCharacterTotalController>();
    skillEntity = LoadBoundEntity(hero && hero->SwitchState() ? raidEntityId : EntityID(), this);
    pullTime_ = 0;
    // Reset before the entity is released, so that a phase set by the entity afterwards isn't
    // overwritten.
    SetState(Phase::Thrown);
    ReleaseFlyPropSkillAbility::ReleaseEntity(total.Get(), skillEntity.Get(), Point());
    RaiseAffixEvent(AffixesEffectTriggerType::OnTotalStartRoll, total);
}

Vec3 RaidSkillAbility::WayToStandPoint() const {
    const SceneObject& target = TargetTotal->GetObject();
    const Vec3 side = target.ToLocal(total->Position());
    Vec3 offset = moveOffset;
    // Mirrors the offset to the owner's side on each axis. With an offset of 1.5 and the owner at
    // -4 in the target's space, the owner stops at -1.5. A side of exactly 0 counts as positive.
    for (int axis = 0; axis < 3; ++axis) offset[axis] *= side[axis] < 0 ? -1 : 1;
    return target.ToWorld(offset) - total->Position();
}

void RaidSkillAbility::ReleaseUpdate(const SkillArgs&) {
    if (state_ != Phase::Pulling) return;
    // A target lost during the pull ends it where the owner is now.
    if (!TargetTotal) return Arrive();

    const Vec3 way = WayToStandPoint();
    // The size is the full width of the box, so 3 allows 1.5 to either side. A negative size
    // leaves that axis out of the check.
    const auto isWithin = [&](int axis) { return stopSize[axis] < 0 || std::abs(way[axis]) <= stopSize[axis] / 2; };
    if (isWithin(0) && isWithin(1) && isWithin(2)) return Arrive();

    const float step = total->CurrentDelta();
    // The speed is worked out anew from the remaining way and time, so a moving target is
    // followed. For 3 metres in 0.15 s with steps of 0.05 s, that is 3 / 0.15, 2 / 0.1 and 1 /
    // 0.05, each 20 m/s. Once the time is used up, one step is the minimum, so the rest is to be
    // covered in a single update.
    const float timeLeft = std::max(dodogTargetTime.FinalValue() - pullTime_, step);
    // Reached when the time is used up and the owner's clock stands still; the division below
    // would otherwise be by zero.
    if (timeLeft <= 0) return;
    pullTime_ += step;
    CharacterMotor& motor = *total->motor;
    motor.SetWorldVelocity(way / timeLeft);
    // Reads the velocity back in the motor's own frame, so it must follow SetWorldVelocity.
    motor.SetCurrentDir(motor.LocalVelocity());
    motor.SetHasAddSpeed(true);
    total->SetFlip();
}

void RaidSkillAbility::Arrive() {
    // Faces the target itself, not the stand point, which may lie in another direction by now.
    if (TargetTotal) total->Motor()->SetCurrentDir(total->ToMotorFrame(TargetTotal->Position() - total->Position()));
    total->SetFlip();
    SetState(Phase::Arrived);
    RaiseAffixEvent(AffixesEffectTriggerType::OnTotalEndRoll, total);
}

void RaidSkillAbility::AnimExit(const SkillArgs& args) {
    ReleaseSkillAbility::AnimExit(args);
    SetState(Phase::Ended);
}

}  // namespace tallivar
