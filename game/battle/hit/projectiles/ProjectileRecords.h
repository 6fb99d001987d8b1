#pragma once

#include "engine/core/Math.h"
#include "engine/core/Ref.h"
#include "engine/core/curves/Curve.h"

namespace tallivar {

class SceneObject;

// Parameters for the movement of a projectile. Each move component reads the fields that it needs. Angles are in degrees about the y axis.
struct ProjectileComponent_MoveData {
    static void Describe(Fields<ProjectileComponent_MoveData>& f);

    Vec3 Position, Direction;
    bool startRotationNotCombieToDirection = false;
    float Speed = 0;
    float lifeTime = 0;  // time in which the path is completed; doesn't end the projectile

    // For projectiles that fly in an arc: its height and its end
    float maxHeight = 0;
    Vec3 targetPoint;
    float paraAngleOffset = 0;

    // For boomerangs: the deceleration in m/s², and the random deviation from the direction in degrees
    float returnAddSpeed = 0, offsetRange = 0;

    // For projectiles that chase a target: seconds before the chase begins, and turning speed in radians per second
    float chasingDelay = 0, chasingTargetRotationSpeed = 0;

    // For projectiles that follow or orbit an object: this is the object
    Ref<SceneObject> bindTransform;
    float rotateRadiusValue = 0;
    Curve rotateCurve;  // factor for the radius of an orbit during `lifeTime`; ignored if empty
    float rotateAngleSpeed = 0;
    float startOffset = 0.5f;
    float startTimeElapsed = 0, multiStartAngleDelta = 0, index = 0;
};

// Parameters for the rotation of a projectile.
struct ProjectileComponent_RotateData {
    static void Describe(Fields<ProjectileComponent_RotateData>& f);

    Vec3 rotateVec{1, 0, 0}, flipVec{1, 0, 0};
    bool isNeedFlipX = false;
};

}  // namespace tallivar
