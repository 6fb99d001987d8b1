#pragma once

#include <optional>

#include "game/battle/actions/Actions.h"
#include "game/battle/actions/conditions/PassiveStateType.h"

namespace tallivar {

// A status effect with a duration, such as a stun. Its time stops during a hit-stop.
class PassiveStateAction final : public ActionBase {
public:
    static void Describe(Fields<PassiveStateAction>& f);

    float recoverySpeed = 1;  // speed at which the status effect runs out; 1 is normal

    // Starts a status effect, which replaces the current one. With `showEmotion` a speech bubble shows it, and with `freezeMotor` the
    // character can't walk. Returns false if `time` is 0, or while the character can't act.
    bool EnterState(PassiveStateType type, float time, bool showEmotion, bool freezeMotor);
    void ExitState(bool showEmotion = true);
    std::optional<PassiveStateType> CurrentState() const { return state_; }

    void UpdateAction(float dt) override;
    void ResetAction() override { ExitState(); }

private:
    void Apply(std::optional<PassiveStateType> state, bool freezeMotor);

    std::optional<PassiveStateType> state_;
    float timeLeft_ = 0;
    bool showsEmotion_ = false;
};

}  // namespace tallivar
