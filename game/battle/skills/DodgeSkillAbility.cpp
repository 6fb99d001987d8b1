/*
 * Moves a character in one level direction, chosen at the start, over a set distance and time.
 * PrepareSkill ends any dodge still running, claims the hurt bodies, an animation layer and the
 * animation speed, and drives the first step; ReleaseUpdate drives the later ones from the
 * progress of the release. EndDodge gives the claims back and is reached from ReleaseExit,
 * AnimExit and Remove, with isDodging_ letting only the first call act. After the release the
 * ability waits for the ground and then raises the landing event.
 */
#include "game/battle/skills/DodgeSkillAbility.h"

#include <algorithm>

#include "engine/animation/figures/StateFigure.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/HurtBodies.h"
#include "game/battle/actions/motion/BePushAction.h"
#include "game/battle/actions/motion/LevelVelocity.h"
#include "game/battle/actions/motion/MoveAction.h"
#include "game/battle/actions/motion/SweepAhead.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/CharacterTotalExtra.h"
#include "game/battle/character/combat/DodgeManager.h"
#include "game/battle/character/looks/CustomAnimator.h"
#include "game/battle/character/motion/AnimFlip.h"
#include "game/battle/character/senses/GroundSense.h"
#include "game/battle/rules/events/AffixEvents.h"
#include "game/battle/skills/SkillManager.h"
#include "game/battle/skills/SkillStateBehaviour.h"

