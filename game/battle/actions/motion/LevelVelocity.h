#pragma once

#include "game/battle/character/motion/CharacterMotor.h"

namespace tallivar {

// Sets a character's horizontal velocity for the next step, without friction. Its vertical velocity doesn't change.
inline void DriveLevel(CharacterMotor& motor, Vec3 worldVelocity) {
    const Vec3 local = motor.TransToLocalDir(worldVelocity);
    motor.SetLocalVelocity({local.x, motor.LocalVelocity().y, local.z});
    motor.SetHasAddSpeed(true);
}

inline void StopLevel(GravityMotor& motor) { motor.SetLocalVelocity({0, motor.LocalVelocity().y, 0}); }

}  // namespace tallivar
