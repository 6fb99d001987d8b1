#pragma once

#include "game/battle/actions/Actions.h"

namespace tallivar {

// Writes the state machine parameter "State", which selects a creature's animations for each phase of a fight.
class StateChangeAction final : public ActionBase {
public:
    void StateChange(float stateValue);
};

}  // namespace tallivar
