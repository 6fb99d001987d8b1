#pragma once

#include <cstdint>
#include <optional>

#include "game/battle/actions/Actions.h"

namespace tallivar {

class RayHandle3DToBarrier;

// How a character walks during a state.
struct Gait {
    float pace = 1;        // factor for the walking speed
    float runOut = 1;      // additional speed factor after the stick was released, while its last input still counts (`pushHoldTime`)
    bool needFlip = true;  // turns the character in the direction in which it walks
};

// Walking. This action stores the stick's input, and the state machine decides whether it moves the character: a state that allows walking
// calls AllowWalking in each update. So new input applies in the very next physics step, states have nothing to clean up, and the stick
// never overrides a dodge.
class MoveAction final : public JointAction {
public:
    static constexpr float pushHoldTime = 1.f / 16;

    static void Describe(Fields<MoveAction>& f);

    // Stores the stick's input: x to the right, y away from the camera. It is used for `pushHoldTime` seconds at most. Input of length 0 is
    // ignored
    bool PushAction(Vec2 stick, float dt) override;

    // Lets the stored input move the character in the next physics step, but only if the state machine is still in this state then. Returns
    // whether there is any input.
    bool AllowWalking(std::uint32_t statePath, int layer, const Gait& gait = {});
    // Whether the character is walking, as the walking states have last reported it.
    bool isMoving = false;

    // Reasons to freeze the character. As long as there is at least one, it doesn't walk and ignores input
    enum class Hold { KnockBack, PassiveState };
    void SetHeld(Hold by, bool isHeld);
    bool IsFrozen() const { return holds_ != 0; }

    // Keeps the character from turning while it walks, for this time.
    void HoldFacing(float seconds);

    // If true, a character that has a sense for walls slides along them
    bool NeedBlockDetect = true;
    RayHandle3DToBarrier* RayHandle() const { return rayHandle_.Get(); }
    bool IsPushToBarrier() const { return isPushToBarrier_; }

    void UpdateAction(float dt) override;
    void FixedUpdateAction(float dt) override;
    void ResetAction() override;

protected:
    void Init() override;

private:
    struct Allowance {
        std::uint32_t statePath;
        int layer;
        Gait gait;
    };

    void SetPush(Vec2 push);
    bool CanWalk() const;
    void Walk(const Gait& gait, float dt);
    void Stand();
    Vec2 AlongBarrier(Vec2 move);
    void ShowWalk(Vec2 move, bool needFlip) const;

    Vec2 push_;
    float pushTimeLeft_ = 0;
    std::int64_t pushFrame_ = 0;
    std::optional<Allowance> allowance_;
    bool isDrivingMotor_ = false;

    unsigned holds_ = 0;
    float facingTimeLeft_ = 0;
    Ref<RayHandle3DToBarrier> rayHandle_;
    bool isPushToBarrier_ = false;
};

}  // namespace tallivar
