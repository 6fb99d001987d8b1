#pragma once

#include "game/battle/actions/Actions.h"

namespace tallivar {

// The short slide after a blow, at an even speed on top of the character's own walking. It takes no controls away.
class BePushAction final : public ActionBase {
public:
    // It goes speed × maxTime. A new push replaces the old one; during a dodge or a knock-back there is none.
    void SetPushSpeed(Vec3 direction, float speed, float maxTime);
    bool IsPushed() const { return timeLeft_ > 0; }
    // For what takes the motor over.
    void EndPush();

    void FixedUpdateAction(float dt) override;
    void ResetAction() override { EndPush(); }

private:
    Vec3 velocity_;
    float timeLeft_ = 0;
};

}  // namespace tallivar
