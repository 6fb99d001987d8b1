#include "game/battle/character/motion/gravity/CustomGravityRigidbody.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/physics/Body.h"
#include "game/battle/character/motion/gravity/GravityCenter.h"

namespace tallivar {
namespace {

// Returns 1 for the locked axis and 0 for the others.
Vec3 LockedAxis(TurnAxis type) { return {type == TurnAxis::LockX, type == TurnAxis::LockY, type == TurnAxis::LockZ}; }

// Returns the rotation from one direction to another. If both are on one line, it rotates about the fallback axis.
Quat TurnOnto(Vec3 from, Vec3 to, Vec3 fallbackAxis) {
    const Vec3 axis = glm::cross(from, to);
    return AngleAxis(AngleBetween(from, to), Equal(axis, {}) ? fallbackAxis : Normalised(axis));
}

}  // namespace

void CustomGravityRigidbody::Describe(Fields<CustomGravityRigidbody>& f) {
    f("needGravity", &CustomGravityRigidbody::needGravity);
    f("hasGravityRate", &CustomGravityRigidbody::hasGravityRate);
    f("gravityRate", &CustomGravityRigidbody::gravityRate);
    f("gravityOffset", &CustomGravityRigidbody::gravityOffset);
    f("centerOffset", &CustomGravityRigidbody::centerOffset);
    f("isRotate", &CustomGravityRigidbody::isRotate);
    f("rotationSpeed", &CustomGravityRigidbody::rotationSpeed);
    f("lookAxis", &CustomGravityRigidbody::lookAxis);
    f("vectorType", &CustomGravityRigidbody::vectorType);
}
REGISTER(CustomGravityRigidbody);

void CustomGravityRigidbody::OnCreated() {
    const Vec3 axis = lookAxis * (1.f - LockedAxis(vectorType));
    lookToUp_ = TurnOnto(axis, {0, 1, 0}, {0, 0, 1});
    lookToForward_ = TurnOnto(axis, {0, 0, 1}, {0, 1, 0});
    currentDir_ = GetObject().Rotation();
    motor_ = Get<GravityMotor>();
    body_ = Get<Body>();
    if (body_) body_->SetUsesGravity(false);
}

Vec3 CustomGravityRigidbody::CenterPos() const { return GetObject().ToWorld(centerOffset); }

// ---- Gravity

void CustomGravityRigidbody::SetGravityForce(Vec3 addForce, int depth, float distance) {
    const bool isFarther = depth == offerDepth_ && offerDistance_ && *offerDistance_ < distance;
    if (Equal(addForce, {}) || depth < offerDepth_ || isFarther) return;
    offer_ = addForce;
    offerDepth_ = depth;
    offerDistance_ = distance;
}

void CustomGravityRigidbody::EmptySlot() {
    offer_ = {};
    offerDepth_ = 0;
    offerDistance_.reset();
}

void CustomGravityRigidbody::ClearForceState() {
    EmptySlot();
    force_ = {};
    offsetQua_.reset();
}

void CustomGravityRigidbody::OnStep() {
    if (GravityCenter::UpdateFixed()) Update(Time::Delta());
}

void CustomGravityRigidbody::OnFrame() {
    if (!GravityCenter::UpdateFixed()) Update(Time::Delta());
}

void CustomGravityRigidbody::Update(float deltaTime) {
    if (body_ && body_->IsKinematic()) return;
    force_ = FromAngles(gravityOffset) * offer_;
    Rotation(force_, deltaTime);
    EmptySlot();
    if (!needGravity || !motor_) return;
    const float rate = motor_->CurrentTimeRate();
    motor_->AddOrUpdateExternalForce(GravityForce() * (rate * rate));
}

// ---- Rotation

void CustomGravityRigidbody::Rotation(Vec3 force, float deltaTime) {
    offsetQua_.reset();
    if (Equal(force, {})) return;
    const Quat look = LookQuaSet(force);
    offsetQua_ = std::exchange(currentDir_, look) * glm::inverse(look);
    if (isRotate && rotationSpeed != 0) RotationChange(look, deltaTime);
}

Quat CustomGravityRigidbody::LookQuaSet(Vec3 force) const {
    const Vec3 forward = vectorType == TurnAxis::LockZ ? Vec3(0, 0, 1) : lookToForward_ * force;
    const Vec3 up = vectorType == TurnAxis::LockY ? Vec3(0, 1, 0) : lookToUp_ * force;
    return LookRotation(forward, up);
}

void CustomGravityRigidbody::RotationChange(Quat target, float deltaTime) {
    SceneObject& object = GetObject();
    const Quat current = object.Rotation();
    const Quat nearSide = glm::dot(current, target) < 0 ? -target : target;
    const float share = Clamp01(rotationSpeed * deltaTime);
    const Quat turned = glm::normalize(current * (1 - share) + nearSide * share);
    if (centerOffset != Vec3()) object.SetPosition(object.Position() + current * centerOffset - turned * centerOffset);
    object.SetRotation(turned);
}

Quat CustomGravityRigidbody::GetLockQua(Quat rotation) const {
    return vectorType == TurnAxis::None ? rotation : FromAngles(ToAngles(rotation) * LockedAxis(vectorType));
}

void CustomGravityRigidbody::RotationNow(Quat rotation) { GetObject().SetRotation(rotation); }

float CustomGravityRigidbody::Angle() const {
    const float cosine = std::abs(glm::dot(currentDir_, AngleAxis(1, {0, 1, 0})));
    return cosine > 1 - 1e-6f ? 0 : Degrees(2 * std::acos(cosine));
}

}  // namespace tallivar
