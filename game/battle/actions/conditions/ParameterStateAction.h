#pragma once

#include <cstdint>

#include "game/battle/actions/Actions.h"

namespace tallivar {

// For cutscenes: holds a whole-number value of the machine at a state. A value of another kind is left alone.
class ParameterStateAction final : public ActionBase {
public:
    void EnterParameterState(std::uint32_t parameterHash, int state);
    void RecoveryParameterState() { EnterParameterState(parameterHash_, 0); }

    void ResetAction() override { parameterHash_ = 0; }

private:
    std::uint32_t parameterHash_ = 0;
};

}  // namespace tallivar
