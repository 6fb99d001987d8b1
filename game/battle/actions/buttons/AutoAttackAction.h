#pragma once

#include "game/battle/actions/buttons/AttackAction.h"

namespace tallivar {

// An attack button that presses itself whenever the character is free and has a shot ready and a target, and turns it to that target.
class AutoAttackAction final : public AttackAction {
public:
    void UpdateAction(float dt) override;

protected:
    void Init() override { needUpdate_ = true; }
};

}  // namespace tallivar
