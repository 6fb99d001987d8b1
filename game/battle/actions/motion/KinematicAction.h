#pragma once

#include "game/battle/actions/Actions.h"

namespace tallivar {

// Makes the character's body kinematic, for cutscenes.
class KinematicAction final : public ActionBase {
public:
    bool IsOn() const;
    void SetIsOn(bool isOn);

    void ResetAction() override;

private:
    bool hasSwitchedOn_ = false;
};

}  // namespace tallivar
