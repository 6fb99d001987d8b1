// Functions for the side that a character's model faces. The model is the object of the character's figure.
#pragma once

#include "engine/animation/figures/Facing.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/character/motion/GravityMotor.h"

namespace tallivar {

// Returns +1 if the model faces right, and -1 if it faces left.
inline int FlipDir(const SceneObject& model) { return static_cast<int>(FacingSign(model.LocalRotation())); }

// Returns the side that the model faces, as a direction in the world.
inline Vec3 MotorDir(const SceneObject& model, const GravityMotor& motor) { return motor.TransToWorldDir(Vec3(FlipDir(model), 0, 0)); }

// Returns +1 for a direction to the right and -1 for one to the left, or 0 if it leads almost straight towards the camera or away from it.
inline float SideOf(float x, float z) {
    constexpr float leastShare = 0.15f;
    return x == 0 || x * x < leastShare * leastShare * (x * x + z * z) ? 0 : std::copysign(1.f, x);
}

// Turns the model to the right if `side` is positive, and to the left if it is negative. 0 changes nothing.
inline void FaceSide(SceneObject& model, float side) {
    if (side != 0) model.SetLocalRotation(side < 0 ? facingLeft : facingRight);
}

// Turns a model that faces left to the right, and one that faces right to the left.
inline void SetAnimFlip(SceneObject& model) { FaceSide(model, -FacingSign(model.LocalRotation())); }

// Turns the model to the same side as another one.
inline void SetAnimFlip(SceneObject& model, const SceneObject& other) { model.SetLocalRotation(other.LocalRotation()); }

// Turns the model to the left or right, as the motor's current direction leads.
inline void SetAnimFlip(SceneObject& model, const GravityMotor& motor) { FaceSide(model, motor.CurrentDir().x); }

// Sets the motor's direction, and turns the model to the left or right accordingly.
inline void SetAnimFlip(SceneObject& model, GravityMotor& motor, Vec3 worldDir) {
    const Vec3 local = motor.TransToLocalDir(worldDir);
    motor.SetCurrentDir({local.x, 0, local.z});
    FaceSide(model, local.x);
}

}  // namespace tallivar
