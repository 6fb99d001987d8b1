/*
 * Adds walking input and ground friction to the gravity motor. Input is turned into the motor's
 * local axes and stored, and the base class makes it the velocity in the next physics step. After
 * that, the same step brakes the result, unless friction is off or has been suspended for one
 * step. The ground sense supplies the normal and the surface, which decide how strong the braking
 * is and whether the character slides down a slope.
 */
#include "game/battle/character/motion/CharacterMotor.h"

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/render/Camera.h"
#include "game/battle/character/motion/GroundSmoothComponent.h"

namespace tallivar {
namespace {

Vec2 Shortened(Vec2 velocity, float by) { return MoveTowards(velocity, Vec2(), by); }

// Slows down a character on a steep slope. The deceleration across the slope is twice that down the slope, and the speed downhill is
// limited.
Vec2 BrakedOnSlide(Vec2 velocity, Vec2 levelDirection, float loss) {
    // `levelDirection` must have length 1. Its sign doesn't matter, because it enters the product
    // twice.
    const Vec2 across = levelDirection * glm::dot(velocity, levelDirection);
    const Vec2 downhill = velocity - across;
    constexpr float fastest = GroundSmoothComponent::maxFallSpeed;
    // At or above the limit, the speed along the slope is only cut to the limit. Below it, the
    // normal braking applies. For a loss of 0.5, a speed of 2 across the slope becomes 1, and 3
    // along it becomes 2.5 if that is below the limit.
    return Shortened(across, 2 * loss) + (glm::length(downhill) >= fastest ? ClampLength(downhill, fastest) : Shortened(downhill, loss));
}

}  // namespace

void CharacterMotor::Describe(Fields<CharacterMotor>& f) {
    f.Base<GravityMotor>();
    f("maxMoveSpeedBase", &CharacterMotor::maxMoveSpeedBase);
    f("addMoveSpeed", &CharacterMotor::addMoveSpeed);
    f("selfSmooth", &CharacterMotor::selfSmooth);
    f("isDefaultGround", &CharacterMotor::isDefaultGround);
    f("standsFirm", &CharacterMotor::standsFirm);
    f("closeGroundSmooth", &CharacterMotor::closeGroundSmooth);
    f("needFriction", &CharacterMotor::needFriction);
}
REGISTER(CharacterMotor);

void CharacterMotor::OnCreated() {
    GravityMotor::OnCreated();
    // The base class has to run first, because it finds the body if none is set.
    if (body && body->IsKinematic()) enable_ = false;
}

void CharacterMotor::OnStep() {
    GravityMotor::OnStep();
    if (!IsRunning()) return;

    if (isDefaultGround) {
        // Repeated in each step, so that the height stays locked even if something else has set
        // the body's locks.
        ApplyDefaultGroundConstraint();
        if (LocalVelocity().y != 0) SetLocalVelocityY(0);
    }
    Brake();
    // Has to follow `Brake`, because `MovesByItself` compares the final velocity with the input. A
    // character that is pushed along differs from its input, and so doesn't count as on foot.
    if (body) body->SetOnFoot(standsFirm && MovesByItself());
}

void CharacterMotor::Brake() {
    if (!needFriction) return;
    // This is tested before `closeGroundSmooth`, so a suspended step is used up even while the
    // character is held. While `needFriction` is false, it is kept.
    if (stepsWithoutFriction_ > 0) {
        --stepsWithoutFriction_;
    } else if (!closeGroundSmooth) {
        GroundSlowdown(Time::step * CurrentTimeRate());
    }
}

void CharacterMotor::ClearMotionState() {
    GravityMotor::ClearMotionState();
    currentDir_ = {};
    stepsWithoutFriction_ = 0;
    ClearGroundSmooth();
    // The base class may have restored earlier locks of the body, so the height is locked after
    // it.
    if (isDefaultGround) ApplyDefaultGroundConstraint();
}

// ---- Walking

float CharacterMotor::MaxMoveSpeed() const {
    const float base = maxMoveSpeedBase.BaseValue();
    // A base of 5 allows 0.5 to 10, so a modified value of 14 gives 10.
    return Clamp(maxMoveSpeedBase.FinalValue(), 0.1f * base, 2 * base);
}

void CharacterMotor::AddVelocity(Vec2 move, float deltaTime) {
    // `deltaTime` only decides whether the call counts. Unlike the base version, this one replaces
    // the input rather than adding to the velocity.
    if (deltaTime <= 0) return;
    SetHasAddSpeed(true);
    AddMoveVelocity(move, deltaTime);
}

void CharacterMotor::AddMoveVelocity(Vec2 worldMove, float) {
    const Vec3 local = TransToLocalDir({worldMove.x, 0, worldMove.y});
    SetCurrentDir({local.x, 0, local.z});
    SetInput(Vec2(local.x, local.z));
}

void CharacterMotor::AddMotorVecity(Vec2 add, float deltaTime, bool isWorldMove) {
    if (!isWorldMove && Camera::Main()) add = Vec2(Camera::Main()->GetObject().Rotation() * Vec3(add, 0));
    AddMoveVelocity(add, deltaTime);
}

Routine CharacterMotor::PrintSpeed() {
    co_await EndOfFrame();
    if (body) Log::Info("{0}", glm::length(body->Velocity()));
}

// ---- Ground

void CharacterMotor::GetGroundSmooth(const RayHit& groundHit, Ref<GroundSmoothComponent> groundComponent) {
    // A stored normal also marks the character as standing on ground. It needs length 1 for the
    // projection in `LevelDirectionOfSlide`.
    groundNormal_ = Normalised(groundHit.normal);
    ground_ = groundComponent;
}

void CharacterMotor::ClearGroundSmooth() {
    groundNormal_.reset();
    ground_ = nullptr;
}

void CharacterMotor::ApplyDefaultGroundConstraint() {
    if (body) body->SetLocks(body->Locks() | AxisLocks::Y);
}

float CharacterMotor::AmendSlowDownSpeed() const {
    const float smooth = selfSmooth.FinalValue();
    return ground_ ? ground_->AmendSlowDownSpeed(smooth) : GroundSmoothComponent::AmendSlowDownSpeedFinal(smooth);
}

float CharacterMotor::AmendAddSpeed(float addSpeed) const {
    const float smooth = selfSmooth.FinalValue();
    return ground_ ? ground_->AmendAddSpeed(addSpeed, smooth) : GroundSmoothComponent::AmendAddSpeedFinal(addSpeed, smooth);
}

void CharacterMotor::GroundSlowdown(float deltaTime) {
    const Vec3 local = LocalVelocity();
    const Vec2 flat(local.x, local.z);
    // The default ground brings no normal, but still counts as ground.
    const bool isInTheAir = !groundNormal_ && !isDefaultGround;
    if (isInTheAir || Equal(flat, {})) return;

    const float braking = AmendSlowDownSpeed();
    const std::optional<Vec2> level = LevelDirectionOfSlide(braking);
    const Vec2 braked = level ? BrakedOnSlide(flat, *level, braking * deltaTime) : Shortened(flat, braking * deltaTime);
    SetLocalVelocity({braked.x, local.y, braked.y});
}

// Returns the horizontal direction across the slope, if gravity along the slope is stronger than the character's deceleration. Otherwise
// the character doesn't slide.
std::optional<Vec2> CharacterMotor::LevelDirectionOfSlide(float braking) const {
    const Vec3 normal = groundNormal_.value_or(Vec3(0, 1, 0));
    const Vec3 gravity = CurrentGravity();
    // Removes the part of gravity that presses into the ground. For the normal (0.6, 0.8, 0) and
    // the gravity (0, -10, 0), the rest is (4.8, -3.6, 0) with length 6, so the character slides
    // if its braking is below 6.
    const Vec3 pull = gravity - normal * glm::dot(gravity, normal);
    // On level ground the pull is zero, so this also keeps a zero vector from being normalised
    // below.
    if (SquaredLength(pull) <= braking * braking) return std::nullopt;

    const Vec3 level = TransToLocalDir(glm::cross(normal, pull));
    return Normalised(Vec2(level.x, level.z));
}

}  // namespace tallivar
