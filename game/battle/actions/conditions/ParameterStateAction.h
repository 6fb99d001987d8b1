#pragma once

#include <cstdint>

#include "game/battle/actions/Actions.h"

namespace tallivar {

// Sets an integer parameter of the character's state machine during a cutscene. Parameters of other types aren't changed.
class ParameterStateAction final : public ActionBase {
public:
    void EnterParameterState(std::uint32_t parameterHash, int state);
    void RecoveryParameterState() { EnterParameterState(parameterHash_, 0); }

    void ResetAction() override { parameterHash_ = 0; }

private:
    std::uint32_t parameterHash_ = 0;
};

}  // namespace tallivar
