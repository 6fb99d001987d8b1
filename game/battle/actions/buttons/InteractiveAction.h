#pragma once

#include "game/battle/actions/Actions.h"

namespace tallivar {

// Interacts with the object that the character's InteractionManager has in focus.
class InteractiveAction : public ButtonAction {
public:
    bool CanInteract() const override;
    ActionTraits Traits() const override { return {.kind = ActionTraits::Kind::Interact}; }

protected:
    bool DownAction(float dt) override;
};

}  // namespace tallivar
