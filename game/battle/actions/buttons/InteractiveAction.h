#pragma once

#include "game/battle/actions/Actions.h"

namespace tallivar {

// The button for interacting with the object that the character's InteractionManager has selected.
class InteractiveAction : public ButtonAction {
public:
    bool CanInteract() const override;
    ActionTraits Traits() const override { return {.kind = ActionTraits::Kind::Interact}; }

protected:
    bool DownAction(float dt) override;
};

}  // namespace tallivar
