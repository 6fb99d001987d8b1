/*
 * Switches a state machine to another animation by moving a single set flag.
 */
#include "game/spare/battle/character/looks/CharacterAnimation.h"

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {

REGISTER(CharacterAnimation);

void CharacterAnimation::PlayAnimation(std::string_view paramName) {
    isAttack_ |= paramName.starts_with("attack");
    StateMachine& machine = GetObject().NeedInChildren<StateMachine>();
    // Clearing comes first, so that playing the current animation again leaves its flag set.
    machine.SetBool(currentAnim_, false);
    machine.SetBool(paramName, true);
    currentAnim_ = paramName;
}

}  // namespace tallivar
