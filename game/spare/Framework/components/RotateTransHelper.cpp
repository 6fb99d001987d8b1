/*
 * Computes a rotation from a force in two stages. `AxisSet` prepares the turns that bring the look
 * axis onto up and onto forward, and `LookQuaSet` applies them to the force to get the two
 * directions for `LookRotation`.
 */
#include "game/spare/Framework/components/RotateTransHelper.h"

#include "engine/core/fields/Fields.h"

namespace tallivar {
namespace {

constexpr Vec3 up{0, 1, 0}, forward{0, 0, 1};

Quat TurnOnto(Vec3 from, Vec3 to, Vec3 axisIfParallel) {
    // Parallel vectors have a zero cross product and so define no axis. Turning (0, -1, 0) onto up
    // then becomes a half turn about forward.
    const Vec3 axis = glm::cross(from, to);
    return AngleAxis(AngleBetween(from, to), Equal(axis, Vec3(0)) ? axisIfParallel : axis);
}

}  // namespace

void RotateTransHelper::Describe(Fields<RotateTransHelper>& f) {
    f("vectorType", &RotateTransHelper::vectorType);
    f("rotationSpeed", &RotateTransHelper::rotationSpeed);
    f("lookAxis", &RotateTransHelper::lookAxis);
}

void RotateTransHelper::AxisSet() {
    // Removes the locked axis: LockY gives (1, 0, 1).
    const Vec3 free(vectorType != VectorType::LockX, vectorType != VectorType::LockY, vectorType != VectorType::LockZ);
    toUp_ = TurnOnto(lookAxis * free, up, forward);
    toForward_ = TurnOnto(lookAxis * free, forward, up);
}

Quat RotateTransHelper::LookQuaSet(Vec3 currentForce) const {
    return LookRotation(vectorType == VectorType::LockZ ? forward : toForward_ * currentForce,
                        vectorType == VectorType::LockY ? up : toUp_ * currentForce);
}

}  // namespace tallivar
