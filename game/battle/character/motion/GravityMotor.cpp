/*
 * Drives a body by velocity, in local axes whose up is opposite to gravity. Each step takes the
 * current velocity, replaces its horizontal part if there is input, adds the external influences
 * and writes the result back. Velocities are kept as they would be at full speed and are
 * multiplied by the time rate only when they reach the body. Pause and freeze lock the body and
 * set its velocity aside, so the order of storing, locking and stopping matters.
 */
#include "game/battle/character/motion/GravityMotor.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/physics/Physics.h"

namespace tallivar {
namespace {

constexpr float immovableMass = 1'000'000;
constexpr float slowestRate = 1e-6f;
constexpr float weakestImpulse = 1e-3f;

}  // namespace

void GravityMotor::Describe(Fields<GravityMotor>& f) {
    f("body", &GravityMotor::body);
    f("useCustomGravity", &GravityMotor::useCustomGravity);
    f("enable", &GravityMotor::enable_);
    f("baseMaxMoveSpeed", &GravityMotor::baseMaxMoveSpeed);
}
REGISTER(GravityMotor);

void GravityMotor::OnCreated() {
    FindParts();
    // Has to come before `SetGravityRotate`, which asks for the current gravity.
    if (!custom_) useCustomGravity = false;
    SetGravityRotate();
}

void GravityMotor::FindParts() {
    if (!body) body = Get<Body>();
    if (!custom_) custom_ = Get<ICustomGravity>();
}

void GravityMotor::OnStep() {
    // The axes are updated before the check below, so they follow gravity even while the motor
    // isn't running.
    if (useCustomGravity && custom_ && custom_->NeedGravity()) SetGravityRotate();
    if (!IsRunning()) return;

    Vec3 local = LocalVelocity();
    // Input replaces the horizontal speed but keeps the vertical one, so that falling goes on.
    // Without input, the body keeps its velocity.
    if (!Equal(desiredVelocity_, {})) local = {desiredVelocity_.x, local.y, desiredVelocity_.z};
    SetWorldVelocity(TransToWorldDir(local) + TakeOutsideInfluences());
}

// Returns the velocity that the external influences add in this step, and resets those that apply only once.
Vec3 GravityMotor::TakeOutsideInfluences() {
    Vec3 carried = std::exchange(outside_.strongestOffer, {});
    for (const auto& [key, velocity] : outside_.byKey) carried += velocity;

    // Carried velocities lose their vertical part here, whereas the impulse and the acceleration
    // keep theirs.
    Vec3 change(carried.x, 0, carried.z);
    // An impulse that is too weak isn't reset, but stays stored for a later step.
    if (glm::length(outside_.impulse) > weakestImpulse) change += std::exchange(outside_.impulse, {});
    // An acceleration of 10 in a step of 0.02 s at rate 0.5 adds 0.1 m/s, because less of the
    // character's own time passes.
    return change + std::exchange(outside_.acceleration, {}) * (Time::step * rate_);
}

void GravityMotor::SetEnable(bool enable) {
    SetWorldVelocity({});
    enable_ = enable;
}

void GravityMotor::ClearMotionState() {
    ClearInput();
    // Needs its own reset, because `SetPushVe` keeps the last push when the new one is zero.
    lastPushVe_ = {};
    outside_ = {};
    tempVe_ = pausedVelocity_ = std::nullopt;

    FindParts();
    if (custom_) custom_->ClearForceState();
    // During a pause the body stays locked until `Resume`, which then finds no velocity to bring
    // back unless a new one has been stored.
    if (rate_ > 0) UnlockBody();
    StopBody();
}

// ---- Gravity and local axes

Vec3 GravityMotor::CurrentGravity() const { return useCustomGravity && custom_ ? custom_->GravityForce() : Physics::Gravity(); }

Vec3 GravityMotor::CurrentRealGravity() const { return useCustomGravity && custom_ ? custom_->GravityRealForce() : Physics::Gravity(); }

// With up at (0, 1, 0), turning (0, -1, 0) by 90 degrees about z gives (1, 0, 0).
Vec3 GravityMotor::MotorRight() const { return AngleAxis(90, {0, 0, 1}) * -motorUp_; }

Vec3 GravityMotor::MotorForward() const { return AngleAxis(-90, {1, 0, 0}) * -motorUp_; }

void GravityMotor::SetGravityRotate() {
    const Vec3 down = Normalised(CurrentGravity());
    // Without gravity there is no direction to derive, so the object's own up is used.
    motorUp_ = down == Vec3() ? GetObject().Up() : -down;
    gravityRotate_ = Quat(Vec3(0, 1, 0), motorUp_);
}

// ---- Velocity

Vec3 GravityMotor::WorldVelocity() const {
    // The paused body stands still, so the velocity it had is reported instead.
    if (rate_ == 0) return pausedVelocity_.value_or(Vec3());
    // Undoes the scaling of `SetWorldVelocity`: a body that moves at 2 m/s at rate 0.5 has a
    // velocity of 4. The lower limit keeps the quotient finite, and the sign of the rate is
    // preserved.
    return body ? body->Velocity() / std::copysign(std::max(std::abs(rate_), slowestRate), rate_) : Vec3();
}

void GravityMotor::SetWorldVelocity(Vec3 velocity) {
    if (rate_ != 0) {
        pausedVelocity_.reset();
    } else if (!pausedVelocity_) {
        // During a pause, a velocity is stored only if none is held yet. The zero that `SetFrozen`
        // sets therefore doesn't replace the one that `Resume` brings back.
        pausedVelocity_ = velocity;
    }
    if (body && !body->IsKinematic()) body->SetVelocity(velocity * rate_);
}

void GravityMotor::SetLocalVelocityOn(int axis, float value) {
    Vec3 local = LocalVelocity();
    local[axis] = value;
    SetLocalVelocity(local);
}

void GravityMotor::AddVelocity(Vec2 move, float deltaTime) {
    SetLocalVelocity(LocalVelocity() + Vec3(move.x, 0, move.y) * (deltaTime * rate_));
}

Quat GravityMotor::VeRotate(Vec3 worldDir) const { return Quat(Vec3(LocalVelocity().x > 0 ? 1 : -1, 0, 0), worldDir); }

// ---- Input and external influences

void GravityMotor::SetInput(Vec2 inputXZ) {
    SetPushVe(inputXZ);
    // The length of the input counts here, while the other overload normalises it. At a maximum
    // speed of 4, (0.3, 0.4) gives 2 m/s here, but the same direction gives 4 there.
    desiredVelocity_ = Vec3(inputXZ.x, 0, inputXZ.y) * MaxMoveSpeed();
}

void GravityMotor::SetInput(Vec3 inputXYZ) {
    SetPushVe({inputXYZ.x, inputXYZ.z});
    desiredVelocity_ = Normalised(inputXYZ) * MaxMoveSpeed();
}

void GravityMotor::SetPushVe(Vec2 push) {
    pushVe_ = push;
    if (!Equal(push, {})) lastPushVe_ = push;
}

bool GravityMotor::MovesByItself() const {
    const Vec3 local = LocalVelocity();
    // A character that stands without input also passes, since both sides are zero.
    return Equal(Vec3(local.x, 0, local.z), desiredVelocity_);
}

int GravityMotor::AddOrUpdateExternalVelocity(int key, Vec3 velocity) {
    // Removing the old entry first keeps one velocity per key, so an update replaces the value
    // instead of adding to it.
    RemoveExternalVelocity(key);
    outside_.byKey.emplace_back(key, velocity);
    return key;
}

void GravityMotor::RemoveExternalVelocity(int key) {
    std::erase_if(outside_.byKey, [key](const auto& entry) { return entry.first == key; });
}

void GravityMotor::AddExternalVelocityThisFixed(Vec3 velocity) {
    // Offers within a step don't add up. Of 2 and 3 m/s, only 3 is used, and then reset.
    if (SquaredLength(velocity) > SquaredLength(outside_.strongestOffer)) outside_.strongestOffer = velocity;
}

// ---- Time scale, pause and freeze

void GravityMotor::SetTimeScale(std::optional<float> scale, int priority) {
    // Must be read before the rate changes, because `WorldVelocity` divides by the current one.
    const Vec3 velocity = WorldVelocity();
    ITimeScaleObj::SetTimeScale(scale, priority);
    const float before = std::exchange(rate_, TimeScaleRate());

    if (rate_ != before) {
        if (rate_ == 0) {
            Pause(velocity);
        } else if (before == 0) {
            Resume();
        } else {
            // Writes the same velocity at the new rate: 4 m/s reaches the body as 2 after a change
            // from 1 to 0.5.
            SetWorldVelocity(velocity);
        }
    }
    ScaleMass();
}

void GravityMotor::Pause(Vec3 velocity) {
    // The rate is already 0 here, so `WorldVelocity` answers from this value. It has to be set
    // before `RecordTempVe` stores the velocity.
    pausedVelocity_ = velocity;
    RecordTempVe();
    LockBody();
    StopBody();
}

void GravityMotor::Resume() {
    if (pausedVelocity_) SetWorldVelocity(*pausedVelocity_);
    // Comes last, so that the velocity in `tempVe_` wins. This is how a `SetPush` during the pause
    // takes effect.
    GravityMotor::FrozenRecovery();
}

// Increases the mass of a slowed body, so that collisions with others have the same effect as at full speed.
void GravityMotor::ScaleMass() {
    if (!body) return;
    if (!unscaledMass_) unscaledMass_ = body->Mass();
    // Mass 2 at rate 0.5 becomes 8. At half the speed, the kinetic energy is then the same as
    // before. The fixed mass at rate 0 avoids a division by zero.
    body->SetMass(rate_ == 0 ? immovableMass : *unscaledMass_ / rate_ / rate_);
}

void GravityMotor::SetFrozen() {
    RecordTempVe();
    LockBody();
    SetLocalVelocity({});
}

void GravityMotor::FrozenRecovery() {
    UnlockBody();
    if (const std::optional<Vec3> held = std::exchange(tempVe_, std::nullopt)) SetLocalVelocity(*held);
}

void GravityMotor::RecordTempVe() {
    // Only the first velocity is kept, so a second stop doesn't overwrite it with the zero of the
    // first.
    if (!tempVe_) tempVe_ = LocalVelocity();
}

void GravityMotor::SetPush(Vec3 worldVelocity) {
    if (tempVe_) {
        // While a velocity is held, the push replaces it and moves the body only after the
        // release.
        tempVe_ = TransToLocalDir(worldVelocity);
    } else {
        SetWorldVelocity(worldVelocity);
    }
}

void GravityMotor::LockBody() {
    if (!body) return;
    // Only the first call stores the locks. A second would store `All`, and the body would stay
    // locked after `UnlockBody`.
    if (!heldLocks_) heldLocks_ = body->Locks();
    body->SetLocks(AxisLocks::All);
}

void GravityMotor::UnlockBody() {
    const std::optional<AxisLocks> held = std::exchange(heldLocks_, std::nullopt);
    if (held && body) body->SetLocks(*held);
}

void GravityMotor::StopBody() {
    if (!body || body->IsKinematic()) return;
    body->SetVelocity({});
    body->SetSpin({});
}

}  // namespace tallivar
