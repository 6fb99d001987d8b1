// The motors that differ from their base in one thing.
#pragma once

#include "game/battle/character/motion/CharacterMotor.h"

namespace tallivar {

// For a character that floats: the stick points sideways and up, and it gathers speed by `addMoveSpeed` a second.
class CharacterFloatMotor : public CharacterMotor {
public:
    void AddMoveVelocity(Vec2 worldMove, float deltaTime) override;
};

// For a character whose picture only rolls with its flight, and so keeps facing the camera.
class VelocityRotateMotor : public CharacterMotor {
public:
    static void Describe(Fields<VelocityRotateMotor>& f);

    bool isFront = false;  // it looks to the right

    void SetVelocityRotate() { isFront = LocalVelocity().x > 0; }
    Quat VeRotate(Vec3 worldDir) const override;
};

// For a thing that lies flat in the air and steers towards a direction, as fast as `addSpeed` lets it turn.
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