namespace tallivar {
namespace {

// Converts the progress in time to the progress in distance, both from 0 to 1. The final speed is a third of the initial one.
float DodgedShare(float progress) { return progress * (1.5f - 0.5f * progress); }

}  // namespace

DodgeSkillAbility::DodgeSkillAbility() {
    skillID = "Dodge";
    useEntity = false;
}

void DodgeSkillAbility::Describe(Fields<DodgeSkillAbility>& f) {
    f.Base<SkillAbility>();
    f("dodgeDistance", &DodgeSkillAbility::dodgeDistance);
    f("dodgeTime", &DodgeSkillAbility::dodgeTime);
    f("dodgeVerticalSpeed", &DodgeSkillAbility::dodgeVerticalSpeed);
    f("standReverse", &DodgeSkillAbility::standReverse);
}
REGISTER(DodgeSkillAbility);

bool DodgeSkillAbility::IsDodging(const CharacterTotalController& character) {
    return character.skillManager && std::ranges::any_of(character.skillManager->skillList, [](const Ref<SkillAbility>& ability) {
               const DodgeSkillAbility* dodge = ability ? RememberedCast<DodgeSkillAbility>(*ability) : nullptr;
               return dodge && dodge->IsDodging();
           });
}

// Only asks whether a dodge can be spent; ReleaseEnter spends it. A character without a dodge
// manager has no such limit.
bool DodgeSkillAbility::CheckSkill() {
    return SkillAbility::CheckSkill() && total && (!total->dodgeManager || total->dodgeManager->CanSpendOne());
}

// Starts the dodge already in this step, so that the character moves in the frame in which the button is pressed.
bool DodgeSkillAbility::PrepareSkill(const SkillArgs& args) {
    // Has to come before the flag is set, so that the claims of a dodge still running are given
    // back before new ones are made.
    EndDodge();
    isDodging_ = true;
    ActionManager& actions = *total->actionManager;
    total->Extra()->StopFrozenFrame();
    if (auto* push = actions.FindAction<BePushAction>()) push->EndPush();
    if (auto* move = actions.FindAction<MoveAction>()) move->HoldFacing(0);
    ChooseDirection();

    TakeHurtBodies(*total);
    layerHandle_.emplace(total->GetObject(), 0).Add();
    layerHandle_->SetValue(1);
    if (args.behaviour) {
        const auto [start, end] = args.behaviour->ReleaseRange();
        // Fits the release part of the animation into the dodge and cancels the animator's own
        // rate. A range of 0.2 to 0.8 in a state of length 1 with a duration of 0.3 gives 2, or 1
        // if SpeedRate is already 2.
        actions.ClaimAnimSpeed(*this, (end - start) * args.state.length / Duration() / total->customAnimator->SpeedRate());
    }
    Drive(0);
    RestartCDIn(CDStartType::InPrepare);
    return true;
}

void DodgeSkillAbility::ChooseDirection() {
    const CharacterMotor& motor = *total->motor;
    SceneObject& model = total->skeletonAnimator->GetObject();
    // Without a push the character dodges backwards, and the early return keeps it facing as
    // before.
    if (standReverse && Equal(motor.PushVe(), {})) {
        direction_ = -MotorDir(model, motor);
        return;
    }
    // This is the current direction of the stick, or the last one if it is released.
    const Vec2 push = motor.CacheHasDirPushVec();
    // The stick's y becomes the world's z, and normalizing makes a slight tilt dodge as far as a
    // full one: (0, 0.5) gives (0, 0, 1). A zero push can't be normalized, so the motor's
    // direction replaces it.
    direction_ = Equal(push, {}) ? MotorDir(model, motor) : glm::normalize(Vec3(push.x, 0, push.y));
    FaceSide(model, SideOf(direction_.x, direction_.z));
}

// The floor of one physics step keeps the divisions by this value from meeting zero when dodgeTime
// is 0.
float DodgeSkillAbility::Duration() const { return std::max(dodgeTime.FinalValue(), Time::step); }

// Sets the velocity for the next physics step.
void DodgeSkillAbility::Drive(float progress) const {
    CharacterMotor& motor = *total->motor;
    const float dt = Time::step * total->customAnimator->TimeScaleRateNew();
    // Besides holding a frozen character still, this keeps dt above zero for the division below.
    if (dt <= 0 || total->Extra()->IsAnimFrozen() || total->Extra()->IsMotorFrozen()) return StopLevel(motor);

    const float next = std::min(progress + dt / Duration(), 1.f);
    // The step is the difference between two shares. From progress 0 to 0.5 the share rises to
    // 0.625, so a distance of 4 covers 2.5 in the first half and 1.5 in the second.
    const float step = std::min(dodgeDistance.FinalValue() * (DodgedShare(next) - DodgedShare(progress)), longestStep);
    DriveLevel(motor, StepAlongWalls(*total, direction_ * step) / dt);
    // Falls evenly from rise to its negative: a rise of 6 gives 6 at the start, 0 halfway and -6
    // at the end.
    if (const float rise = dodgeVerticalSpeed.FinalValue(); rise != 0) motor.SetLocalVelocityY(Lerp(rise, -rise, progress));
}

void DodgeSkillAbility::ReleaseEnter(const SkillArgs& args) {
    if (total->dodgeManager) total->dodgeManager->TryCast();
    RestartCDIn(CDStartType::InReleaseEnter);
    onDodgeReleaseEnter.Raise(*this, args.state);
    RaiseAffixEvent(AffixesEffectTriggerType::OnTotalStartRoll, total);
}

void DodgeSkillAbility::ReleaseUpdate(const SkillArgs& args) {
    TakeHurtBodies(*total);
    Drive(args.RangeProgress());
    onDodgeReleasing.Raise(*this, args.state);
}

void DodgeSkillAbility::ReleaseExit(const SkillArgs& args) {
    EndDodge();
    RestartCDIn(CDStartType::InReleaseExit);
    onDodgeReleaseExit.Raise(*this, args.state);
    RaiseAffixEvent(AffixesEffectTriggerType::OnTotalEndRoll, total);
    // AwaitLanding dereferences total, so it is tested again after the events have been raised.
    if (total) AwaitLanding();
}

void DodgeSkillAbility::AnimExit(const SkillArgs& args) {
    EndDodge();
    RestartCDIn(CDStartType::InAnimExit);
    SkillAbility::AnimExit(args);
}

void DodgeSkillAbility::Remove() {
    EndDodge();
    StopAwaitingLanding();
    SkillAbility::Remove();
}

void DodgeSkillAbility::EndDodge() {
    // The flag is cleared even if total is missing, so a later call returns at once.
    if (!std::exchange(isDodging_, false) || !total) return;
    StopLevel(*total->motor);
    GiveBackHurtBodies(*total);
    layerHandle_->Remove();
    total->actionManager->ReleaseAnimSpeed(*this);
}

void DodgeSkillAbility::AwaitLanding() {
    StopAwaitingLanding();
    auto* ground = total->rayController ? total->rayController->GetRayHandle<RayHandle3DToGround>() : nullptr;
    // Without a ground sensor, or if already on the ground, the landing is raised immediately.
    if (!ground || ground->IsGround()) return Land();
    awaitedGround_ = ground;
    ground->onEnterGround.Add(this, &DodgeSkillAbility::Land);
}

void DodgeSkillAbility::StopAwaitingLanding() {
    if (awaitedGround_) std::exchange(awaitedGround_, nullptr)->onEnterGround.Remove(this, &DodgeSkillAbility::Land);
}

void DodgeSkillAbility::Land() {
    // Unsubscribing first makes one dodge raise the landing only once, however often the ground is
    // entered later.
    StopAwaitingLanding();
    RaiseAffixEvent(AffixesEffectTriggerType::OnTotalRollEnterGround, total);
}

}  // namespace tallivar
