#pragma once

#include "game/battle/actions/buttons/AttackAction.h"

namespace tallivar {

// Attacks without a button press whenever the character is idle, has a shot ready and has a target. It also turns the character to the
// target.
class AutoAttackAction final : public AttackAction {
public:
    void UpdateAction(float dt) override;

protected:
    void Init() override { needUpdate_ = true; }
};

}  // namespace tallivar
