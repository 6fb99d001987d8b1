#pragma once

#include "engine/animation/machines/StateMachine.h"
#include "game/battle/character/looks/BaseParameters.h"

namespace tallivar {

// Functions that check what a character is doing, by the tags of its current states.

// Returns whether the character is standing or walking, and so is free to start any action.
inline bool IsIdle(const StateMachine& machine) { return machine.Main().tag == BaseParameters::IdleID; }

// Returns whether the character is dead, knocked back or stunned, or will be after the state machine's next update.
inline bool IsOverpowered(const StateMachine& machine) {
    return machine.GetBool(BaseParameters::DiedID) || machine.GetBool(BaseParameters::TumbleID) ||
           machine.GetBool(BaseParameters::PassiveStateID);
}

inline bool IsAttacking(const StateMachine& machine, int layer) {
    constexpr std::uint32_t attackTag = NameHash("attack");
    return machine.Main(layer).tag == attackTag;
}

inline bool IsAttackingOnAnyLayer(const StateMachine& machine) {
    for (int layer = 0; layer < machine.LayerCount(); ++layer) {
        if (IsAttacking(machine, layer)) return true;
    }
    return false;
}

}  // namespace tallivar
