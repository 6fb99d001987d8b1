#include "game/battle/actions/conditions/ParameterStateAction.h"

#include <algorithm>

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "game/battle/character/CharacterTotalController.h"

namespace tallivar {

void ParameterStateAction::EnterParameterState(std::uint32_t parameterHash, int state) {
    parameterHash_ = parameterHash;
    StateMachine* machine = Total() ? Total()->Animator() : nullptr;
    const auto isThatInt = [&](const MachineValue& value) { return value.hash == parameterHash && value.kind == MachineValue::Kind::Int; };
    if (machine && std::ranges::any_of(machine->Values(), isThatInt)) machine->SetInt(parameterHash, state);
}
REGISTER(ParameterStateAction);

}  // namespace tallivar
