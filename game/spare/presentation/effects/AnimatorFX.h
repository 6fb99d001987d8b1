#pragma once

#include "game/presentation/effects/FXBase.h"

namespace tallivar {

class StateMachine;

// Plays a state machine from its first state, and ends when the state with the first `EventStateBehaviour` is left.
class AnimatorFX : public FXBase {
public:
    float oriSpeed = 1;
    // The state machine that is played. The default is the first one at or below this object.
    Ref<StateMachine> animator;

    bool EndsByItself() const override { return true; }
    void ControlSpeed(float speed) override;
    void SetTimeScale(std::optional<float> scale, int priority) override;

    void Check(std::vector<std::string>& faults) const override;
    static void Describe(Fields<AnimatorFX>& f);

private:
    StateMachine* Machine() const;
    void OnRelease(const Request& request) override;

    float setSpeed_ = 1;
};

}  // namespace tallivar
