#pragma once

#include <cstdint>

#include "game/battle/actions/Actions.h"

namespace tallivar {

// Keeps an integer of the character's state machine at a value, for cutscenes. Values of other types are left unchanged.
class ParameterStateAction final : public ActionBase {
public:
    void EnterParameterState(std::uint32_t parameterHash, int state);
    void RecoveryParameterState() { EnterParameterState(parameterHash_, 0); }

    void ResetAction() override { parameterHash_ = 0; }

private:
    std::uint32_t parameterHash_ = 0;
};

}  // namespace tallivar
