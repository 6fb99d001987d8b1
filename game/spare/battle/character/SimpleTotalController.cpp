/*
 * Passes a time scale on to a character's motor and figure, skipping whichever is missing, and
 * resets both later.
 */
#include "game/spare/battle/character/SimpleTotalController.h"

#include "engine/animation/figures/Figure.h"
#include "engine/core/fields/Fields.h"
#include "game/battle/character/motion/CharacterMotor.h"

namespace tallivar {

void SimpleTotalController::Describe(Fields<SimpleTotalController>& f) {
    f.Base<CharacterTotalController>();
    f("anima", &SimpleTotalController::anima);
}
REGISTER(SimpleTotalController);

void SimpleTotalController::TimeScale(float timeScale) {
    // Returning here also leaves the flag and an earlier scale as they are.
    if (timeScale == 0) return;
    isTimeScale_ = true;
    if (motor) motor->SetTimeScale(timeScale, 0);
    if (anima) anima->timeScale = timeScale;
}

void SimpleTotalController::StopTimeScale() {
    isTimeScale_ = false;
    if (motor) motor->ClearTimeScale();
    // The figure goes back to 1, not to its scale before the call.
    if (anima) anima->timeScale = 1;
}

}  // namespace tallivar
