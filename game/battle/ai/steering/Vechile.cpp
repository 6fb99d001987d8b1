/*
 * Turns the summed forces of an object's steering behaviours into velocity, movement and rotation.
 * A moving controller first computes the velocity change for the frame, then turns the object
 * along its velocity, then adds the change and moves. The panel variant replaces the step from
 * velocity to rotation, using two turns that it prepares on creation.
 */
#include "game/battle/ai/steering/Vechile.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "game/battle/ai/steering/Steering.h"

namespace tallivar {
namespace {

constexpr Vec3 worldUp{0, 1, 0}, worldForward{0, 0, 1};

// Parallel vectors have a zero cross product, which gives no axis. For opposite vectors
// `spareAxis` carries the half turn, so it must be perpendicular to them. For equal ones the angle
// is 0 and the axis doesn't matter.
Quat TurnFromTo(Vec3 from, Vec3 to, Vec3 spareAxis) {
    const Vec3 axis = glm::cross(from, to);
    return AngleAxis(AngleBetween(from, to), Equal(axis, Vec3(0)) ? spareAxis : Normalised(axis));
}

}  // namespace

Vec3 WithoutAxis(Vec3 vector, LockedAxis axis) {
    if (axis != LockedAxis::None) vector[static_cast<int>(axis) - 1] = 0;
    return vector;
}

void Vechile::Describe(Fields<Vechile>& f) {
    f("currentForce", &Vechile::currentForce);
    f("maxSpeed", &Vechile::maxSpeed);
    f("rotationSpeed", &Vechile::rotationSpeed);
    f("mass", &Vechile::mass);
    f("maxForce", &Vechile::maxForce);
    f("computeInterval", &Vechile::computeInterval);
    f("vectorType", &Vechile::vectorType);
}
REGISTER(Vechile);

void Vechile::OnStarted() {
    const std::vector<Steering*> found = GetObject().GetAll<Steering>();
    steerings.assign(found.begin(), found.end());
}

void Vechile::ComputeFinalForce() {
    std::erase_if(steerings, [](const Ref<Steering>& steering) { return !steering; });
    finalForce = Vec3(0);
    for (const Ref<Steering>& steering : steerings) {
        if (steering->Enabled() && steering->vehicle) finalForce += steering->GetForce(vectorType);
    }
    // Tested before the locked axis is removed, so forces that act along that axis alone don't
    // stop the vehicle.
    if (Equal(finalForce, Vec3(0))) currentForce = Vec3(0);
    VectorSet();
    finalForce = ClampLength(finalForce, maxForce) / mass;
}

// The force is added once per frame, regardless of the frame's duration.
void LocomotionController::OnFrame() {
    ComputeFinalForce();
    SceneObject& object = GetObject();
    if (rotationSpeed != 0 && !Equal(currentForce, Vec3(0))) {
        const Quat from = object.Rotation(), to = RotationAlong(currentForce);
        // A quaternion and its negative are the same rotation, so the sign is flipped where needed
        // to blend the shorter way. A `rotationSpeed` of 1 or more finishes the turn in one frame.
        object.SetRotation(glm::normalize(glm::lerp(from, glm::dot(from, to) < 0 ? -to : to, Clamp01(rotationSpeed))));
    }
    currentForce = ClampLength(currentForce + finalForce, maxSpeed);
    object.SetPosition(object.Position() + currentForce * Time::Delta());
}
REGISTER(LocomotionController);

void PanelmotionController::Describe(Fields<PanelmotionController>& f) {
    f.Base<Vechile>();
    f("lookAxis", &PanelmotionController::lookAxis);
}
REGISTER(PanelmotionController);

void PanelmotionController::OnCreated() {
    const Vec3 axis = WithoutAxis(lookAxis, vectorType);
    lookToUp_ = TurnFromTo(axis, worldUp, worldForward);
    lookToForward_ = TurnFromTo(axis, worldForward, worldUp);
}

Quat PanelmotionController::RotationAlong(Vec3 velocity) const {
    // With LockZ and the look axis (1, 0, 0), a velocity of (1, 0, 0) becomes the up direction (0,
    // 1, 0). The object then stays unrotated, with its x axis along the movement.
    return LookRotation(vectorType == LockedAxis::LockZ ? worldForward : lookToForward_ * velocity,
                        vectorType == LockedAxis::LockY ? worldUp : lookToUp_ * velocity);
}

Vec3 PanelmotionController::LookVector() const {
    return vectorType == LockedAxis::LockZ ? glm::conjugate(lookToUp_) * GetObject().Up()
                                           : glm::conjugate(lookToForward_) * GetObject().Forward();
}

}  // namespace tallivar
