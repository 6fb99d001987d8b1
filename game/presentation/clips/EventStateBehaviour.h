#pragma once

#include "engine/animation/machines/StateBehaviour.h"
#include "engine/core/Event.h"

namespace tallivar {

// Raises events when a state machine enters and leaves the state that this belongs to. It doesn't need a character, so effects can use it
// too.
class EventStateBehaviour final : public StateBehaviour {
public:
    Event<StateMachine&, const StateInfo&, int, EventStateBehaviour&> onStateEnter, onStateExit;

    void OnEnter(StateMachine& machine, const StateInfo& state, int layer) override { onStateEnter.Raise(machine, state, layer, *this); }
    void OnLeave(StateMachine& machine, const StateInfo& state, int layer) override { onStateExit.Raise(machine, state, layer, *this); }
};

}  // namespace tallivar
