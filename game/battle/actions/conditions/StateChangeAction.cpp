#include "game/battle/actions/conditions/StateChangeAction.h"

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/looks/BaseParameters.h"

namespace tallivar {

void StateChangeAction::StateChange(float stateValue) {
    if (StateMachine* machine = Total() ? Total()->Animator() : nullptr) machine->SetFloat(BaseParameters::StateID, stateValue);
}
REGISTER(StateChangeAction);

}  // namespace tallivar
