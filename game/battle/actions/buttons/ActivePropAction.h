#pragma once

#include "game/battle/actions/Actions.h"

namespace tallivar {

// The button of one of the character's props.
class ActivePropAction final : public ButtonAction {
public:
    static void Describe(Fields<ActivePropAction>& f);

    int activePropIndex = 0;

    ActionTraits Traits() const override { return {.kind = ActionTraits::Kind::ActiveProp, .activePropIndex = activePropIndex}; }

protected:
    bool DownAction(float dt) override;
};

}  // namespace tallivar
