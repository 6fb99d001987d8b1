#pragma once

#include <cstdint>
#include <optional>

#include "game/battle/actions/Actions.h"

namespace tallivar {

class RayHandle3DToBarrier;

// How a state lets a character walk.
struct Gait {
    float pace = 1;        // multiplies the push
    float runOut = 1;      // and so does this, once a frame has passed without a new push
    bool needFlip = true;  // it faces the way it goes
};

// Walking. The action keeps the stick's push, and the state machine says whether that moves the character: a state that allows it says
// so anew in each step. So a fresh push counts in the very next step, no state has to clean up, and a stick never overwrites a dodge.
class MoveAction final : public JointAction {
public:
    static constexpr float pushHoldTime = 1.f / 16;

    static void Describe(Fields<MoveAction>& f);

    // The push, x to the right and y into the picture. It is kept for `pushHoldTime`; one without length is ignored
    bool PushAction(Vec2 stick, float dt) override;
    Vec2 CurrentPush() const { return push_; }

    // Lets the push move the character in the next step, if this state is then still its layer's main one. Answers whether it will.
    bool AllowWalking(std::uint32_t statePath, int layer, const Gait& gait = {});
    // What the walking states last reported.
    bool isMoving = false;

    // While anything holds it, the action is frozen and takes no push
    enum class Hold { KnockBack, PassiveState };
    void SetHeld(Hold by, bool isHeld);
    bool IsFrozen() const { return holds_ != 0; }

    // For so many seconds walking doesn't turn the character.
    void HoldFacing(float seconds);

    // A character with a barrier handle slides along walls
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
