#pragma once

#include <array>
#include <vector>

#include "engine/input/ActionSet.h"
#include "game/input/bindings/InputActionDefinition.h"

namespace tallivar {

// All input actions of a player, with the bindings from the player's profile. Also tells the prompts which device was used last.
class GameInputActionSet : public ActionSet {
public:
    // Creates the actions of a player. They use the connected gamepads with the indices in the list, or all if it is empty.
    GameInputActionSet(int index, std::vector<int> deviceIndexList);

    int Index() const { return index_; }
    void RefreshBindings();

    // Returns an action. Null for None and EmergencyRetreat, which have no input.
    const Action* GetAction(InputActionId actionId) const { return actions_[static_cast<size_t>(actionId)]; }
    const InputControl& GetButton(ButtonType type) const;
    const Stick& GetJointAction(JointType type) const { return type == JointType::UI ? *navigation_ : *movement_; }

private:
    void AssignPads();

    int index_;
    std::vector<int> deviceIndexList_;

    // The actions by their ids, and by their buttons. For an action and its button these are the same object.
    std::array<Action*, controlCount<InputActionId>> actions_{};
    std::array<Action*, controlCount<ButtonType>> buttons_{};
    const Stick *movement_, *navigation_;
};

}  // namespace tallivar
