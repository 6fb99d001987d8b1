#pragma once

#include "game/battle/character/motion/CharacterMotor.h"

namespace tallivar {

// Gives a character this velocity along the ground for the next step, and spares that step its friction. It keeps rising or falling.
inline void DriveLevel(CharacterMotor& motor, Vec3 worldVelocity) {
    const Vec3 local = motor.TransToLocalDir(worldVelocity);
    motor.SetLocalVelocity({local.x, motor.LocalVelocity().y, local.z});
    motor.SetHasAddSpeed(true);
}

inline void StopLevel(GravityMotor& motor) { motor.SetLocalVelocity({0, motor.LocalVelocity().y, 0}); }

}  // namespace tallivar
