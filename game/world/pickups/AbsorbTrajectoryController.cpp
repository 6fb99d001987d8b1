/*
 * Moves a pickup to a target in two phases, driven by the update runner. The start registers the
 * component, fixes the path of the lift and suspends physics; each update then follows the lift
 * curve or steers by velocity towards the target's current position. Arrival, a lost target and
 * disabling all end in StopAbsorb, which unregisters the component and gives the pickup back to
 * physics.
 */
#include "game/world/pickups/AbsorbTrajectoryController.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Body.h"
#include "game/Framework/ticks/UpdateRunner.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/world/pickups/BeInteractiveForTake.h"

namespace tallivar {
namespace {

TallivarGameConfigSetting& FlightSettings() { return *TallivarGameConfigSetting::instance(); }

// The speed from which the pickup can still brake before the target.
float DesiredHomingSpeed(float distance, float baseSpeed) {
    const TallivarGameConfigSetting& flight = FlightSettings();
    // This is v = sqrt(2 * a * d): with a boost of 1, an acceleration of 10 and a distance of 5,
    // the speed is sqrt(100) = 10.
    float speed = std::sqrt(2 * flight.arrivalBrakeBoost * std::max(flight.homingAcceleration, 0.001f) * distance);
    speed = std::min(speed, flight.maxHomingSpeed);
    if (distance < 1) speed = std::min(speed, flight.nearSpeedClamp);
    // The floor is applied last and so wins over both limits, which keeps the pickup from creeping
    // near the target: with a base speed of 10, the result is at least 2.
    return std::max(speed, 0.2f * baseSpeed);
}

}  // namespace

REGISTER(AbsorbTrajectoryController);

void AbsorbTrajectoryController::BeginAbsorb(SceneObject& target, float baseSpeed, Vec3 sourcePos, CharacterTotalController* taker) {
    if (!taker) taker = target.InParents<CharacterTotalController>();
    if (!taker) taker = RoleAssetManager::Hero();
    target_ = target;
    taker_ = taker ? &taker->GetObject() : nullptr;
    baseSpeed_ = std::max(baseSpeed, 0.01f);
    // SetFlying must not run twice in one flight: the second call would record the kinematic body
    // and the disabled motor of the flight as the state to restore.
    if (Active()) return;

    UpdateRunner::instance()->AddUpdateable(this);
    EnterLift(sourcePos);
    SetFlying(true);
}

void AbsorbTrajectoryController::StopAbsorb() {
    // Taking the pickup on arrival deactivates it, which can lead here through OnDisabled before
    // Arrive calls this itself. The exchange makes the later call return.
    if (std::exchange(state_, State::Idle) == State::Idle) return;
    if (UpdateRunner* runner = UpdateRunner::CurrentInstance()) runner->RemoveUpdateable(this);
    taker_ = nullptr;
    velocity_ = {};
    SetFlying(false);
}

// Disables the pickup's physics for the flight, and restores them afterwards.
void AbsorbTrajectoryController::SetFlying(bool flying) {
    if (Body* body = Get<Body>()) {
        if (flying) wasKinematic_ = body->IsKinematic();
        body->SetVelocity({});
        body->SetSpin({});
        body->SetKinematic(flying || wasKinematic_);
    }
    if (GravityMotor* motor = Get<GravityMotor>()) {
        if (flying) motorWasEnabled_ = motor->Enabled();
        motor->SetEnabled(!flying && motorWasEnabled_);
    }
    if (BeInteractiveForTake* pickup = Get<BeInteractiveForTake>()) {
        // The pickup may have settled before the flight, with its gravity off and its layers
        // changed. Without this it would hang in the air where the flight ended.
        if (!flying) pickup->RestoreActiveLayers();
        pickup->onFlightChanged.Raise(flying);
    }
}

void AbsorbTrajectoryController::HandleUpdate(float deltaTime) {
    if (deltaTime <= 0) return;
    if (state_ == State::LiftAway)
        Lift(deltaTime);
    else if (state_ == State::Homing)
        Home(deltaTime);
}

void AbsorbTrajectoryController::EnterLift(Vec3 sourcePos) {
    TallivarGameConfigSetting& flight = FlightSettings();
    liftStart_ = GetObject().Position();

    Vec3 away(liftStart_.x - sourcePos.x, 0, liftStart_.z - sourcePos.z);
    // A source straight above, below or at the pickup gives no horizontal direction, so one is
    // derived from the object's id: id 25 gives 425 % 360 = 65 degrees. Several pickups dropped at
    // one point thus spread out.
    if (SquaredLength(away) < 1e-6f) {
        const float angle = Radians(static_cast<float>(GetObject().Id() * 17 % 360));
        away = {std::cos(angle), 0, std::sin(angle)};
    }
    liftEnd_ = liftStart_ + Normalised(away) * std::max(flight.liftAwayDistance, 0.f) + Vec3(0, std::max(flight.liftHeight, 0.f), 0);
    liftT_ = 0;
    // The lift itself follows the curve and doesn't use this velocity. Only its length matters,
    // when homing begins.
    velocity_ = {0, std::min(0.5f * baseSpeed_, 5.f), 0};
    flight.maxHomingSpeed = std::max(flight.maxHomingSpeed, 1.2f * baseSpeed_);
    state_ = State::LiftAway;
}

void AbsorbTrajectoryController::Lift(float deltaTime) {
    const TallivarGameConfigSetting& flight = FlightSettings();
    // A duration of 0 or less ends the lift in its first update.
    liftT_ = flight.liftDuration > 0 ? liftT_ + deltaTime / flight.liftDuration : 1;
    const bool isOver = liftT_ >= 0.9999f;
    // The last step uses exactly 1 instead of the curve, so that the lift ends at its end point
    // whatever the curve's last value is.
    GetObject().SetPosition(Lerp(liftStart_, liftEnd_, isOver ? 1 : flight.liftCurve.Evaluate(liftT_)));
    if (isOver) EnterHoming();
}

void AbsorbTrajectoryController::EnterHoming() {
    state_ = State::Homing;
    // The state has already changed, so the next update finds the target missing and stops the
    // flight.
    if (!target_) return;
    const Vec3 offset = target_->Position() - GetObject().Position();
    const Vec3 direction = SquaredLength(offset) > 1e-6f ? Normalised(offset) : Vec3(0, 1, 0);
    // With a base speed of 20 the lift has left a speed of 5, which is raised here to 10.
    velocity_ = direction * Clamp(glm::length(velocity_), 0.5f * baseSpeed_, FlightSettings().maxHomingSpeed);
}

void AbsorbTrajectoryController::Home(float deltaTime) {
    if (!target_) return StopAbsorb();
    const TallivarGameConfigSetting& flight = FlightSettings();
    const Vec3 position = GetObject().Position(), offset = target_->Position() - position;
    const float distance = glm::length(offset);
    if (distance <= flight.captureDistance) return Arrive();

    const Vec3 direction = offset / std::max(distance, 1e-6f);
    // The part of the velocity across the direction to the target is damped separately, or the
    // pickup could circle the target. With a damping of 8 and a frame of 0.05 s, 0.4 of it is
    // removed; the clamp keeps a long frame from reversing it.
    const Vec3 sideways = velocity_ - direction * glm::dot(velocity_, direction);
    velocity_ -= sideways * Clamp01(flight.lateralDamping * deltaTime);
    velocity_ += ClampLength(direction * DesiredHomingSpeed(distance, baseSpeed_) - velocity_, flight.homingAcceleration * deltaTime);
    velocity_ = ClampLength(velocity_, flight.maxHomingSpeed);
    // Without this limit the pickup would jump past the target in a long frame and come back.
    GetObject().SetPosition(position + ClampLength(velocity_ * deltaTime, distance));
}

void AbsorbTrajectoryController::Arrive() {
    BeInteractiveForTake* pickup = Get<BeInteractiveForTake>();
    const Ref<SceneObject> target = target_;
    if (pickup && pickup->Interactable() && taker_) {
        pickup->Interact(*taker_);
        // A pickup that is still interactable was refused by its check before taking, so no
        // arrival is announced.
        if (!pickup->Interactable() && target) pickup->onArrived.Raise(*target);
    }
    StopAbsorb();
}

}  // namespace tallivar
