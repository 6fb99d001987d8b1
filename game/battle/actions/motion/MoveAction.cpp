/*
 * Turns stored stick input into walking, one physics step at a time. PushAction stores the input
 * and UpdateAction lets it expire, while a walking state grants permission through AllowWalking.
 * FixedUpdateAction walks only if input, permission and current state agree, and otherwise stands.
 * Changes of `push_` go through SetPush, which keeps the motor and the state machine's parameters
 * in line with it.
 */
#include "game/battle/actions/motion/MoveAction.h"

#include "engine/animation/figures/StateFigure.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "game/battle/actions/motion/LevelVelocity.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/CharacterTotalExtra.h"
#include "game/battle/character/looks/BaseParameters.h"
#include "game/battle/character/motion/AnimFlip.h"
#include "game/battle/character/motion/CharacterMotor.h"
#include "game/battle/character/senses/ObstacleSenses.h"

namespace tallivar {
namespace {

constexpr MachineName walkSpeedValue = "WalkSpeed";

}  // namespace

void MoveAction::Describe(Fields<MoveAction>& f) { f("NeedBlockDetect", &MoveAction::NeedBlockDetect); }
REGISTER(MoveAction);

void MoveAction::Init() {
    needUpdate_ = needFixedUpdate_ = true;
    rayHandle_ = Total()->rayController ? Total()->rayController->GetRayHandle<RayHandle3DToBarrier>() : nullptr;
}

void MoveAction::ResetAction() {
    holds_ = 0;
    facingTimeLeft_ = 0;
    isMoving = false;
    SetPush({});
    Stand();
}

// ---- Input

bool MoveAction::PushAction(Vec2 stick, float) {
    // Zero input doesn't clear the stored input, which runs out by itself in UpdateAction.
    if (Equal(stick, {}) || IsFrozen() || !Total() || !Total()->motor || !Total()->Animator()) return false;
    SetPush(stick);
    pushTimeLeft_ = pushHoldTime;
    pushFrame_ = Time::Frame();
    return true;
}

void MoveAction::SetPush(Vec2 push) {
    push_ = push;
    if (Total()->motor) Total()->motor->SetPushVe(push);
    if (StateMachine* machine = Total()->Animator()) {
        machine->SetFloat(BaseParameters::MoveID, glm::length(push));
        machine->SetFloat(BaseParameters::JointXID, push.x);
        machine->SetFloat(BaseParameters::JointZID, push.y);
    }
}

// The frame of the input itself isn't counted. Otherwise an AI with input every 0.05 s would stutter at 30 frames per second.
void MoveAction::UpdateAction(float dt) {
    facingTimeLeft_ = std::max(facingTimeLeft_ - dt, 0.f);
    if (push_ == Vec2() || pushFrame_ == Time::Frame()) return;
    // With 1/16 s = 0.0625 s and 30 frames per second, about 0.029 s are left after the next
    // frame, and the second one clears the input.
    pushTimeLeft_ -= dt;
    if (pushTimeLeft_ <= 0) SetPush({});
}

void MoveAction::SetHeld(Hold by, bool isHeld) {
    const unsigned bit = 1u << static_cast<unsigned>(by);
    // One bit per reason: with both set, `holds_` is 3, and releasing KnockBack leaves 2, so the
    // character stays frozen.
    holds_ = isHeld ? holds_ | bit : holds_ & ~bit;
    // PushAction rejects new input during a hold, but the stored input would still count until it
    // runs out.
    if (isHeld) SetPush({});
}

void MoveAction::HoldFacing(float seconds) { facingTimeLeft_ = seconds; }

// ---- Walking

bool MoveAction::AllowWalking(std::uint32_t statePath, int layer, const Gait& gait) {
    // Stored even without input, so that a stick pushed before the next physics step still counts.
    allowance_ = {statePath, layer, gait};
    if (!CanWalk()) return false;
    CharacterMotor& motor = *Total()->motor;
    motor.SetCurrentDir(motor.TransToLocalDir({push_.x, 0, push_.y}));
    return true;
}

bool MoveAction::CanWalk() const { return push_ != Vec2() && !Total()->Extra()->IsAnimFrozen(); }

void MoveAction::FixedUpdateAction(float dt) {
    const StateMachine* machine = Total()->Animator();
    if (dt <= 0 || !machine) return;

    // The state may have changed since it gave the permission, and the new one mustn't inherit it.
    if (allowance_ && CanWalk() && machine->Main(allowance_->layer).path == allowance_->statePath) {
        Walk(allowance_->gait, dt);
    } else {
        Stand();
    }
    // A state machine that runs on frame time can't renew the permission between two physics steps of one frame.
    if (machine->clock == MachineClock::Step) allowance_.reset();
}

void MoveAction::Walk(const Gait& gait, float dt) {
    // Input is read after a frame's physics steps, so input from the previous frame is still the newest.
    const bool isRunningOut = Time::Frame() - pushFrame_ > 1;
    const Vec2 wished = push_ * (isRunningOut ? gait.pace * gait.runOut : gait.pace);
    const Vec2 move = AlongBarrier(wished);

    CharacterMotor& motor = *Total()->motor;
    if (Equal(move, {})) StopLevel(motor);  // the motor ignores zero input and would keep its velocity
    motor.AddVelocity(move, dt);
    motor.SetPushVe(push_);
    motor.SetCurrentDir(motor.TransToLocalDir({push_.x, 0, push_.y}));
    isDrivingMotor_ = true;
    // Uses the speed before the wall's correction, so a character that pushes against a wall keeps
    // its walk animation.
    ShowWalk(wished, gait.needFlip);
}

void MoveAction::Stand() {
    // Clears the motor once after a walk. Doing so in each standing step would disturb actions
    // that drive the motor themselves, such as a knock-back.
    if (!std::exchange(isDrivingMotor_, false)) return;
    isPushToBarrier_ = false;
    Total()->motor->ClearInput();
    Total()->motor->SetPushVe(push_);
    Total()->Animator()->SetFloat(BaseParameters::VelocityID, 0);
}

Vec2 MoveAction::AlongBarrier(Vec2 move) {
    isPushToBarrier_ = NeedBlockDetect && rayHandle_ && rayHandle_->IsBarrier();
    const std::optional<RayHit> wall = isPushToBarrier_ ? rayHandle_->Detection()->SensorHit() : std::nullopt;
    if (!wall) return move;
    const Vec2 normal = Normalised(Vec2(wall->normal.x, wall->normal.z));
    // Removes only the part that points into the wall. Example: `move` (0.6, 0.8) and normal (0,
    // -1) give a dot product of -0.8 and leave (0.6, 0). A move away from the wall stays
    // unchanged.
    return move - normal * std::min(glm::dot(move, normal), 0.f);
}

// Called before the state machine's step, so that the right walk animation starts at once. The last "WalkSpeed" is kept while the walk
// fades out.
void MoveAction::ShowWalk(Vec2 move, bool needFlip) const {
    CharacterTotalController& total = *Total();
    StateFigure* figure = total.skeletonAnimator.Get();
    const float side = SideOf(push_.x, push_.y);
    if (figure && needFlip && facingTimeLeft_ == 0) FaceSide(figure->GetObject(), side);

    const float speed = glm::length(move) * total.motor->MaxMoveSpeed();
    const float drawnPace = figure && figure->skeleton ? figure->skeleton->WalkPace() : 0;
    const float pace = drawnPace > 0 ? drawnPace : total.motor->maxMoveSpeedBase.BaseValue();
    StateMachine& machine = *total.Animator();
    // A speed of 3 m/s and a drawn pace of 2 m/s give 1.5.
    if (pace > 0) machine.SetFloat(walkSpeedValue, speed / pace);
    // Negative while the character walks backwards, which can happen when HoldFacing or `needFlip`
    // keeps it from turning.
    machine.SetFloat(BaseParameters::VelocityID, side * total.Facing() < 0 ? -speed : speed);
}

}  // namespace tallivar
