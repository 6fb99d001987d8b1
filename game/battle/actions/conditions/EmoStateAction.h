#pragma once

#include <optional>

#include "game/battle/actions/Actions.h"
#include "game/battle/actions/conditions/PassiveStateType.h"

namespace tallivar {

// Shows a character's emotion in a speech bubble at its point "Talk", until ExitState is called.
class EmoStateAction final : public ActionBase {
public:
    static constexpr float hiddenTime = 0.3f;

    static void Describe(Fields<EmoStateAction>& f);

    bool changeAnim = false;  // if true, the emotion is also written into the state machine parameter "EmoState"

    // Shows an emotion in a bubble that opens to the side `flag`. With an interval in seconds, the bubble is shown for that time, hidden
    // for `hiddenTime`, shown again, and so on.
    void EnterState(PassiveStateType type, UIShowFlag flag = UIShowFlag::none, std::optional<float> interval = {});
    void ExitState();
    std::optional<PassiveStateType> CurrentState() const { return state_; }

    void UpdateAction(float dt) override;
    void ResetAction() override { SetState({}); }

private:
    void SetState(std::optional<PassiveStateType> state);
    void ShowBubble(UIShowFlag flag);

    std::optional<PassiveStateType> state_;
    std::optional<float> interval_;
    float time_ = 0;
};

}  // namespace tallivar
