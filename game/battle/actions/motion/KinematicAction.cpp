/*
 * Switches the character's body between kinematic and dynamic. ResetAction only undoes a switch
 * made through SetIsOn, so a body that other code made kinematic stays so.
 */
#include "game/battle/actions/motion/KinematicAction.h"

#include "engine/core/fields/Fields.h"
#include "engine/physics/Body.h"
#include "game/battle/character/CharacterTotalController.h"

namespace tallivar {

bool KinematicAction::IsOn() const { return Total() && Total()->Need<Body>().IsKinematic(); }

void KinematicAction::SetIsOn(bool isOn) {
    if (!Total()) return;
    Total()->Need<Body>().SetKinematic(isOn);
    hasSwitchedOn_ = isOn;
}

void KinematicAction::ResetAction() {
    if (hasSwitchedOn_) SetIsOn(false);
}
REGISTER(KinematicAction);

}  // namespace tallivar
