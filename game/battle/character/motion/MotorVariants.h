// Small variants of the motors.
#pragma once

#include "game/battle/character/motion/CharacterMotor.h"

namespace tallivar {

// A motor for floating characters. The stick moves them sideways and vertically, with an acceleration of `addMoveSpeed`.
class CharacterFloatMotor : public CharacterMotor {
public:
    void AddMoveVelocity(Vec2 worldMove, float deltaTime) override;
};

// A motor for characters whose picture always faces the camera, and so rotates only about the z axis.
class VelocityRotateMotor : public CharacterMotor {
public:
    static void Describe(Fields<VelocityRotateMotor>& f);

    bool isFront = false;  // true while facing right

    void SetVelocityRotate() { isFront = LocalVelocity().x > 0; }
    Quat VeRotate(Vec3 worldDir) const override;
};

// A motor for objects that lie flat in the air and steer towards a direction. `addSpeed` limits how fast their velocity changes.
class ScissorMotor : public GravityMotor {
public:
    static void Describe(Fields<ScissorMotor>& f);

    FloatNumeric maxMoveSpeed;
    FloatNumeric addSpeed;

    void AddMoveVelocity(Vec3 worldMove, float deltaTime) { AddSpeed(TransToLocalDir(worldMove), deltaTime); }
    void AddSpeed(Vec3 localMove, float deltaTime);
    Quat VeRotate(Vec3 worldDir) const override { return LookRotation({0, -1, 0}, worldDir); }
};

}  // namespace tallivar
