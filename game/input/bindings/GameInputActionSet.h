#pragma once

#include <array>
#include <vector>

#include "engine/input/ActionSet.h"
#include "game/input/bindings/InputActionDefinition.h"

namespace tallivar {

// All that one player can ask of the game, bound as his profile says. It tells the prompts which kind of device he used last.
class GameInputActionSet : public ActionSet {
public:
    // It reads the pads at these places among the attached ones, or all if there is none.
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

    // An action and the button that carries it are one and the same.
    std::array<Action*, controlCount<InputActionId>> actions_{};
    std::array<Action*, controlCount<ButtonType>> buttons_{};
    const Stick *movement_, *navigation_;
};

}  // namespace tallivar
