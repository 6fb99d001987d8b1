/*
 * Turns a sensor around its parent at the distance it had when `Init` first measured it.
 * `CheckToRay` turns it to the character's heading if `autoFlip` is set, and `RotateRay` can also
 * be called directly to aim it.
 */
#include "game/battle/character/senses/SteerableDetections.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/character/motion/GravityMotor.h"

namespace tallivar {

template <class Base>
void SteerableDetection<Base>::Describe(Fields<SteerableDetection>& f) {
    f("autoFlip", &SteerableDetection::autoFlip);
    f("ignoreX", &SteerableDetection::ignoreX);
    f("ignoreZ", &SteerableDetection::ignoreZ);
    f("autoCheck", &SteerableDetection::autoCheck);
    f("changeTransform", &SteerableDetection::changeTransform);
}

// Measures the distance only once, because a later rotation may have moved the object to its parent's origin.
template <class Base>
void SteerableDetection<Base>::Init() {
    if (offsetMagnitude_ == 0) offsetMagnitude_ = glm::length(ChangeTransform().LocalPosition());
}

template <class Base>
void SteerableDetection<Base>::RotateRay(Vec3 direction) {
    const Vec3 along = Normalised(direction);
    // The extra quarter turn lays the object's x axis along the direction, instead of its forward
    // axis. A zero direction keeps the old rotation.
    if (along != Vec3()) ChangeTransform().SetRotation(LookRotation(along) * AngleAxis(-90, {0, 1, 0}));
    // For a start offset of (3, 0, 4) the distance is 5, so the direction (0, 0, 2) gives the
    // position (0, 0, 5).
    ChangeTransform().SetLocalPosition(along * offsetMagnitude_);
}

template <class Base>
bool SteerableDetection<Base>::CheckToRay(GravityMotor* motor) {
    if (!autoFlip) return autoCheck;
    if (!motor) return false;
    const Vec3 heading = this->Heading(*motor);
    // An ignored axis blocks the turn but not the cast, which then uses the old direction.
    const bool isIgnored = (ignoreX && heading.x != 0) || (ignoreZ && heading.z != 0);
    if (!isIgnored) RotateRay(heading);
    return autoCheck;
}

// The template's members are defined in this source file, so each base class needs an
// instantiation here.
template class SteerableDetection<RayDetectionRangeSensor>;
template class SteerableDetection<RayDetectionRaySensor>;
REGISTER(DetectionRange3DToCustom);
REGISTER(DetectionRay3DToCustom);

}  // namespace tallivar
