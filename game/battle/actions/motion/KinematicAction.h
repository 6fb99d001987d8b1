#pragma once

#include "game/battle/actions/Actions.h"

namespace tallivar {

// Makes the character's body kinematic during cutscenes, so that forces and collisions don't move it.
class KinematicAction final : public ActionBase {
public:
    bool IsOn() const;
    void SetIsOn(bool isOn);

    void ResetAction() override;

private:
    bool hasSwitchedOn_ = false;
};

}  // namespace tallivar
