// Which way a character's model faces. The model is the object of its figure.
#pragma once

#include "engine/animation/figures/Facing.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/character/motion/GravityMotor.h"

namespace tallivar {

// +1 for right, -1 for left.
inline int FlipDir(const SceneObject& model) { return static_cast<int>(FacingSign(model.LocalRotation())); }

// The same as a direction in the world.
inline Vec3 MotorDir(const SceneObject& model, const GravityMotor& motor) { return motor.TransToWorldDir(Vec3(FlipDir(model), 0, 0)); }

// The side to which a direction along the ground clearly points: +1 or -1, and 0 if it goes almost straight into or out of the picture.
inline float SideOf(float x, float z) {
    constexpr float leastShare = 0.15f;
    return x == 0 || x * x < leastShare * leastShare * (x * x + z * z) ? 0 : std::copysign(1.f, x);
}

// Turns it to the side with this sign. At 0 it stays as it is.
inline void FaceSide(SceneObject& model, float side) {
    if (side != 0) model.SetLocalRotation(side < 0 ? facingLeft : facingRight);
}

// Turns it round.
inline void SetAnimFlip(SceneObject& model) { FaceSide(model, -FacingSign(model.LocalRotation())); }

// Turns it to the side that another model faces.
inline void SetAnimFlip(SceneObject& model, const SceneObject& other) { model.SetLocalRotation(other.LocalRotation()); }

// Turns it to the side that the motor is heading for.
inline void SetAnimFlip(SceneObject& model, const GravityMotor& motor) { FaceSide(model, motor.CurrentDir().x); }

// Heads the motor that way first.
inline void SetAnimFlip(SceneObject& model, GravityMotor& motor, Vec3 worldDir) {
    const Vec3 local = motor.TransToLocalDir(worldDir);
    motor.SetCurrentDir({local.x, 0, local.z});
    FaceSide(model, local.x);
}

}  // namespace tallivar
