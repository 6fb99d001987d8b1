#pragma once

#include "game/battle/actions/Actions.h"

namespace tallivar {

// For cutscenes: takes the character's body out of the physics' hands.
class KinematicAction final : public ActionBase {
public:
    bool IsOn() const;
    void SetIsOn(bool isOn);

    void ResetAction() override;

private:
    bool hasSwitchedOn_ = false;
};

}  // namespace tallivar
