#pragma once

#include "engine/animation/figures/Facing.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/character/motion/GravityMotor.h"

namespace tallivar {

// Lets a character's model look to the side that he is heading for. A step straight towards us, or away, changes nothing.
inline void SetAnimFlip(SceneObject& model, const GravityMotor& motor) {
    const float sideways = motor.CurrentDir().x;
    if (sideways != 0) model.SetLocalRotation(sideways < 0 ? facingLeft : facingRight);
}

}  // namespace tallivar
