#pragma once

#include "engine/core/Math.h"
#include "engine/core/Ref.h"
#include "engine/core/curves/Curve.h"

namespace tallivar {

class SceneObject;

// Tells a projectile's move components how to fly. Each reads the fields that it needs; angles are degrees about y.
struct ProjectileComponent_MoveData {
    static void Describe(Fields<ProjectileComponent_MoveData>& f);

    Vec3 Position, Direction;
    bool startRotationNotCombieToDirection = false;
    float Speed = 0;
    float lifeTime = 0;  // paces the path, and never ends the projectile

    // Arcs
    float maxHeight = 0;
    Vec3 targetPoint;
    float paraAngleOffset = 0;

    // Boomerangs
    float returnAddSpeed = 0, offsetRange = 0;

    // Chasing; the rotation is radians a second
    float chasingDelay = 0, chasingTargetRotationSpeed = 0;

    // Following and orbiting
    Ref<SceneObject> bindTransform;
    float rotateRadiusValue = 0;
    Curve rotateCurve;  // none while it is empty
    float rotateAngleSpeed = 0;
    float startOffset = 0.5f;
    float startTimeElapsed = 0, multiStartAngleDelta = 0, index = 0;
};

// Tells a projectile's rotate component how to turn it.
struct ProjectileComponent_RotateData {
    static void Describe(Fields<ProjectileComponent_RotateData>& f);

    Vec3 rotateVec{1, 0, 0}, flipVec{1, 0, 0};
    bool isNeedFlipX = false;
};

}  // namespace tallivar
