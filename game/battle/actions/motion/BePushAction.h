#pragma once

#include "game/battle/actions/Actions.h"

namespace tallivar {

// The short slide after a hit, at constant speed and in addition to the character's own walking. The player keeps control meanwhile.
class BePushAction final : public ActionBase {
public:
    // Starts a push over a distance of `speed` × `maxTime` metres, which replaces a running push. Does nothing during a dodge or a
    // knock-back.
    void SetPushSpeed(Vec3 direction, float speed, float maxTime);
    bool IsPushed() const { return timeLeft_ > 0; }
    // Ends the push. Called by code that takes control of the character's motor.
    void EndPush();

    void FixedUpdateAction(float dt) override;
    void ResetAction() override { EndPush(); }

private:
    Vec3 velocity_;
    float timeLeft_ = 0;
};

}  // namespace tallivar
