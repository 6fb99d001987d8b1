#pragma once

#include "game/battle/actions/Actions.h"

namespace tallivar {

// Writes the machine's "State", by which a creature's animations tell its phases apart.
class StateChangeAction final : public ActionBase {
public:
    void StateChange(float stateValue);
};

}  // namespace tallivar
