/*
 * Lists the fields of the movement and rotation data by name, so that code which works on
 * described fields can reach them without knowing the structs. Default values come from the
 * initialisers in the header.
 */
#include "game/battle/hit/projectiles/ProjectileRecords.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {

// Covers every member, in the order of the struct. A new member has to be added here too, or it
// stays invisible to code that goes through the description.
void ProjectileComponent_MoveData::Describe(Fields<ProjectileComponent_MoveData>& f) {
    using Data = ProjectileComponent_MoveData;
    f("Position", &Data::Position);
    f("Direction", &Data::Direction);
    f("startRotationNotCombieToDirection", &Data::startRotationNotCombieToDirection);
    f("Speed", &Data::Speed);
    f("lifeTime", &Data::lifeTime);
    f("maxHeight", &Data::maxHeight);
    f("targetPoint", &Data::targetPoint);
    f("paraAngleOffset", &Data::paraAngleOffset);
    f("returnAddSpeed", &Data::returnAddSpeed);
    f("offsetRange", &Data::offsetRange);
    f("chasingDelay", &Data::chasingDelay);
    f("chasingTargetRotationSpeed", &Data::chasingTargetRotationSpeed);
    // The only reference to a scene object in this record; the other fields are plain values or a
    // curve.
    f("bindTransform", &Data::bindTransform);
    f("rotateRadiusValue", &Data::rotateRadiusValue);
    f("rotateCurve", &Data::rotateCurve);
    f("rotateAngleSpeed", &Data::rotateAngleSpeed);
    f("startOffset", &Data::startOffset);
    f("startTimeElapsed", &Data::startTimeElapsed);
    f("multiStartAngleDelta", &Data::multiStartAngleDelta);
    f("index", &Data::index);
}

void ProjectileComponent_RotateData::Describe(Fields<ProjectileComponent_RotateData>& f) {
    f("rotateVec", &ProjectileComponent_RotateData::rotateVec);
    f("flipVec", &ProjectileComponent_RotateData::flipVec);
    f("isNeedFlipX", &ProjectileComponent_RotateData::isNeedFlipX);
}

}  // namespace tallivar
