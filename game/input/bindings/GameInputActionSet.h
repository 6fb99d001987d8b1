#pragma once

#include <array>
#include <vector>

#include "engine/input/ActionSet.h"
#include "game/input/bindings/InputActionDefinition.h"

namespace tallivar {

// All input actions of a player, with the bindings from the player's profile. Also tells the prompts which device was used last.
class GameInputActionSet : public ActionSet {
public:
    // Uses the gamepads with these indices among those connected, or all if the list is empty.
    GameInputActionSet(int index, std::vector<int> deviceIndexList);

    int Index() const { return index_; }
    void RefreshBindings();

    // Null for None and EmergencyRetreat.
    const Action* GetAction(InputActionId actionId) const { return actions_[static_cast<size_t>(actionId)]; }
    const InputControl& GetButton(ButtonType type) const;
    const Stick& GetJointAction(JointType type) const { return type == JointType::UI ? *navigation_ : *movement_; }

private:
    void AssignPads();

    int index_;
    std::vector<int> deviceIndexList_;

    // An action and its button are the same object.
    std::array<Action*, controlCount<InputActionId>> actions_{};
    std::array<Action*, controlCount<ButtonType>> buttons_{};
    const Stick *movement_, *navigation_;
};

}  // namespace tallivar
